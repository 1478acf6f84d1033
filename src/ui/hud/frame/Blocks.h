#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// Shows and hides parts of the HUD as `Hud::shown` says, and moves some away from the phone's notch.
class Blocks final : public HudPage {
public:
    explicit Blocks(Q8Dialog& frame);

private:
    void show();
    void avoidNotch();
    void switchControlMode();
};

}
