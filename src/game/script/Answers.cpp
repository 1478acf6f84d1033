#include "game/script/Answers.h"

#include "engine/component/doubleTap.h"
#include "engine/network/TcpSock.h"
#include "engine/runtime/Window.h"
#include "game/login/Pulse.h"

namespace {
constexpr Milliseconds longestWait = 10s; // for an answer: some servers echo no ping
}

Answers::Answers() {
    scope.listen(Pulse::getme().echoed, [this](Milliseconds pingTime) { heard(pingTime); });
}

// Without a connection no answer comes, and a tap is refused like any other.
bool Answers::mayCome(Milliseconds sentAt) const {
    return sentAt >= answeredUntil && TcpSock::getme().isOpen() && Clock::getme().now() - std::max(sentAt, wentOut) < longestWait;
}

// No answer is much faster than the last ping's.
Milliseconds Answers::youngestAnswered() const {
    return Clock::getme().now() - std::max(std::min(lineDelay * 7 / 8, lineDelay - 50ms), 0ms);
}

bool Answers::isImpatient(const std::string& order) const {
    const auto sent = words.find(order);
    return sent != words.end() && Window::getme().isHearingPlayer() && isUnderWay(sent->second);
}

// The tap that closes a window may also order something, and that answer is wanted.
bool Answers::mayAnswerTapSince(Milliseconds time) const {
    return std::ranges::any_of(taps, [&](Milliseconds tap) { return tap + oneMoment >= time && tap <= youngestAnswered(); });
}

// A tap in the same place is still meant for what was there before the answer, but for that the first one is enough.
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

void Answers::asked() {
    if (!Window::getme().isHearingPlayer()) return;
    const Milliseconds now = Clock::getme().now();
    std::erase_if(taps, [now](Milliseconds tap) { return now - tap >= longestWait; });
    taps.push_back(now);
}

void Answers::windowShown() {
    std::erase_if(taps, [now = Clock::getme().now()](Milliseconds tap) { return now - tap < oneMoment; });
}

void Answers::ordered() {
    asked();
    lastOrder = Clock::getme().now();
    const bool isTap = Window::getme().isHearingPlayer();
    if (isTap) lastTap = lastOrder;
    std::erase_if(words, [&](const auto& each) { return lastOrder - each.second >= (isTap ? oneMoment : longestWait); });
}

void Answers::heard(Milliseconds until) {
    // The echo overtakes what waits in the queue, and a script may answer just behind it.
    constexpr Milliseconds slowestScript = 500ms;
    heardUntil = until;
    lineDelay = Clock::getme().now() - until;
    if (until >= wentOut) scope.after(slowestScript, [this, until] { answeredUntil = until; });
}

// A change of server is no loss: the one before has dealt with all orders.
void Answers::lineOpened(bool isLoss) {
    if (!isLoss) words.clear();
    lastOrder = lastTap = {};
    wentOut = Milliseconds::max();
}

void Answers::goOut() { wentOut = Clock::getme().now(); }
