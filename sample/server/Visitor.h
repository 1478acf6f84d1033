#pragma once

#include "engine/runtime/Scope.h"
#include "server/Peer.h"
#include "server/Realm.h"

#include <set>

// One player in the world, from the game login until the connection ends.
class Visitor {
public:
    Visitor(Peer&, Realm&, SampleRole&);
    ~Visitor();

    void receive(RawMessage);
    void tick(); // at each poll of the server

private:
    void enterMap();
    void stageReady(const AvaterStageReadyEncoder&);
    void lookAround();
    void introduce(const Inhabitant&);
    void step(const AvaterMoveEncoder&);
    void visit(const VisitNPCEncoder&);
    void request(const stQuestClientDataEncoder& asked) { answer(asked.str); }
    void answer(std::string_view request);
    void ping(const stCretPing& echo) { peer.send(echo); }

    Peer& peer;
    const ScriptAnswers& answers;
    SampleWorld& world;
    SampleRole& role;
    Inhabitant& self;

    int map = 0;               // the last that the client was told
    bool ready = false;        // it stands there
    std::set<CreatureId> seen; // who the client knows of, itself among them
    Milliseconds lastHeartbeat = peer.now;
    u8 heartbeats = 0;
    Scope scope;
};
