#pragma once

#include "game/login/Pulse.h"
#include "game/script/orders.h"

// Tells whether a message of the server can be about the player's last choice, such as the page that he has just turned to.
// Answers about earlier choices may still arrive, and must not be shown.
//
//     LastAnswer price;
//     price.ask(*this, "RuneDuihuanGetNeed", suit);
//     void takePrice(i64 told) { if (!price.answered()) return; … }
class LastAnswer {
public:
    void ask(const Asker& asker, std::string_view name, const auto&... arguments) {
        ::ask(asker, name, arguments...);
        asked();
    }
    void asked() { // call it when a question is sent by other means than `ask`
        at = Clock::getme().now();
        unanswered = std::max(unanswered, 0) + 1;
    }
    // Call it once for each answer; true for the answer to the last question. Pings show which one that is. But a server may echo
    // them late, so an answer also counts as the last if as many have come as were asked for. While an order may still be on its
    // way to the server, only the pings count, because the order's answer may look the same.
    bool answered() {
        const bool isLast = at <= Pulse::getme().reach();
        unanswered = isLast ? 0 : unanswered - 1;
        return isLast || (unanswered <= 0 && !Answers::getme().isOrderOpen());
    }

private:
    Milliseconds at{};
    int unanswered = 0;
};
