#pragma once

#include "engine/component/Page.h"
#include "engine/component/Redraw.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/itembox.h"

namespace instances {

// Shows how many of the four guard items the player has, and sells more.
class GuardShop final : public Page {
public:
    explicit GuardShop(Q8Dialog&);

private:
    enum Currency { ingots = 1, coupons = 2 };

    void onShow() override;
    void refreshItemCount();
    void askToBuy(int item);
    void offer(const Json& prices);
    void setCount(int wanted);
    void buy();

    InnerPanel panel{*this, 81, {98, 102}};
    itembox ware{get<Q8Panel>(99)};
    Redraw recount{*this, [this] { refreshItemCount(); }};

    LastAnswer told;
    Currency currency = ingots;
    i64 price = 0;
    int count = 1, mostCount = 1;
};

}
