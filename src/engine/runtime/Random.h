#pragma once

#include "engine/runtime/Client.h"

#include <random>

// The program's random numbers. A test hands in one with a seed, and gets the same numbers in every run. Not for secrets.
class Random : public One<Random, Lifetime::run> {
public:
    explicit Random(unsigned seed = std::random_device{}()) : engine(seed) {}

    int between(int least, int most) { return std::uniform_int_distribution{least, most}(engine); } // both included
    float share() { return std::uniform_real_distribution<float>{}(engine); }                       // from 0 to below 1

private:
    std::mt19937 engine;
};
