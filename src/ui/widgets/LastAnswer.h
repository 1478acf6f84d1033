#pragma once

#include "game/script/orders.h"

#include <deque>

// Finds the answer to the last question about the player's choice, such as a page. Over a slow connection the first answers are about earlier
// choices, which the screen must not show again.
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
        // If the server leaves a question unanswered, the next question's answer is taken for the missing one. So the last question is asked once
        // more when it seems unanswered.
        again.stop();
        again = scope.every(500ms, [=, this, askedAt = open.back().at, name = std::string{name}] {
            if (Answers::getme().isDue(askedAt)) return;
            again.stop();
            if (!asker.isHidden() && LuaScript::getme().ask(asker, name, about)) asked(about);
        });
    }
    // Call it when the question is sent as a binary record, and not by `ask`.
    void asked(const auto&... about) { open.push_back({scriptArguments(about...), Clock::getme().now()}); }
    // Call it when an order about the player's choice is sent, if the answer to it looks like the answer to a question. `answered` then accepts it,
    // unless the player has chosen something else since.
    void ordered() { open.push_back({.at = Clock::getme().now(), .isOrder = true}); }

    // Call it for each answer: true if it is about the last question. Unrequested data also gives true while no answer is due. If the answer repeats the
    // question's arguments, pass them: then it isn't taken for another question's.
    bool answered(const auto&... about) {
        std::erase_if(open, [](const Open& each) { return !Answers::getme().isDue(each.at); });
        auto answered = open.begin();
        if constexpr (sizeof...(about) > 0) answered = std::ranges::find(open, scriptArguments(about...), &Open::about);
        if (answered != open.end()) open.erase(open.begin(), answered + 1);
        if (isAwaited()) return false;
        again.stop();
        return true;
    }
    // The last question's answer is still to come: all answers before it are about earlier choices.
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
