#pragma once

#include "ui/events/ClaimList.h"
#include "ui/events/NewWares.h"
#include "ui/events/wonderful/pageParts.h"

// The shops of the wonderful events. Only the server checks whether the player can pay.
namespace events {

// Packs that are new each day.
class BuyEveryDayPanel final : public Page {
public:
    explicit BuyEveryDayPanel(Q8Dialog&);

private:
    void fill(const Json&);

    NewWares newPacks{*this, get<Q8Label>(405), "EverydayBuyPanel",
                      [this](bool isOnSale) { get<Q8Component>(410).touchable = isOnSale; }};
    ClaimList packs;
};

// Single items at a reduced price, in the server's order.
class LimitedItemPanel final : public Page {
public:
    explicit LimitedItemPanel(Q8Dialog&);

private:
    void fill(const Json&);

    LeftTimeTicker timeLeft{get<Q8Label>(64), eventClock()};
    ClaimList offers;
};

// Bags of items. Each player may buy only a few.
class BuyLimitGiftPanel final : public Page {
public:
    explicit BuyLimitGiftPanel(Q8Dialog&);

private:
    void fill(const Json&);

    LeftTimeTicker timeLeft{get<Q8Label>(49), eventClock()};
    Q8Label& description = get<Q8Label>(51);
    ClaimList bags;
};

}
