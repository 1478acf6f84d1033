#pragma once

#include "engine/runtime/Clock.h"
#include "game/script/teleport.h"

#include <string>
#include <string_view>

namespace travel {

// The last teleport, from its request on. The server's reply may arrive before or after the new map, or the jump on the same map. After that the
// player may have to step off an NPC's cell. So each value is kept until the event that uses it.
class Flight {
public:
    void begin(const Teleport&, bool isByHand); // call it when the request was sent
    void loseReply() { destination.clear(); }   // the connection was lost

    bool isUnderWayTo(std::string_view place) const;
    bool isOwnUnderWay() const; // the player has ordered it by a tap, not a quest
    bool isDue() const;         // its reply, its map or its jump may arrive now

    bool land();         // returns true once, and only if the player has ordered it
    std::string grant(); // call it when the reply has arrived; returns the follow-up
    bool takeJump();     // returns true once, for a jump that comes soon after the reply

    std::string command; // the travel command that has become a teleport, until the player has stepped off its NPC

private:
    bool isUnderWay() const;

    std::string destination; // until the reply
    std::string followUp;
    bool isOwn = false;
    Milliseconds askedAt{}, jumpsUntil{};
};

}
