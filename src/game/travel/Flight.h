#pragma once

#include "engine/runtime/Clock.h"
#include "game/script/teleport.h"

#include <string>
#include <string_view>

namespace travel {

// The last teleport, from its request on. The server's reply and the new map, or a jump on the same map, come in either order, and the player may
// have to step off an NPC after that. So each value counts until its own end.
class Flight {
public:
    void begin(const Teleport&, bool isByHand); // its request has gone out
    void loseReply() { destination.clear(); }   // the line has broken

    bool isUnderWayTo(std::string_view place) const;
    bool isOwnUnderWay() const; // the player has ordered it himself, and not a quest
    bool isDue() const;         // its reply, its map or its jump may come now

    bool land();         // returns true once, and only for the player's own
    std::string grant(); // the reply has come; returns the follow-up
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
