#include "ui/login/SlidingScreen.h"

#include "display/Stage.h"

void SlidingScreen::slideIn(Side from) {
    const float stageWidth = Stage::getme().StageWidth, start = visible() ? x() : float(from) * stageWidth;
    show();
    setX(start);
    touchable = true;
    glide.moveto((stageWidth - width()) / 2, y());
}

void SlidingScreen::slideOut(Side to) {
    touchable = false;
    glide.moveto(float(to) * Stage::getme().StageWidth, y(), Glide::usual, [this] { hide(); });
}
