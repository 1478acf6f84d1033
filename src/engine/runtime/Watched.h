#pragma once

#include "engine/runtime/Signal.h"

// A value of a model that screens show. Every assignment is told, also of the same value. Assigning one to another takes the value and
// keeps the listeners, so a struct of them is renewed where it stands by `= {}`.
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
