#pragma once

#include "engine/runtime/Clock.h"

// Tells a player who insists: whoever taps again right after a refusal reads another one, or is offered help.
//
//     Refusals refusals;
//     notice(text("bagMsg", refusals.repeats() ? stillLacksGold : lacksGold), button);
class Refusals {
public:
    bool repeats() { // to be called at each refusal: whether the last one was a moment ago
        constexpr Milliseconds aMoment = 300ms;
        const Milliseconds now = Clock::getme().now();
        return now - std::exchange(last, now) < aMoment;
    }

private:
    Milliseconds last = -24h;
};
