#include "launcher/Splash.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"

Splash::Splash(const std::vector<std::string>& files, float alphaAFrame) : alphaAFrame(alphaAFrame) {
    for (const std::string& file : files) pictures.push_back(AssetManager::getme().loadTextureFromVmpk(file, file));
    shown.setAlpha(0);
    Stage::getme().root.addChildAt(shown, 0);
    scope.everyFrame([this] { frame(); });
}

void Splash::frame() {
    constexpr Milliseconds showTime{2500};
    if (mShowTime == 0ms) return showNext();
    const bool rises = Clock::getme().now() - mShowTime < showTime;
    shown.setAlpha(shown.alpha() + (rises ? alphaAFrame : -alphaAFrame));
    if (rises || shown.alpha() > 0) return;
    mShowTime = 0ms;
    pictures.pop_front();
}

void Splash::showNext() {
    while (!pictures.empty() && pictures.front().arrived() && !pictures.front().loaded())
        pictures.pop_front(); // the file can't be read as a picture
    if (pictures.empty()) {
        scope.end();
        return over();
    }
    if (!pictures.front().arrived()) return;
    shown.setTexture(pictures.front().texture());
    shown.setSize(Stage::getme().StageWidth, Stage::getme().StageHeight);
    mShowTime = Clock::getme().now();
}
