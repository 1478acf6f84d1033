#pragma once

#include "engine/runtime/Scope.h"
#include "game/login/DelayGrade.h"

// Keeps the line alive and measures it: answers the server's heartbeat, and pings once a second in the game.
class Pulse : public One<Pulse, Lifetime::run> {
public:
    Pulse();

    // Told of each echo; and each second while one is missing, of the wait so far.
    Signal<Milliseconds, DelayGrade::Grade> measured;
    Milliseconds delay() const { return lastDelay; } // what it was last told: there and back
    // The server has dealt with all that was sent before this time.
    Signal<Milliseconds> echoed;

private:
    void tick();
    void report();

    bool awaitingEcho = false;
    Milliseconds pingTime{}, lastDelay{};
    DelayGrade grade;
    Scope scope;
};
