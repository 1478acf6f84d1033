#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// Shows and hides groups of the HUD's controls as `Hud::shown` demands, and keeps them away from the notch of a phone's screen. Also has
// the button that folds away what covers the world, such as the icons and the quests.
class Blocks final : public HudPage {
public:
    explicit Blocks(Q8Dialog& frame);

private:
    void show();
    void avoidNotch();
    void switchControlMode();
};

}
