#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// Shows and hides the HUD's blocks as `Hud::shown` says, keeps them clear of a notch, and has the button that clears the screen.
class Blocks final : public HudPage {
public:
    explicit Blocks(Q8Dialog& frame);

private:
    void show();
    void avoidNotch();
    void switchControlMode();
};

}
