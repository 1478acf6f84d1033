#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/Signal.h"

// All features can request a teleport. `travel::Travel`, which knows what the player is doing, completes the request and sends it.
struct Teleport {
    std::string destination;     // "MAP~X~Y~", and behind it in quotes a command that the server hands back on arrival
    std::string followUp{};      // a command that runs once, after the reply to this request
    bool isCostTrans = true;     // the player pays for it
    bool isAccurateTrans = true; // false: to an NPC's place, where any cell nearby will do
};

// Like `order`, each returns false if it was refused. One that has to wait, for the end of the character's step or for the map to load, is accepted.
bool teleport(const Teleport&);
bool teleportAlong(const Json& way);         // `way`: {"fly": destination, "npc": follow-up}; false for anything but an object
bool teleportToPoint(int map, int x, int y); // the server hands a "findpoint" back, which walks what is left of the way

// The two script requests that don't go to the server as they are.
struct TravelRequests : One<TravelRequests, Lifetime::run> {
    Signal<const Teleport&, bool& /*accepted*/> xfxmove;
    Signal<std::string_view /*MAP`X`Y*/> ChatMoveTo;
};
