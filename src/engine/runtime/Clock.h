#pragma once

#include "engine/runtime/Client.h"

#include <chrono>

using namespace std::chrono_literals;
using Milliseconds = std::chrono::milliseconds;

// The program's time. `now` counts from the program's start, also while the device sleeps, and never goes back.
class Clock : public One<Clock, Lifetime::run> {
public:
    Clock();
    virtual ~Clock() = default;
    virtual Milliseconds now() const;
    // Much faster than `now`, but exact only to some milliseconds. Don't compare it with `now`.
    virtual Milliseconds roughNow() const;
    virtual std::chrono::system_clock::time_point date() const { return std::chrono::system_clock::now(); }

private:
    const Milliseconds start;
};
