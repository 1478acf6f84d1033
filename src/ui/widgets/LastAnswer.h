#pragma once

#include "game/script/orders.h"

#include <deque>

// Tells whether an answer of the server is about the player's last choice, such as the page that he has just turned to. Answers
// about earlier choices may still arrive, and must not be shown.
//
//     LastAnswer price;
//     price.ask(*this, "RuneDuihuanGetNeed", suit);
//     void takePrice(i64 told) { if (!price.answered()) return; … }
class LastAnswer {
public:
    void ask(const Asker& asker, std::string_view name, const auto&... arguments) {
        const std::string about = scriptArguments(arguments...);
        if (!LuaScript::getme().ask(asker, name, about)) return;
        asked(about);
        // An answer may never come. `answered` then takes the next one for it, so the last question must be asked again.
        again.stop();
        again = scope.every(500ms, [=, this, askedAt = open.back().at, name = std::string{name}] {
            if (Answers::getme().isDue(askedAt)) return;
            again.stop();
            if (!asker.isHidden() && LuaScript::getme().ask(asker, name, about)) asked(about);
        });
    }
    // Call it when a question is sent by other means than `ask`.
    void asked(const auto&... about) { open.push_back({scriptArguments(about...), Clock::getme().now()}); }
    // Call it when an order is sent that the server answers like a question. `answered` then accepts that answer too.
    void ordered() { open.push_back({.at = Clock::getme().now(), .isOrder = true}); }

    // Call it for each answer, and show the answer only if it returns true. If the answer repeats the question's arguments, pass
    // them.
    bool answered(const auto&... about) {
        std::erase_if(open, [](const Open& each) { return !Answers::getme().isDue(each.at); });
        auto answered = open.begin();
        if constexpr (sizeof...(about) > 0) answered = std::ranges::find(open, scriptArguments(about...), &Open::about);
        if (answered != open.end()) open.erase(open.begin(), answered + 1);
        if (isAwaited()) return false;
        again.stop();
        return true;
    }
    // The answer to the last question is still due.
    bool isAwaited() const {
        return std::ranges::any_of(open, [](const Open& each) { return !each.isOrder && Answers::getme().isDue(each.at); });
    }

private:
    struct Open {
        std::string about;
        Milliseconds at;
        bool isOrder = false;
    };
    std::deque<Open> open;
    Timer again;
    Scope scope;
};
