#pragma once

#include "game/script/orders.h"

#include <deque>

// A question about what the player has chosen, such as a page. Answers come in the order in which he has chosen, so on a slow line the first ones
// are about what he has left already: they mustn't turn the screen back.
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
        // Where a server leaves a question without an answer, the next one's is taken for it. So the last question is asked once more when nothing
        // that came was about it.
        again.stop();
        again = scope.every(500ms, [=, this, askedAt = open.back().at, name = std::string{name}] {
            if (Answers::getme().isDue(askedAt)) return;
            again.stop();
            if (!asker.isHidden() && LuaScript::getme().ask(asker, name, about)) asked(about);
        });
    }
    void asked(const auto&... about) { open.push_back({scriptArguments(about...), Clock::getme().now()}); } // by a record
    // An order for what he has chosen went out, whose answer looks like a question's. It counts until he chooses something else.
    void ordered() { open.push_back({.at = Clock::getme().now(), .isOrder = true}); }

    // To be called for each answer: whether it is about the last question. What comes unasked is, while no answer is due. An answer that says what
    // it is about, in the question's words, isn't taken for another one's.
    bool answered(const auto&... about) {
        std::erase_if(open, [](const Open& each) { return !Answers::getme().isDue(each.at); });
        auto answered = open.begin();
        if constexpr (sizeof...(about) > 0) answered = std::ranges::find(open, scriptArguments(about...), &Open::about);
        if (answered != open.end()) open.erase(open.begin(), answered + 1);
        if (isAwaited()) return false;
        again.stop();
        return true;
    }
    // The last question's answer is still to come: whatever the server says before is about what he has left.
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
