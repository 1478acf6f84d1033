#include "game/script/notice.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/network/MsgProc.h"
#include "game/script/Answers.h"
#include "game/script/formats.h"

namespace {

constexpr Point stripSize{346, 33};
constexpr Milliseconds life = 2s;

}

void setServerGlobalStringMsg(const std::string& text, NoticePlace place, Point over) {
    if (MsgProc::getme().isHearingServer()) Answers::getme().told(); // the notice may be the answer to an order
    stagenoticelabel& label = stagenoticelabel::getme();
    if (text.empty() || label.isQuickRepeat(text, place)) return;
    if (place == NoticePlace::alertBox) return alertdialogmanager::setAlertDialog({.content = text});

    label.setValue(text, place != NoticePlace::still);
    if (place == NoticePlace::bottom) label.centreAt(stageWidth() / 2, stageHeight() - 200);
    else if (place == NoticePlace::still) label.centreAt(stageWidth() / 2, stageHeight() - 320);
    else if (over.x > 0 && over.y > 0) label.centreAt(over.x, over.y - 70);
}

stagenoticelabel::stagenoticelabel() {
    touchable = false;
    addChild(strip);
    addChild(label);
    label.setSize(stripSize.x, stripSize.y);
    label.onPurpose = "spills lost"; // the strip grows with the text, and a notice goes by itself
    label.setFontsize(25);
    label.setFontBold(true);
    label.setTextColor(Colour{0xFDBA38});
    label.setNativeFilter(Q8Filter::nameNativeFilter);
    stripPicture.show(strip, AssetManager::getme().loadPicture("assets/icon/stag_label_1.png"), "stag_label_1");
}

bool stagenoticelabel::isQuickRepeat(const std::string& text, NoticePlace place) {
    const Milliseconds now = Clock::getme().now();
    const bool mayRepeat = place == NoticePlace::usual || place == NoticePlace::repeatable;
    if (!mayRepeat && text == lastAsked && now - lastAskedAt < 1500ms) return true;
    lastAsked = text;
    lastAskedAt = now;
    return false;
}

void stagenoticelabel::setValue(const std::string& text, bool drift) {
    const Milliseconds now = Clock::getme().now();
    if (text == showing && now - began < life) return;
    showing = text;
    drifts = drift;
    began = now;
    label.setText(getRealName(text));
    centreAt(stageWidth() / 2, 190);
    setAlpha(0);
    Stage::getme().OverUIRoot.addChild(*this);
}

// Near the screen's edge, the notice is moved inwards.
void stagenoticelabel::centreAt(float x, float top) {
    const float half = label.gettextBounds().width / 2 + 8;
    x = 2 * half < stageWidth() ? std::clamp(x, half, stageWidth() - half) : stageWidth() / 2;
    restY = top;
    setPosition(std::round(x - stripSize.x / 2), top);
}

void stagenoticelabel::update() {
    if (!parent()) return;
    const Milliseconds age = Clock::getme().now() - began;
    if (age >= life) {
        showing.clear();
        return removeFromParent();
    }
    const float seconds = std::chrono::duration<float>{age}.count(), left = std::chrono::duration<float>{life - age}.count();
    setAlpha(3 * std::min(seconds, left));
    if (drifts) setY(restY - 40 * seconds);
    const float width = std::max(stripSize.x, label.gettextBounds().width + 120);
    strip.setSize(width, stripSize.y);
    strip.setX((stripSize.x - width) / 2);
}
