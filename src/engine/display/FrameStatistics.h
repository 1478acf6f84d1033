#pragma once

#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

// Shows the frame rate and the amount of drawing in a corner of the stage.
class FrameStatistics final : public Container {
public:
    FrameStatistics();
    const std::string& text() const { return lines.text(); }

private:
    void count();

    Box back{150, 92, Colour{0}, 0.7f};
    TextField lines;
    Milliseconds since = Clock::getme().now();
    int frames = 0;
    Scope scope;
};
