#pragma once

#include <exception>
#include <string_view>

// One line in the program's log: what was tried, and what came. Never a secret.
void filelog(std::string_view tag, std::string_view message, std::string_view detail = {});

// Runs what may fail and goes on: a failing handler costs its own call and one line in the log.
template <class F> bool guarded(std::string_view what, F&& f) {
    try {
        f();
        return true;
    } catch (const std::exception& e) {
        filelog("error", what, e.what());
        return false;
    }
}
