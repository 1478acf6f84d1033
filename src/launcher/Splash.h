#pragma once

#include "engine/display/AtlasHandle.h"
#include "engine/display/Image.h"

#include <deque>

// Pictures that greet the player one after the other, each with a fade at both ends.
class Splash {
public:
    Splash(const std::vector<std::string>& files, float alphaAFrame);

    Signal<> over; // nothing is left to show

private:
    void frame();
    void showNext();

    const float alphaAFrame;
    std::deque<AtlasHandle> pictures; // the first is on show, or the next to be
    Image shown;
    Milliseconds mShowTime{}; // since when; 0: none is on show
    Scope scope;
};
