#include "server/Visitor.h"

namespace {

constexpr Milliseconds heartbeatInterval = 10s;
constexpr u32 playerTmpId = 1;
constexpr i8 facingDown = 4;

}

Visitor::Visitor(Peer& peer, const Realm& realm, SampleRole& role) : peer(peer), realm(realm), role(role) { enterMap(); }

void Visitor::receive(RawMessage message) { route(message, *this, &Visitor::stageReady, &Visitor::request, &Visitor::ping); }

void Visitor::tick() {
    if (peer.now - lastHeartbeat < heartbeatInterval) return;
    lastHeartbeat = peer.now;
    peer.send(HeartbeatCheckDecoder{.isneedACK = 1, .checknum = i8(++heartbeats)});
}

void Visitor::enterMap() {
    peer.send(InitGameStageDecoder{
        .location = role.place,
        .dwTmpId = playerTmpId,
        .dwMapFileID = u32(role.place.mapid),
        .szName = role.info.szName,
        .dir = facingDown,
        .szMapName = "青石镇",
    });
}

void Visitor::stageReady(const AvaterStageReadyEncoder& ready) { peer.send(ready); }

void Visitor::request(const stQuestClientDataEncoder& asked) {
    for (const std::string& command : realm.answers.to(asked.str)) peer.send(stQuestScriptDataDecoder{.str = command});
}
