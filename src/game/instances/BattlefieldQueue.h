#pragma once

#include "engine/component/Countdown.h"
#include "engine/runtime/Client.h"

namespace instances {

// The wait for a match on the cross-server battlefield.
class BattlefieldQueue : public One<BattlefieldQueue, Lifetime::role> {
public:
    BattlefieldQueue();

    void signUp();
    bool withdraw(); // true if the player is no longer in the queue
    void end();      // call it when the server has ended the wait

    bool queued() const { return count.running(); }
    int secondsLeft() const { return count.left(); }
    Signal<> changed; // also emitted in each second of the wait

private:
    Scope scope;
    Countdown count{scope};
};

}
