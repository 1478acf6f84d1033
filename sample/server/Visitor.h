#pragma once

#include "server/Peer.h"
#include "server/Realm.h"

// One player in the world, from the game login until the connection ends.
class Visitor {
public:
    Visitor(Peer&, const Realm&, SampleRole&);

    void receive(RawMessage);
    void tick(); // at each poll of the server

private:
    void enterMap();
    void stageReady(const AvaterStageReadyEncoder&);
    void request(const stQuestClientDataEncoder&);
    void ping(const stCretPing& echo) { peer.send(echo); }

    Peer& peer;
    const Realm& realm;
    SampleRole& role;
    Milliseconds lastHeartbeat = peer.now;
    u8 heartbeats = 0;
};
