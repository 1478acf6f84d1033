#pragma once

#include "engine/component/Countdown.h"

// A countdown in seconds that acts once, at zero, and never after `stop`.
//
//     ActingCount claim{*this, [this](int left) { seconds.formatText(left); }, [] { orderAtEnd(ThisRole::getme(), "GetReward"); }};
class ActingCount {
public:
    ActingCount(const Scope& owner, std::function<void(int left)> write, std::function<void()> act)
        : write(std::move(write)), act(std::move(act)), countdown(owner) {}

    void start(int seconds); // calls `write` now and then each second, down to 0; runs for at least a second
    void stop();
    bool isDue() const { return due; } // started, and neither acted nor stopped; stays true if its owner closes

private:
    const std::function<void(int)> write;
    const std::function<void()> act;
    Countdown countdown;
    bool due = false;
};
