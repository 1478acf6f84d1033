#pragma once

#include "engine/runtime/Clock.h"

#include <functional>
#include <memory>
#include <vector>

// A handle to a timer or a delay. Destroying the handle doesn't stop the timer.
class Timer {
public:
    void stop(); // may be called at any time, also by the timer's own callback
    bool running() const;

private:
    friend class Timers;
    struct Entry {
        std::function<void(int count)> call;
        std::weak_ptr<const void> owner;
        Milliseconds interval, last;
        int count = 0, times = 0;
        bool stopped = false;
        bool over() const { return stopped || owner.expired(); }
    };
    std::weak_ptr<Entry> entry;
};

// All timers and delays. Start them through their owner's Scope.
class Timers : public One<Timers, Lifetime::run> {
public:
    // times 0: until it is stopped. An interval of 0 means every frame.
    Timer every(Milliseconds interval, int times, std::weak_ptr<const void> owner, std::function<void(int count)> call);
    Timer after(Milliseconds delay, std::weak_ptr<const void> owner, std::function<void(int count)> call);

    void runDelays(); // for `after`; called early in each frame, before the messages
    void runTimers(); // for `every`; called later, after the messages

private:
    using Entries = std::vector<std::shared_ptr<Timer::Entry>>;
    static Timer start(Entries&, Timer::Entry);
    static void run(Entries&);
    Entries delays, timers;
};
