#pragma once

#include "engine/runtime/Clock.h"

#include <functional>
#include <map>

// Function calls that are due at a later time. The server can't use the client's timers: it has only the time at which it is polled.
class Agenda {
public:
    void add(Milliseconds due, std::function<void()> call) { calls.emplace(due, std::move(call)); }
    void run(Milliseconds now) {
        while (!calls.empty() && calls.begin()->first <= now) calls.extract(calls.begin()).mapped()();
    }

private:
    std::multimap<Milliseconds, std::function<void()>> calls;
};
