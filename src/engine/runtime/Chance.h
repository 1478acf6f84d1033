#pragma once

#include "engine/runtime/Client.h"

#include <random>

// The program's one source of chance. A test hands in one with a seed, and gets the same run every time. Not for secrets.
class Chance : public One<Chance, Lifetime::run> {
public:
    explicit Chance(unsigned seed = std::random_device{}()) : engine(seed) {}

    int between(int least, int most) { return std::uniform_int_distribution{least, most}(engine); } // both included
    float share() { return std::uniform_real_distribution<float>{}(engine); }                       // from 0 to below 1

private:
    std::mt19937 engine;
};
