#pragma once

#include "engine/runtime/Clock.h"

// The quality of the connection. It changes only with every third measurement, so that the signal icon doesn't flicker.
class DelayGrade {
public:
    enum Grade { lost, good, fair, poor };

    Grade checkDelay(Milliseconds);

private:
    struct Round {
        int reports = 0;
        Milliseconds total{};
        int votes[poor + 1]{};
    };
    Round round;
    Grade last = good;
};
