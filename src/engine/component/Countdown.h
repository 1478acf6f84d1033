#pragma once

#include "engine/runtime/Scope.h"

// Counts seconds down to 0 and reports each to a callback. It draws nothing; LeftTimeTicker writes into a label.
class Countdown {
public:
    explicit Countdown(const Scope& owner) : owner(owner) {}
    Countdown(const Countdown&) = delete;
    ~Countdown() { stop(); }

    // Replaces a running count. The first callback comes after one second, the last with 0. With `seconds` <= 0 there is none.
    void start(int seconds, std::function<void(int left)> tell);
    void stop() { timer.stop(); }
    bool running() const { return timer.running(); }
    int left() const { return told; }

private:
    const Scope& owner;
    Timer timer;
    int told = 0;
};
