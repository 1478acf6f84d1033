#pragma once

#include "engine/runtime/Clock.h"

// The player's steps show at once, and over a slow connection several are on their way to the server. When the server puts the player
// elsewhere, by a refusal, a jump or a push, it will refuse those steps too, as they start where he no longer is. It would also refuse any
// further step, so the gate stays closed, and no step is sent, until they are answered.
class StepGate : public One<StepGate, Lifetime::role> {
public:
    void stepped();
    void displaced() { isDisplaced = true; }

    bool awaitsAnswers() const; // to the last step
    bool isClosed() const { return isDisplaced && awaitsAnswers(); }

private:
    Milliseconds lastStep = -24h;
    bool isDisplaced = false; // since the last step
};
