#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"

namespace login {

// A screen of the road into the game. They stand in a row, and the player's way leads from left to right.
class SlidingScreen : public Q8Dialog {
public:
    using Q8Dialog::Q8Dialog;

    enum Side { left = -1, right = 1 };
    void slideIn(Side from); // to the middle; one that is still on its way out turns round
    void slideOut(Side to);  // it takes no more touches, and hides when it is off the stage

private:
    Glide glide{*this};
};

}
