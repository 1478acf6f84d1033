#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Image.h"

#include <deque>

// Shows the splash pictures one after the other.
class Splash {
public:
    Splash(const std::vector<std::string>& files, float alphaAFrame);

    Signal<> over;

private:
    void frame();
    void showNext();

    const float alphaAFrame;
    std::deque<AtlasHandle> pictures; // the first is shown now or next
    Image shown;
    Milliseconds mShowTime{}; // when the picture appeared; 0 while none is shown
    Scope scope;
};
