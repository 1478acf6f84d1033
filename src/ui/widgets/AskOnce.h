#pragma once

#include "game/script/orders.h"
#include "ui/widgets/FirstAnswer.h"

#include <optional>

// An order that would pay again, or for something else, if it were given before its answer has come: a slow line takes longer than a double tap.
// Until the server has dealt with it, further taps do nothing. It belongs to what is bought, so it must outlast a row that the answer makes anew.
// Its buttons, if it is given them, are disabled until the first answer.
//
//     AskOnce purchase{get<Q8Button>(10)};
//     get<Q8Button>(10).onTap([this] { purchase.order("ZGTQ_Buy"); });
//     void ZunGuiTeQuan::onCard(const Json& card) { purchase.answered(); … }
class AskOnce {
public:
    explicit AskOnce(std::derived_from<Q8Component> auto&... buttons) : first{buttons...} {}

    bool order(std::string_view name, const auto&... arguments) { // whether it has gone out
        const bool isOut = !isAsking() && ::order(name, arguments...);
        if (isOut) sentAt = Clock::getme().now();
        return isOut;
    }
    void answered() { // sooner than the server's next echo tells it
        sentAt.reset();
        first.answered();
    }
    void goOn(const AskOnce& before) { sentAt = before.sentAt; } // for a button that was made anew
    bool isAsking() const { return sentAt && Questions::getme().isUnderWay(*sentAt); }

private:
    std::optional<Milliseconds> sentAt;
    FirstAnswer first;
};
