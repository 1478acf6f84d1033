#pragma once

#include "ui/hud/frame/parts.h"

namespace hud {

// Dims the world and the HUD, and keeps touches from them, for as long as a dialog shows whose layout asks for that.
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
