#pragma once

#include "timing.h"

#include <string_view>

// A benchmark of ./bench. `run` takes the measurements and reports them with `figure`.
struct Bench {
    Bench(std::string_view name, std::function<void()> run);
};

// Median times in milliseconds. The two functions are called alternately, so that a busy machine slows both alike.
struct Medians {
    double ours, other;
};
Medians inTurns(int rounds, const std::function<void()>& ours, const std::function<void()>& other);

// The same for functions that return the time to compare, in milliseconds.
Medians selfTimedInTurns(int rounds, const std::function<double()>& ours, const std::function<double()>& other);

void figure(std::string_view name, double ours, std::string_view unit, double other, std::string_view heldAgainst);
void figure(std::string_view name, double ours, std::string_view unit);
