#pragma once

#include "game/script/orders.h"
#include "ui/widgets/FirstAnswer.h"

// Sends one order at a time. It ignores further orders, even with other arguments, until the player has had time to see the
// result. The buttons are disabled until the first `answered`. Don't make a `SingleOrder` a member of a row that the answer
// replaces.
//
//     SingleOrder recovery{get<Q8Button>(174), get<Q8Button>(177)};
//     get<Q8Button>(174).onTap([this] { recovery.order("ZiYuanZhaoHui", int{gold}); });
//     void RecoveryPage::fill(const Json& data) { recovery.answered(); … }
class SingleOrder {
public:
    explicit SingleOrder(std::derived_from<Q8Component> auto&... buttons) : first{buttons...} {}

    bool order(std::string_view name, const auto&... arguments) { // true if it was sent
        const bool isOut = !isUnderWay() && ::order(name, arguments...);
        if (isOut) sentAt = Clock::getme().now();
        return isOut;
    }
    void answered() { first.answered(); }
    bool isUnderWay() const { return Answers::getme().isUnderWay(sentAt); }

private:
    Milliseconds sentAt = Milliseconds::min();
    FirstAnswer first;
};
