#pragma once

#include "engine/runtime/Clock.h"

namespace instances {

// The time at which a boss returns.
class Deadline {
public:
    Deadline() = default; // a deadline that has passed
    explicit Deadline(int secondsFromNow) : end(Clock::getme().now() + std::chrono::seconds{secondsFromNow}) {}

    int secondsLeft() const {
        const Milliseconds now = Clock::getme().now();
        return end > now ? int(std::chrono::ceil<std::chrono::seconds>(end - now).count()) : 0;
    }

private:
    Milliseconds end = Milliseconds::min();
};

}
