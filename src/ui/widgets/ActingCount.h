#pragma once

#include "engine/component/Countdown.h"

// Counts seconds down, and acts once at 0 unless `stop` is called first.
//
//     ActingCount claim{*this, [this](int left) { seconds.formatText(left); }, [this] { claimReward(); }};
class ActingCount {
public:
    ActingCount(const Scope& owner, std::function<void(int left)> write, std::function<void()> act)
        : write(std::move(write)), act(std::move(act)), countdown(owner) {}

    void start(int seconds); // calls `write` immediately, then each second until 0
    void stop();
    bool isDue() const { return due; } // true from `start` until it acts or `stop` is called

private:
    const std::function<void(int)> write;
    const std::function<void()> act;
    Countdown countdown;
    bool due = false;
};
