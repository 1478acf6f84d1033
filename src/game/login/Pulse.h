#pragma once

#include "engine/runtime/Scope.h"
#include "game/login/DelayGrade.h"

// Keeps the connection alive and measures its delay: answers the server's heartbeat, and pings once a second in the game.
class Pulse : public One<Pulse, Lifetime::run> {
public:
    Pulse();

    // Emitted with each echo's delay, and each second while an echo is missing, with the wait so far.
    Signal<Milliseconds, DelayGrade::Grade> measured;
    Milliseconds delay() const { return lastDelay; } // the last one that `measured` was emitted with: there and back
    // The server has handled everything that was sent before this time.
    Signal<Milliseconds> echoed;

private:
    void tick();
    void report();

    bool awaitingEcho = false;
    Milliseconds pingTime{}, lastDelay{};
    DelayGrade grade;
    Scope scope;
};
