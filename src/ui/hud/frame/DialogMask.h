#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// Dims the world and the HUD, and blocks touches on them, while a dialog with `showControlBg` is shown.
class DialogMask final : public HudPage {
public:
    explicit DialogMask(Q8Dialog& frame);

private:
    void settle();
    static void closeHiddenDialogs();

    static constexpr float dimming = 0.7f;
    Box mask{stageWidth(), stageHeight(), Colour{0}, dimming};
};

}
