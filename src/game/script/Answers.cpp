#include "game/script/Answers.h"

#include "engine/component/doubleTap.h"
#include "engine/network/TcpSock.h"
#include "engine/runtime/Window.h"
#include "game/login/Pulse.h"

namespace {
constexpr Milliseconds longestWait = 10s; // after this time no answer is expected
}

Answers::Answers() {
    scope.listen(Pulse::getme().echoed, [this](Milliseconds pingTime) { heard(pingTime); });
}

// False without a connection: a repeated order is then refused with a notice, not ignored.
bool Answers::mayCome(Milliseconds sentAt) const {
    return sentAt >= ranUntil && TcpSock::getme().isOpen() && Clock::getme().now() - std::max(sentAt, wentOut) < longestWait;
}

bool Answers::isUnderWay(Milliseconds orderedAt) const { return !isSeen(orderedAt) && mayCome(orderedAt); }

bool Answers::isImpatient(const std::string& order) const {
    const auto sent = words.find(order);
    return sent != words.end() && Window::getme().isHearingPlayer() && isUnderWay(sent->second);
}

// A tap up to `oneMoment` before `time` counts too: the tap that closes a window may also send an order.
bool Answers::mayAnswerTapSince(Milliseconds time) const {
    return std::ranges::any_of(lately, [time, until = Pulse::getme().reach()](const Sent& each) {
        return each.mayOpen && each.at + oneMoment >= time && each.at <= until;
    });
}

// If this is true, the caller ignores the server's command. So it is false in doubt, and before the first echo of a ping.
bool Answers::mayOnlyAnswer(Milliseconds from, Milliseconds until) const {
    const auto isDueFromThen = [&](const Sent& each) { return each.at >= from && each.at + oneMoment < until && isDue(each.at); };
    return heardUntil > 0ms && std::ranges::any_of(lately, isDueFromThen) && !mayAnswerTapSince(until);
}

void Answers::told() {
    toldAt = Clock::getme().now();
    settle();
}

void Answers::heard(Milliseconds until) {
    constexpr Milliseconds slowestScript = 500ms; // a script's answer may arrive a little later than the echo
    heardUntil = until;
    if (until >= wentOut) scope.after(slowestScript, [this, until] { ranUntil = until; });
    settle();
}

void Answers::settle() {
    const Pulse& pulse = Pulse::getme();
    const Milliseconds until = pulse.isFollowing() ? std::min(heardUntil, toldAt) : toldAt;
    if (lastTap > answeredUntil && lastTap <= until && isUnderWay(lastTap)) dropTapBehindAnswer();
    answeredUntil = std::max(answeredUntil, until);
    if (until >= wentOut) scope.after(doubleTapTime, [this, until] { seenUntil = std::max(seenUntil, until); });
}

void Answers::asked(bool mayOpen) {
    const Milliseconds now = Clock::getme().now();
    std::erase_if(lately, [now](const Sent& each) { return now - each.at >= longestWait; });
    lately.push_back({now, mayOpen});
    if (Window::getme().isHearingPlayer()) Pulse::getme().follow();
}

void Answers::windowShown() {
    for (Sent& each : lately)
        if (Clock::getme().now() - each.at < oneMoment) each.mayOpen = false;
}

void Answers::ordered(bool mayBring) {
    lastOrder = Clock::getme().now();
    const bool isTap = Window::getme().isHearingPlayer();
    if (isTap) {
        lastTap = lastOrder;
        if (mayBring) lastGain = lastOrder;
        asked(true);
    }
    std::erase_if(words, [&](const auto& each) { return lastOrder - each.second >= (isTap ? oneMoment : longestWait); });
}

// After a change of server (`isLoss` is false), no order is lost: the old server has handled them all.
void Answers::lineOpened(bool isLoss) {
    if (!isLoss) words.clear();
    lastOrder = {};
    lastTap = lastGain = Milliseconds::min();
    wentOut = Milliseconds::max();
}

void Answers::goOut() { wentOut = Clock::getme().now(); }
