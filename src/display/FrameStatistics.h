#pragma once

#include "display/Container.h"
#include "display/Image.h"
#include "display/TextField.h"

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
