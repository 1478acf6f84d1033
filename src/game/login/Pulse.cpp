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
        if (!std::exchange(awaitingEcho, false)) return;
        report();
        echoed(pingTime);
    });
    scope.listen(TcpSock::getme().opened, [this](TcpSock::Purpose) { awaitingEcho = false; });
    scope.every(1s, [this] { tick(); });
}

void Pulse::tick() {
    const Session& session = Session::getme();
    const bool inGame = session.progress() == PROG_GAME;
    if (awaitingEcho) {
        if (inGame || session.isReconnect) report();
    } else if (inGame) {
        awaitingEcho = TcpSock::getme().send(stCretPing{}); // false until the game server has let the player in
        pingTime = Clock::getme().now();
    }
}

void Pulse::report() {
    lastDelay = Clock::getme().now() - pingTime;
    measured(lastDelay, grade.checkDelay(lastDelay));
}
