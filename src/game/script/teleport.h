#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Json.h"
#include "engine/runtime/Signal.h"

// A request for a teleport. `travel::Travel` completes and sends it.
struct Teleport {
    std::string destination;     // "MAP~X~Y~", followed by a command in quotes that the server sends back on arrival
    std::string followUp{};      // a command that runs once, after the reply to this request
    bool isCostTrans = true;     // the player pays for it
    bool isAccurateTrans = true; // false: any cell near the destination will do
};

// Each returns false if the teleport was refused, and true if it is sent now or later.
bool teleport(const Teleport&);
bool teleportAlong(const Json& way);         // `way`: {"fly": destination, "npc": follow-up}
bool teleportToPoint(int map, int x, int y); // the server sends "findpoint" back, which makes the character walk the rest

// True while a teleport may be under way. False two seconds after its request, because a refused one gets no reply.
bool awaitsTeleport();

// The script requests that `travel::Travel` handles before the server gets them.
struct TravelRequests : One<TravelRequests, Lifetime::run> {
    Signal<const Teleport&, bool& /*accepted*/> xfxmove;
    Signal<bool& /*answer*/> awaitsTeleport;
    Signal<std::string_view /*MAP`X`Y*/> ChatMoveTo;
};
