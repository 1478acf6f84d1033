#pragma once

#include "engine/runtime/Clock.h"

// Recognises a player who taps again right after a refusal, so that he gets another text, or help.
//
//     Refusals refusals;
//     notice(text("bagMsg", refusals.repeats() ? stillLacksGold : lacksGold), button);
class Refusals {
public:
    bool repeats() { // call it at each refusal: true if the last one was a moment ago
        constexpr Milliseconds aMoment = 300ms;
        const Milliseconds now = Clock::getme().now();
        return now - std::exchange(last, now) < aMoment;
    }

private:
    Milliseconds last = -24h;
};
