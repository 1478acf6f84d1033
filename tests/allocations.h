#pragma once

#include <cstddef>

// How often this thread has called `new`.
std::size_t allocationsSoFar();

template <class F> std::size_t allocationsOf(F&& f) {
    const std::size_t before = allocationsSoFar();
    f();
    return allocationsSoFar() - before;
}
