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
        if (server == untried) server = echoesAll;
        const Milliseconds pingTime = echoes.front();
        echoes.pop_front();
        echoed(pingTime);
    });
    scope.listen(TcpSock::getme().arrived, [this](const RawMessage&) { heardAt = Clock::getme().now(); });
    scope.listen(TcpSock::getme().opened, [this](TcpSock::Purpose) {
        pings.clear();
        echoes.clear();
        server = untried;
    });
    scope.every(1s, [this] { tick(); });
}

Milliseconds Pulse::reach() const {
    const Milliseconds now = Clock::getme().now();
    if (!isFollowing()) return now - std::max(echoDelay - std::max(echoDelay / 8, Milliseconds{50}), 0ms); // an estimate
    return echoes.empty() ? awaited().value_or(now) : echoes.front();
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
    if (pings.empty()) {
        ping();
    } else if (isFollowing() && heardAt - pings.front() >= longestWait) { // not just a line that brings nothing for a while
        server = echoesSome;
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
