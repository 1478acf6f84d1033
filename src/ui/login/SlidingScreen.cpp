/*
 * Glides a screen to the centre or out to a side, where it is hidden on arrival.
 */
#include "ui/login/SlidingScreen.h"

namespace login {

void SlidingScreen::slideIn(Side from) {
    // A screen still sliding out turns back from where it is.
    const float start = visible() ? x() : float(from) * stageWidth();
    show();
    setX(start);
    touchable = true;
    glide.moveto((stageWidth() - width()) / 2, y());
}

void SlidingScreen::slideOut(Side to) {
    touchable = false;
    glide.moveto(float(to) * stageWidth(), y(), Glide::usual, [this] { hide(); });
}

}
