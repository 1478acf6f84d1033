#pragma once

#include "engine/component/Q8Button.h"

namespace hud {

// Dims the stage during a forced step of the guide, except for a hole that lets touches through. The button closes the guide.
class guideCavens {
public:
    guideCavens();

    void show();
    void hide();
    void setHole(Rect onStage);
    Container& signs() { return aboveShade; } // holds the step's sign

private:
    Container layer, shade, aboveShade;
    std::array<Box, 4> sides;
    Box worldShield; // keeps a touch in the hole from reaching the world, where it would make the character walk
    Q8Button GuideBtn;
};

}
