#pragma once

#include "engine/runtime/Scope.h"
#include "game/login/DelayGrade.h"

// Answers the server's heartbeat, and measures the connection's delay with a ping each second in the game.
class Pulse : public One<Pulse, Lifetime::run> {
public:
    Pulse();

    // Emitted with the delay of each echo. While an echo is missing, emitted each second with the time waited.
    Signal<Milliseconds, DelayGrade::Grade> measured;
    Milliseconds delay() const { return lastDelay; } // the last value of `measured`: a round trip
    // The server has received everything that was sent before this time.
    Signal<Milliseconds> echoed;

private:
    void tick();
    void report();

    bool awaitingEcho = false;
    Milliseconds pingTime{}, lastDelay{};
    DelayGrade grade;
    Scope scope;
};
