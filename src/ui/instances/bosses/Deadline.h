#pragma once

#include "engine/runtime/Clock.h"

namespace instances {

// When a boss returns. It keeps running while nothing shows it, so a row or a label that is filled later shows what is left by then.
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
