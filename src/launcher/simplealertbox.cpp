/*
 * Asks one question at a time: `alert` stores the text and the two functions, and a tap on a
 * button runs one of them through `answer`, which also fades the box out. `alert` doesn't show a
 * hidden box, so `fadein` has to be called as well. The two fades share the alpha, so each stops
 * the other before it starts.
 */
#include "launcher/simplealertbox.h"

namespace {
constexpr Milliseconds fadeTime{300};
}

simplealertbox::simplealertbox() {
    addChild(ground);
    ok.Caption("确  定");
    ok.setPosition(270, 205);
    ok.AddActionFunction([this] { answer(onOK); });
    cancel.Caption("取  消");
    cancel.setPosition(50, 205);
    cancel.AddActionFunction([this] { answer(onCancle); });
    words.touchable = false;
    words.setFormat({.size = 20});
    words.setWordWrap(true);
    words.setSize(width() - 68, 90);
    words.setPosition(34, 115);
    for (DisplayObject* part : std::initializer_list<DisplayObject*>{&ok, &cancel, &words}) addChild(*part);
}

// Both functions must hold something, since `answer` calls the chosen one without checking.
void simplealertbox::alert(const std::string& text, std::function<void()> ifOK, std::function<void()> ifCancelled) {
    words.setText(text);
    onOK = std::move(ifOK);
    onCancle = std::move(ifCancelled);
    // Lets the buttons count again after an earlier answer.
    answered = false;
}

// The buttons still show while the box fades, but only the first tap counts.
void simplealertbox::answer(const std::function<void()>& chosen) {
    if (std::exchange(answered, true)) return;
    fadeout();
    const auto call = chosen; // a copy, since the next question may replace `chosen`
    call();
}

void simplealertbox::fadein() {
    const bool isLeaving = fadingOut.running(); // when the fade-out begins, the alpha is still 1
    if (fadingIn.running() || (visible() && alpha() == 1 && !isLeaving)) return;
    fadingOut.stop();
    // Only a hidden box is set to 0 here, because it rests at alpha 1 and would flash up
    // otherwise.
    if (!visible()) setAlpha(0);
    setVisible(true);
    fadingIn.start(scope, fadeTime, ease::linear, [this](float share) { setAlpha(share); });
}

void simplealertbox::fadeout() {
    // A second call during the fade must not start it again from full alpha.
    if (fadingOut.running() || !visible()) return;
    fadingIn.stop();
    const auto hide = [this] {
        setVisible(false);
        setAlpha(1);
    };
    fadingOut.start(
        scope, fadeTime, ease::linear, [this](float share) { setAlpha(1 - share); }, hide);
}
