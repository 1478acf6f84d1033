#pragma once

#include "timing.h"

#include <string_view>

// A benchmark of ./bench. `run` measures our code and what it is compared with in turns, and reports both with `figure`.
struct Bench {
    Bench(std::string_view name, std::function<void()> run);
};

// The median times of two functions in milliseconds. They are called in turns, so that a busy machine slows both alike.
struct Medians {
    double ours, other;
};
Medians inTurns(int rounds, const std::function<void()>& ours, const std::function<void()>& other);

// The same for two functions that measure their time themselves, with timing.h, and return it.
Medians selfTimedInTurns(int rounds, const std::function<double()>& ours, const std::function<double()>& other);

void figure(std::string_view name, double ours, std::string_view unit, double other, std::string_view heldAgainst);
void figure(std::string_view name, double ours, std::string_view unit); // compared with nothing
