/*
 * Turns touches on the attached buttons into voice recordings. A press asks for a destination and
 * starts recording; the same finger's later touches go to follow, which ends in finish, where the
 * recording is sent or cancelled. The finger's id marks a recording in progress, so a second
 * finger can't start another.
 */
#include "ui/social/chat/HoldToTalk.h"

#include "engine/config/BdfManager.h"
#include "game/social/chat/VoiceChat.h"

namespace social {

HoldToTalk::HoldToTalk(Q8Panel& indicator, Q8Animation& animation, Q8Label& secondsLeft, Sliding sliding)
    : indicator(indicator), animation(animation), secondsLeft(secondsLeft), sliding(sliding) {
    indicator.hide();
    animation.stop();
}

HoldToTalk::~HoldToTalk() {
    // The voice service may already be gone when this is destroyed, so it is looked up without
    // creating it.
    if (VoiceChat* voice = VoiceChat::live(); voice && finger) voice->cancelRecording();
}

void HoldToTalk::attach(Q8Component& button, std::function<std::optional<ChatDestination>()> destination) {
    scope.listen(button.touched, [this, &button, destination = std::move(destination)](const Touch& touch) {
        if (finger == touch.id) return follow(touch, button);
        if (finger || touch.phase != Touch::began) return;
        if (const auto where = destination()) begin(touch.id, *where);
    });
}

void HoldToTalk::begin(int touchId, const ChatDestination& destination) {
    // If the recording doesn't start, no finger is noted and the next press can try again.
    if (!VoiceChat::getme().startRecording(destination)) return;
    finger = touchId;
    showIndicator();
}

void HoldToTalk::showIndicator() {
    constexpr int allowedSeconds = 60;
    indicator.show();
    animation.start();
    showSeconds(allowedSeconds);
    // The text stops at 1, as the recording goes on after the countdown.
    countdown.start(allowedSeconds, [this](int left) { showSeconds(std::max(left, 1)); });
}

void HoldToTalk::follow(const Touch& touch, const Q8Component& button) {
    constexpr float slack = 20;
    if (touch.phase == Touch::ended || touch.phase == Touch::cancelled) return finish(touch.phase == Touch::ended);
    if (touch.phase != Touch::moved || sliding == Sliding::goesOn) return;
    const Point at = touch.in(button);
    // The top edge is tested first, so leaving over an upper corner cancels. Up to 20 outside the
    // button changes nothing.
    if (at.y < -slack) finish(false);
    else if (at.x < -slack || at.x > button.width() + slack || at.y > button.height() + slack) finish(true);
}

void HoldToTalk::finish(bool sends) {
    finger.reset();
    indicator.hide();
    animation.stop();
    countdown.stop();
    if (sends) VoiceChat::getme().sendRecording();
    else VoiceChat::getme().cancelRecording();
}

void HoldToTalk::showSeconds(int left) {
    constexpr int secondsText = 86;
    secondsLeft.setText(formatText(text("system", secondsText), left));
}

}
