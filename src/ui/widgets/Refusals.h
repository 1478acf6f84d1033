#pragma once

#include "engine/runtime/Clock.h"

// Recognises a second refusal within a moment, so that the player gets another text.
//
//     Refusals refusals;
//     notice(text("bagMsg", refusals.repeats() ? stillLacksGold : lacksGold), button);
class Refusals {
public:
    bool repeats() { // call it at each refusal: true if the previous one was a moment ago
        constexpr Milliseconds aMoment = 300ms;
        const Milliseconds now = Clock::getme().now();
        return now - std::exchange(last, now) < aMoment;
    }

private:
    Milliseconds last = -24h;
};
