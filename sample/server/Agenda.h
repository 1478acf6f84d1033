#pragma once

#include "engine/runtime/Clock.h"

#include <functional>
#include <map>

// Delayed function calls. Don't use the client's `Timers` on the server: they never run in `sample_server`.
class Agenda {
public:
    void add(Milliseconds due, std::function<void()> call) { calls.emplace(due, std::move(call)); }
    void run(Milliseconds now) {
        while (!calls.empty() && calls.begin()->first <= now) calls.extract(calls.begin()).mapped()();
    }

private:
    std::multimap<Milliseconds, std::function<void()>> calls;
};
