#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Image.h"

#include <deque>

// Shows the start's pictures one after the other. Each fades in and out.
class Splash {
public:
    Splash(const std::vector<std::string>& files, float alphaAFrame);

    Signal<> over; // emitted after the last picture

private:
    void frame();
    void showNext();

    const float alphaAFrame;
    std::deque<AtlasHandle> pictures; // the first shows now, or is the next to show
    Image shown;
    Milliseconds mShowTime{}; // when the picture appeared; 0: none shows
    Scope scope;
};
