#pragma once

#include <cstddef>

// How often this thread has called `new` since it began. Every test program and the benchmarks have it.
std::size_t allocationsSoFar();

template <class F> std::size_t allocationsOf(F&& f) {
    const std::size_t before = allocationsSoFar();
    f();
    return allocationsSoFar() - before;
}
