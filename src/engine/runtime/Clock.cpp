#include "engine/runtime/Clock.h"

#include <time.h>

Milliseconds Clock::now() const { return std::chrono::duration_cast<Milliseconds>(std::chrono::steady_clock::now() - start); }

Milliseconds Clock::roughNow() const {
    timespec time;
    clock_gettime(CLOCK_MONOTONIC_COARSE, &time);
    return std::chrono::seconds{time.tv_sec} + Milliseconds{time.tv_nsec / 1'000'000};
}
