#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/display/Tweens.h"

namespace login {

// A screen before the game: the login, or the choice or creation of a character.
class SlidingScreen : public Q8Dialog {
public:
    using Q8Dialog::Q8Dialog;

    enum Side { left = -1, right = 1 };
    void slideIn(Side from); // to the middle
    void slideOut(Side to);  // hides the screen at the end

private:
    Glide glide{*this};
};

}
