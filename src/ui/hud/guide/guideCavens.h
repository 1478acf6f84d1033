#pragma once

#include "engine/component/Q8Button.h"

namespace hud {

// The mask of a step that the player must follow, on the guide layer. It dims the stage and takes all touches but those in its hole and on
// its button, which closes the guide.
class guideCavens {
public:
    guideCavens();

    void show();
    void hide();
    void setHole(Rect onStage);
    Container& signs() { return aboveShade; } // holds the arrow

private:
    Container layer, shade, aboveShade;
    std::array<Box, 4> sides;
    Box worldShield; // between the world and the dialogs, so that a touch in the hole doesn't send the player walking
    Q8Button GuideBtn;
};

}
