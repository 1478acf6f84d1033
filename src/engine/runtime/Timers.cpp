#include "engine/runtime/Timers.h"

#include "engine/runtime/log.h"

void Timer::stop() {
    if (const auto running = entry.lock()) running->stopped = true;
}

bool Timer::running() const {
    const auto running = entry.lock();
    return running && !running->over();
}

Timer Timers::every(Milliseconds interval, int times, std::weak_ptr<const void> owner, std::function<void(int)> call) {
    return start(timers, {.call = std::move(call), .owner = std::move(owner), .interval = interval, .last = {}, .times = times});
}

Timer Timers::after(Milliseconds delay, std::weak_ptr<const void> owner, std::function<void(int)> call) {
    return start(delays, {.call = std::move(call), .owner = std::move(owner), .interval = delay, .last = {}, .times = 1});
}

Timer Timers::start(Entries& entries, Timer::Entry made) {
    made.last = Clock::getme().now();
    Timer timer;
    timer.entry = entries.emplace_back(std::make_shared<Timer::Entry>(std::move(made)));
    return timer;
}

void Timers::runDelays() { run(delays); }
void Timers::runTimers() { run(timers); }

void Timers::run(Entries& entries) {
    const Milliseconds now = Clock::getme().now();
    // A timer that starts during this loop isn't called by it. After a long frame, a timer is called only once.
    for (std::size_t i = 0, n = entries.size(); i < n; ++i) {
        Timer::Entry& timer = *entries[i];
        if (timer.over() || now - timer.last < timer.interval) continue;
        timer.last = now;
        ++timer.count;
        guarded("timer", [&] { timer.call(timer.count); });
        if (timer.count == timer.times) timer.stopped = true;
    }
    std::erase_if(entries, [](const auto& timer) { return timer->over(); });
}
