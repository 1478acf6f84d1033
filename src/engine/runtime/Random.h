#pragma once

#include "engine/runtime/Client.h"

#include <random>

// Random numbers, but not for secrets. A test sets the seed, to get the same numbers in every run.
class Random : public One<Random, Lifetime::run> {
public:
    explicit Random(unsigned seed = std::random_device{}()) : engine(seed) {}

    int between(int least, int most) { return std::uniform_int_distribution{least, most}(engine); } // includes both
    float share() { return std::uniform_real_distribution<float>{}(engine); }                       // at least 0, less than 1

private:
    std::mt19937 engine;
};
