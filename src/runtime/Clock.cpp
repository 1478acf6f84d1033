/*
 * Counts whole milliseconds since `start`, unmoved by changes of the system time.
 */
#include "runtime/Clock.h"

Milliseconds Clock::now() const {
    return std::chrono::duration_cast<Milliseconds>(std::chrono::steady_clock::now() - start);
}
