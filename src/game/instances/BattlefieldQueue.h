#pragma once

#include "engine/component/Countdown.h"
#include "engine/runtime/Client.h"

namespace instances {

// The player's place in the queue for the cross-server battlefield. It outlives the lobby's dialog, which a map change closes. A sign-up that finds
// no match within a minute is withdrawn.
class BattlefieldQueue : public One<BattlefieldQueue, Lifetime::role> {
public:
    BattlefieldQueue();

    void signUp();
    bool withdraw(); // returns true if the player is out of the queue now
    void end();      // the server has ended the waiting, so no request is sent

    bool queued() const { return count.running(); }
    int secondsLeft() const { return count.left(); }
    Signal<> changed; // emitted in each second of the wait too

private:
    Scope scope;
    Countdown count{scope};
};

}
