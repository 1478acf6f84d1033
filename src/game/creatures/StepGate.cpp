#include "game/creatures/StepGate.h"

#include "game/login/Pulse.h"

void StepGate::stepped() {
    lastStep = Clock::getme().now();
    isDisplaced = false;
}

bool StepGate::awaitsAnswers() const {
    constexpr Milliseconds longestWait = 2s;
    const Milliseconds answerTime = Pulse::getme().delay() * 3 / 2; // delays vary
    return Clock::getme().now() - lastStep < std::min(answerTime, longestWait);
}
