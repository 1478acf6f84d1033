#include "game/login/Pulse.h"

#include "engine/network/MsgProc.h"
#include "game/login/Session.h"
#include "game/login/records.h"

Pulse::Pulse() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [](const HeartbeatCheckDecoder& beat) {
        if (beat.isneedACK != 0) TcpSock::getme().sendHandshake(HeartbeatCheckEncoder{.checknum = beat.checknum});
    });
    // The time is taken on arrival, so that the wait in a long queue doesn't count.
    messages.atOnce(scope, [this](const stCretPing&) {
        if (pings.empty()) return;
        echoes.push_back(pings.front());
        pings.pop_front();
        report(echoes.back());
        echoDelay = lastDelay;
    });
    messages.on(scope, [this](const stCretPing&) {
        if (echoes.empty()) return;
        if (echoesToFollow > 0) --echoesToFollow;
        const Milliseconds pingTime = echoes.front();
        echoes.pop_front();
        echoed(pingTime);
    });
    scope.listen(TcpSock::getme().arrived, [this](const RawMessage&) { heardAt = Clock::getme().now(); });
    scope.listen(TcpSock::getme().opened, [this](TcpSock::Purpose) {
        pings.clear();
        echoes.clear();
        echoesToFollow = std::min(echoesToFollow, 1); // a server that has echoed pings goes on doing so
    });
    scope.every(1s, [this] { tick(); });
}

Milliseconds Pulse::reach() const {
    if (isFollowing() && !echoes.empty()) return echoes.front();
    return isFollowing() && !pings.empty() ? pings.front() : Clock::getme().now();
}

std::optional<Milliseconds> Pulse::awaited() const {
    if (pings.empty()) return {};
    return pings.front();
}

void Pulse::follow() {
    if (isFollowing() && !following.running()) following = scope.after(1ms, [this] { ping(); });
}

void Pulse::tick() {
    constexpr Milliseconds longestWait = 5s;
    const Session& session = Session::getme();
    // Other messages have come since, so this isn't just a line that brings nothing for a while.
    const Milliseconds missing = pings.empty() ? 0ms : heardAt - pings.front();
    if (missing > 2s) echoesToFollow = 120;
    if (pings.empty()) {
        ping();
    } else if (missing >= longestWait) {
        pings.clear(); // the next tick sends a ping, not this one: a late echo must not count as its echo
    } else if (session.progress() == PROG_GAME || session.isReconnect) {
        const bool isLate = Clock::getme().now() - pings.front() > echoDelay; // a tap may have sent it just now
        if (isLate) report(pings.front());
    }
}

void Pulse::ping() { // `send` returns false until the game server has let the player in
    if (Session::getme().progress() == PROG_GAME && TcpSock::getme().send(stCretPing{})) pings.push_back(Clock::getme().now());
}

void Pulse::report(Milliseconds pingTime) {
    lastDelay = Clock::getme().now() - pingTime;
    measured(lastDelay, grade.checkDelay(lastDelay));
}
