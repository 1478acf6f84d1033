#pragma once

#include "game/script/orders.h"

#include <optional>

// An order that would pay again, or for something else, if it were given before its answer has come: a slow line takes longer than a double tap.
// Until the server has dealt with it, further taps do nothing. It belongs to what is bought, so it must outlast a row that the answer makes anew.
//
//     AskOnce purchase;
//     get<Q8Button>(10).onTap([this] { purchase.order("ZGTQ_Buy"); });
//     void ZunGuiTeQuan::onCard(const Json& card) { purchase.answered(); … }
class AskOnce {
public:
    AskOnce() = default;
    AskOnce(const AskOnce&) = delete;

    void order(std::string_view name, const auto&... arguments) {
        if (!isAsking() && ::order(name, arguments...)) sentAt = Clock::getme().now();
    }
    void answered() { sentAt.reset(); } // sooner than the server's next echo tells it
    bool isAsking() const { return sentAt && Questions::getme().isUnderWay(*sentAt); }

private:
    std::optional<Milliseconds> sentAt;
};
