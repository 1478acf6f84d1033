#pragma once

#include "engine/runtime/Client.h"

#include <chrono>

using namespace std::chrono_literals;
using Milliseconds = std::chrono::milliseconds;

// The program's time. `now` counts from the start, also while the device sleeps, and never goes back; it is what timers and time-outs
// compare.
class Clock : public One<Clock, Lifetime::run> {
public:
    Clock();
    virtual ~Clock() = default;
    virtual Milliseconds now() const;
    // For budgets that are checked thousands of times a frame: much faster than `now`, exact to some milliseconds, comparable only with itself.
    virtual Milliseconds roughNow() const;
    virtual std::chrono::system_clock::time_point date() const { return std::chrono::system_clock::now(); }

private:
    const Milliseconds start;
};
