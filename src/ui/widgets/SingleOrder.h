#pragma once

#include "game/script/orders.h"
#include "ui/widgets/FirstAnswer.h"

// Orders with different arguments, of which only one may be under way: a reward taken once or doubled, or a button that means something else after
// the answer. Until the player could see the result of the first order, further taps do nothing. (`order` alone already ignores repeated taps for
// equal orders.) Don't make it a member of a row that the answer replaces. Buttons that are passed to it are disabled until the first answer.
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
