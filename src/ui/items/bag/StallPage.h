#pragma once

#include "engine/component/Page.h"
#include "ui/widgets/OwnOffers.h"

namespace items {

// The player's own offers on the market, and what they have earned.
class StallPage final : public Page {
public:
    explicit StallPage(Q8Dialog& frame);
    void refresh();

private:
    void onShow() override { refresh(); }

    OwnOffers offers{frame, {.list = 82, .row = 83, .cell = 103, .name = 84, .price = 87, .takeBack = 104, .profit = 90}};
};

}
