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

    void welcome();
    void receive(RawMessage);
    void tick();

    // For the features' server code.
    template <wire::Message T> void send(const T& message) { peer.send(message); }
    void script(std::string command) { send(stQuestScriptDataDecoder{.str = std::move(command)}); }
    void notice(std::string_view words) { script("opendialog`newdialog`0`0`" + std::string{words}); } // a floating text
    void answer(std::string_view request); // as if the client had sent this request
    void after(Milliseconds delay, std::function<void()> call) {
        // Dropped if the connection ends first.
        agenda.add(realm.now + delay, std::move(call));
    }
    std::string variable(std::string_view name) const; // a variable of the answer files; set it in `role.variables`
    bool sees(CreatureId id) const { return seen.contains(id); }

    bool moveTo(MapPlace);                                               // to the nearest free cell; false: there is no such map
    void changeLook(const std::function<void(PlayerIntoViewDecoder&)>&); // also saves the new look in `role`

    Realm& realm;
    SampleRole& role;
    Inhabitant& self;
    bool isReplaced = false; // the character has logged in on another connection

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

    int map = 0;               // the map that the client was told to load
    bool ready = false;        // the client has loaded that map
    int steps = 0;             // counts the requested steps for `Scenario::refusedStep`
    std::set<CreatureId> seen; // the creatures that the client knows of, its own player included
    Milliseconds lastHeartbeat = peer.now;
    u8 heartbeats = 0;
    Agenda agenda;
    Scope scope;
};

// Sends the message to all players who see this creature. A player also sees his own character.
template <wire::Message T> void sendAround(Realm& realm, CreatureId id, const T& message) {
    for (Visitor* visitor : realm.visitors)
        if (visitor->sees(id)) visitor->send(message);
}
