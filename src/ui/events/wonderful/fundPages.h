#pragma once

#include "engine/component/Page.h"
#include "ui/events/ClaimList.h"
#include "ui/events/wonderful/pageParts.h"

// Funds: the player pays once, and then receives rewards in parts.
namespace events {

// Pays a part each day.
class GrouthFundPanel final : public Page {
public:
    explicit GrouthFundPanel(Q8Dialog&);

private:
    void fill(const Json&);

    LeftTimeTicker timeLeft{get<Q8Label>(32), eventClock()};
    Q8Button& invest = get<Q8Button>(400);
    Q8Label& price = get<Q8Label>(401);
    Q8Panel& invested = get<Q8Panel>(402);
    ClaimList days;
};

// Pays a part for each goal that the player reaches.
class PremiumFinancePanel final : public Page {
public:
    explicit PremiumFinancePanel(Q8Dialog&);

private:
    void fill(const Json&);
    void showPurchase(int flag);

    LeftTimeTicker timeLeft{get<Q8Label>(16), eventClock()};
    Q8Label& countLeft = get<Q8Label>(18);
    Q8Button& buy = get<Q8Button>(20);
    ClaimList goals;
};

}
