#pragma once

#include "timing.h"

#include <string_view>

// A figure of ./bench. It measures itself and what it is held against in turns, in the same run, and reports both with `figure`.
struct Bench {
    Bench(std::string_view name, std::function<void()> run);
};

// The median time of each of two things in milliseconds, done in turns so that a busy machine troubles both alike.
struct Medians {
    double ours, other;
};
Medians inTurns(int rounds, const std::function<void()>& ours, const std::function<void()>& other);

// The same for two things that take their own time, with one of the clocks of timing.h, and return it.
Medians selfTimedInTurns(int rounds, const std::function<double()>& ours, const std::function<double()>& other);

void figure(std::string_view name, double ours, std::string_view unit, double other, std::string_view heldAgainst);
void figure(std::string_view name, double ours, std::string_view unit); // reported only
