#pragma once

#include "engine/display/Container.h"
#include "engine/display/Image.h"
#include "engine/display/TextField.h"

// While it exists, it shows in a corner of the stage how many frames are drawn per second, and how much each of them contains.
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
