#pragma once

#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

// Shows in the stage's corner, for as long as it lives, how fast frames come and what they hold.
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
