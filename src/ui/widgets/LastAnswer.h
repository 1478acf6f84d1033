#pragma once

#include "game/script/orders.h"

#include <deque>

// A question whose answers don't say what they are about. They come in the order in which the player has chosen, so on a slow line the first
// ones are about what he has left already.
//
//     LastAnswer price;
//     price.ask(*this, "RuneDuihuanGetNeed", suit);
//     void takePrice(i64 told) { if (!price.answered()) return; … }
class LastAnswer {
public:
    void ask(const Asker& asker, std::string_view name, const auto&... arguments) {
        if (LuaScript::getme().ask(asker, name, scriptArguments(arguments...))) askedAt.push_back(Clock::getme().now());
    }
    // To be called for each answer: whether it is about the last question. What comes unasked is.
    bool answered() {
        std::erase_if(askedAt, [](Milliseconds at) { return !Questions::getme().isAnswerDue(at); });
        if (!askedAt.empty()) askedAt.pop_front();
        return askedAt.empty();
    }

private:
    std::deque<Milliseconds> askedAt;
};
