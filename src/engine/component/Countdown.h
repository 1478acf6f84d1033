#pragma once

#include "engine/runtime/Scope.h"

// Only counts: it tells its owner each second what is left, and stops at 0. What a second looks like is the owner's affair.
class Countdown {
public:
    explicit Countdown(const Scope& owner) : owner(owner) {}
    Countdown(const Countdown&) = delete;
    ~Countdown() { stop(); }

    // In place of the count that runs. The first call comes a second from now; none comes when nothing is left to count.
    void start(int seconds, std::function<void(int left)> tell);
    void stop() { timer.stop(); }
    bool running() const { return timer.running(); }
    int left() const { return told; }

private:
    const Scope& owner;
    Timer timer;
    int told = 0;
};
