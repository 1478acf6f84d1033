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

    void welcome(); // call it once, after the game login
    void receive(RawMessage);
    void tick(); // at each poll of the server

    // For the features' server code.
    template <wire::Message T> void send(const T& message) { peer.send(message); }
    void script(std::string command) { send(stQuestScriptDataDecoder{.str = std::move(command)}); }
    void notice(std::string_view words) { script("opendialog`newdialog`0`0`" + std::string{words}); } // a floating text
    void answer(std::string_view request); // as if the client had sent this request
    void after(Milliseconds delay, std::function<void()> call) {
        agenda.add(realm.now + delay, std::move(call));
    }                                                  // `call` is dropped if the player leaves before
    std::string variable(std::string_view name) const; // of the answer files; set it in `role.variables`
    bool sees(CreatureId id) const { return seen.contains(id); }

    bool moveTo(MapPlace);                                               // to the nearest free cell; false: there is no such map
    void changeLook(const std::function<void(PlayerIntoViewDecoder&)>&); // sends it to all in sight; the role keeps it

    Realm& realm;
    SampleRole& role;
    Inhabitant& self;
    bool isReplaced = false; // the role has logged in again: this connection is lost, though the server hasn't noticed yet

private:
    void enterMap();
    void stageReady(const AvaterStageReadyEncoder&);
    void lookAround();
    void introduce(const Inhabitant&);
    void step(const AvaterMoveEncoder&);
    void visit(const VisitNPCEncoder&);
    void request(const stQuestClientDataEncoder& asked) { answer(asked.str); }
    void ping(const stCretPing& echo) { peer.send(echo); }

    Peer& peer;
    SampleWorld& world = realm.world;

    int map = 0;               // the map that the client was last told to load
    bool ready = false;        // the client has loaded that map
    int steps = 0;             // how many steps the client has asked for
    std::set<CreatureId> seen; // the creatures that the client knows of, its own player included
    Milliseconds lastHeartbeat = peer.now;
    u8 heartbeats = 0;
    Agenda agenda;
    Scope scope;
};

// Sends the message to all players who have this creature in sight. A player also has his own character in sight.
template <wire::Message T> void sendAround(Realm& realm, CreatureId id, const T& message) {
    for (Visitor* visitor : realm.visitors)
        if (visitor->sees(id)) visitor->send(message);
}
