#pragma once

#include "engine/runtime/Clock.h"

// After the server has put the player elsewhere, it refuses the steps that are still on their way to it, because they start from
// the old cell. Until they are answered, the gate is closed and no step is sent.
class StepGate : public One<StepGate, Lifetime::role> {
public:
    void stepped();
    void displaced() { isDisplaced = true; }

    bool awaitsAnswers() const; // whether the last step may still be unanswered
    bool isClosed() const { return isDisplaced && awaitsAnswers(); }

private:
    Milliseconds lastStep = -24h;
    bool isDisplaced = false; // since the last step
};
