#pragma once

#include "engine/runtime/Signal.h"
#include "engine/runtime/Timers.h"

#include <memory>
#include <type_traits>
#include <utility>

// Ties callbacks to their owner. A callback of `every`, `after`, `listen` or `guard` isn't called after the Scope has ended or
// been destroyed, so there is no need to unsubscribe.
class Scope {
public:
    Scope() = default;
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

    template <class F> auto guard(F f) const {
        return [alive = lifeline(), f = std::move(f)](auto&&... args) mutable {
            if (!alive.expired()) f(std::forward<decltype(args)>(args)...);
        };
    }

    // Calls f `times` times (0: without end). f may take the number of the call, counted from 1.
    template <class F> Timer every(Milliseconds interval, F f, int times = 0) const {
        return Timers::getme().every(interval, times, lifeline(), counted(std::move(f)));
    }
    template <class F> Timer everyFrame(F f) const { return every(0ms, std::move(f)); }
    template <class F> Timer after(Milliseconds delay, F f) const {
        return Timers::getme().after(delay, lifeline(), counted(std::move(f)));
    }
    template <class... A, class F> void listen(Signal<A...>& signal, F f) const { signal.add(lifeline(), std::move(f)); }

    void end() { token.reset(); }
    std::weak_ptr<const void> lifeline() const { return token; }

private:
    template <class F> static std::function<void(int)> counted(F f) {
        if constexpr (std::is_invocable_v<F&, int>) return f;
        else return [f = std::move(f)](int) mutable { f(); };
    }
    std::shared_ptr<const void> token = std::make_shared<char>();
};
