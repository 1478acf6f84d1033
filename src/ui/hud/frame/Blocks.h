#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// Shows and hides whole blocks as the model says, keeps them clear of a notch, and has the switch that puts all away.
class Blocks final : public HudPage {
public:
    explicit Blocks(Q8Dialog& frame);

private:
    void show();
    void avoidNotch();
    void switchControlMode();
};

}
