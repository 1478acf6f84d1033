#pragma once

#include "engine/runtime/Signal.h"

// A value that screens can observe. Each assignment emits `changed` with the old value, even if the new one is equal. Assigning
// one Watched to another copies only the value: each keeps its own listeners.
template <class T> class Watched {
public:
    Watched() = default;
    explicit Watched(T first) : value(std::move(first)) {}

    operator const T&() const { return value; }
    const T& get() const { return value; }

    Watched& operator=(T next) {
        changed(std::exchange(value, std::move(next)));
        return *this;
    }
    Watched& operator=(const Watched& other) { return *this = other.value; }

    Signal<const T& /*before*/> changed;

private:
    T value{};
};
