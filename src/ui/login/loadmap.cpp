/*
 * Shows a loading screen whose bar, percentage and running figure follow the share that MapLoader
 * reports. Its two motions are separate: setValue moves the runner along with the bar, while a
 * timer changes its picture between onShow and onHide.
 */
#include "ui/login/loadmap.h"

#include "engine/config/BdfManager.h"
#include "engine/runtime/Random.h"
#include "game/map/MapLoader.h"

namespace login {

namespace {

constexpr int tips = 20, runnerFrames = 11;
constexpr float runnerFeet = 160; // from the left edge of the runner's pictures

}

loadmap::loadmap() : Q8Dialog("loginmap") {
    setNoCloseBtn(true);
    Q8Label& tip = get<Q8Label>(5);
    for (Q8Label* label : {&percentage, &tip}) label->setNativeFilter(Q8Filter::nameNativeFilter);
    tip.setHtmlText(text("maploadtips", Random::getme().between(0, tips - 1)));
    listen(MapLoader::getme().loading, [this](std::string_view head, float share) { setValue(head, share); });
    setValue({}, 0);
}

void loadmap::startloading() {
    setValue({}, 0);
    show();
}

void loadmap::setValue(std::string_view head, float share) {
    const int percent = std::clamp(int(share * 100), 0, 100);
    bar.setValue(percent, 100);
    percentage.setText(std::string{head} + std::to_string(percent) + '%');
    // Puts the feet at the end of the bar's position: with the bar at 100 and a position width of
    // 300, x is 240 and the feet stand at 400.
    runner.setX(bar.x() + bar.getPositionWidth() - runnerFeet);
}

void loadmap::onShow() {
    const auto showFrame = [this](int count) {
        // The pictures count from 1: counts 0 to 10 give 1 to 11, and count 11 gives 1 again.
        runner.setBgImage("char_loding_" + std::to_string(count % runnerFrames + 1), "1");
    };
    showFrame(0);
    stride = every(30ms, showFrame);
}

void loadmap::onHide() { stride.stop(); }

}
