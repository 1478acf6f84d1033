#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"

namespace login {

// One of the screens before the game. They slide as if they lay in a row, the login screen at the left.
class SlidingScreen : public Q8Dialog {
public:
    using Q8Dialog::Q8Dialog;

    enum Side { left = -1, right = 1 };
    void slideIn(Side from); // to the middle, also while it is still sliding out
    void slideOut(Side to);  // it takes no more touches, and hides when it is off the stage

private:
    Glide glide{*this};
};

}
