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
    void asked() { at = Clock::getme().now(); } // call it when a question is sent by other means than `ask`
    // Always true unless pings follow the taps: the answers come in order, so the last one shown is then the right one.
    bool answered() const { return !Pulse::getme().isFollowing() || at <= Pulse::getme().reach(); }

private:
    Milliseconds at{};
};
