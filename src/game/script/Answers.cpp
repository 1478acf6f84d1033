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
    return sentAt >= answeredUntil && TcpSock::getme().isOpen() && Clock::getme().now() - std::max(sentAt, wentOut) < longestWait;
}

// Requests that were sent after this time can't be answered yet, judged by the delay of the last ping.
Milliseconds Answers::youngestAnswered(int leeway) const {
    return Clock::getme().now() - std::max(lineDelay - leeway * std::max(lineDelay / 8, Milliseconds{50}), 0ms);
}

bool Answers::isImpatient(const std::string& order) const {
    const auto sent = words.find(order);
    return sent != words.end() && Window::getme().isHearingPlayer() && isUnderWay(sent->second);
}

// Includes a tap at `time` itself: a tap that closes a window may also send an order.
bool Answers::mayAnswerTapSince(Milliseconds time, int leeway) const {
    return std::ranges::any_of(lately, [&](const Sent& each) {
        return each.mayOpen && each.at + oneMoment >= time && each.at <= youngestAnswered(leeway);
    });
}

// If this is true, the caller ignores the server's command. So it is false in doubt, and before the first echo of a ping.
bool Answers::mayOnlyAnswer(Milliseconds from, Milliseconds until) const {
    const auto isDueFromThen = [&](const Sent& each) { return each.at >= from && each.at + oneMoment < until && isDue(each.at); };
    return heardUntil > 0ms && std::ranges::any_of(lately, isDueFromThen) && !mayAnswerTapSince(until, 2);
}

void Answers::told() {
    const Milliseconds until = youngestAnswered();
    if (lastTap > toldUntil && lastTap <= until && isUnderWay(lastTap)) dropTapBehindAnswer();
    toldUntil = std::max(toldUntil, until);
    given();
}

void Answers::given() {
    const Milliseconds until = youngestAnswered();
    if (until >= wentOut) scope.after(doubleTapTime, [this, until] { seenUntil = std::max(seenUntil, until); });
}

void Answers::asked(bool mayOpen) {
    const Milliseconds now = Clock::getme().now();
    std::erase_if(lately, [now](const Sent& each) { return now - each.at >= longestWait; });
    lately.push_back({now, mayOpen});
}

void Answers::windowShown() {
    for (Sent& each : lately)
        if (Clock::getme().now() - each.at < oneMoment) each.mayOpen = false;
}

void Answers::ordered() {
    lastOrder = Clock::getme().now();
    const bool isTap = Window::getme().isHearingPlayer();
    if (isTap) {
        lastTap = lastOrder;
        asked(true);
    }
    std::erase_if(words, [&](const auto& each) { return lastOrder - each.second >= (isTap ? oneMoment : longestWait); });
}

void Answers::heard(Milliseconds until) {
    // A script's answer may arrive a little later than the ping's echo.
    constexpr Milliseconds slowestScript = 500ms;
    heardUntil = until;
    lineDelay = Clock::getme().now() - until;
    if (until >= wentOut) scope.after(slowestScript, [this, until] { answeredUntil = until; });
}

// After a change of server (`isLoss` is false), no order is lost: the old server has handled them all.
void Answers::lineOpened(bool isLoss) {
    if (!isLoss) words.clear();
    lastOrder = lastTap = {};
    wentOut = Milliseconds::max();
}

void Answers::goOut() { wentOut = Clock::getme().now(); }
