#pragma once

#include "engine/runtime/Clock.h"
#include "game/script/teleport.h"

#include <string>
#include <string_view>

namespace travel {

// The last requested teleport. The server's reply may come before or after the new map, or the jump on the same map.
class Flight {
public:
    void begin(const Teleport&, bool byPlayer); // call it after sending the request
    void loseReply() { destination.clear(); }   // call it after a reconnection

    bool isUnderWayTo(std::string_view place) const;
    bool isOwnUnderWay() const; // ordered by the player's tap, not by a quest
    bool isDue() const;         // the reply, map or jump that arrives now may belong to this teleport
    bool isExpected() const;    // as `isDue`, but only for two seconds from the first of several requests in a row

    bool land();         // call it on arrival; returns true once if the player ordered the teleport
    std::string grant(); // call it on the reply; returns the follow-up
    bool takeJump();     // returns true once, for a jump soon after the reply

    std::string command; // the last command that `Travel::excuteScript` has run

private:
    bool isUnderWay() const;

    std::string destination; // empty after the reply
    std::string followUp;
    bool isOwn = false;
    Milliseconds askedAt{}, expectedFrom{}, jumpsUntil{};
};

}
