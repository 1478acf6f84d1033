/*
 * Reads the system's clocks in whole milliseconds, the precise one relative to the moment of
 * construction.
 */
#include "engine/runtime/Clock.h"

#include <time.h>

namespace {

// On Linux and Android, CLOCK_MONOTONIC stops while the device sleeps.
#ifdef CLOCK_BOOTTIME
constexpr clockid_t sleeplessClock = CLOCK_BOOTTIME, roughClock = CLOCK_MONOTONIC_COARSE;
#else
constexpr clockid_t sleeplessClock = CLOCK_MONOTONIC, roughClock = CLOCK_MONOTONIC;
#endif

Milliseconds read(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    // The division drops the rest: 1 s and 999,999 ns give 1000 ms.
    return std::chrono::seconds{time.tv_sec} + Milliseconds{time.tv_nsec / 1'000'000};
}

}

Clock::Clock() : start(read(sleeplessClock)) {}

Milliseconds Clock::now() const { return read(sleeplessClock) - start; }

// No start is subtracted here, and the clock may be a different one, so the two readings have
// different zero points.
Milliseconds Clock::roughNow() const { return read(roughClock); }
