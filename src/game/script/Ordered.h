#pragma once

#include "game/script/Answers.h"

#include <optional>

// Keeps what the player has ordered last, such as a mode, until the server has answered. Until then, the state that the server has
// confirmed is out of date, so compare his next tap with `soon`.
//
//     Ordered<int> mode;
//     if (mode.soon(player.heroState) != chosen && order(stHeroState{chosen})) mode = chosen;
template <class T> class Ordered {
public:
    Ordered() = default;
    Ordered(T wanted) : wanted(wanted), at(Clock::getme().now()) {}

    // Null when the server has answered. An order that was lost with the connection is still unanswered after the way back.
    std::optional<T> unanswered() const { return Answers::getme().isUnderWay(at) ? std::optional{wanted} : std::nullopt; }
    T soon(T told) const { return unanswered().value_or(told); }

private:
    T wanted{};
    Milliseconds at = Milliseconds::min();
};
