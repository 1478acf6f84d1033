#pragma once

#include "engine/runtime/Clock.h"

// A clock that a test moves. It begins at one hour, because stored times use 0 for "never".
class TestClock final : public Clock {
public:
    Milliseconds now() const override { return time; }
    Milliseconds roughNow() const override { return time; }
    std::chrono::system_clock::time_point date() const override { return birthday + time; }
    void pass(Milliseconds more) { time += more; }

private:
    static constexpr std::chrono::sys_days birthday{std::chrono::year{2026} / 1 / 1};
    Milliseconds time = 1h;
};
