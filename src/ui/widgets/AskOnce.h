#pragma once

#include "game/script/notice.h"
#include "game/script/orders.h"

// An order that would pay again, or for something else, if it were given before its answer has come: a slow line takes longer than a double tap.
// Until then further taps do nothing. Any notice of the server counts as an answer, since that is how it refuses; without one, they do again
// after some seconds. It belongs to what is bought, so it must outlast a row that the answer makes anew.
//
//     AskOnce purchase{*this};
//     get<Q8Button>(10).onTap([this] { purchase.order("ZGTQ_Buy"); });
//     void ZunGuiTeQuan::onCard(const Json& card) { purchase.answered(); … }
class AskOnce {
public:
    // Only its own answer ends one that would be dear to repeat: a notice may be about anything.
    enum Ends { atAnyNotice, atItsAnswer };
    explicit AskOnce(const Scope& owner, Ends ends = atAnyNotice) : owner(owner), ends(ends) {}
    AskOnce(const AskOnce&) = delete;

    void order(std::string_view name, const auto&... arguments) {
        constexpr Milliseconds patience = 5s;
        if (isAsking() || !::order(name, arguments...)) return;
        wait = owner.after(patience, [] {});
        noticesBefore = serverNotices();
    }
    void answered() { wait.stop(); }
    bool isAsking() const { return wait.running() && (ends == atItsAnswer || noticesBefore == serverNotices()); }

private:
    const Scope& owner;
    const Ends ends;
    Timer wait;
    int noticesBefore = 0;
};
