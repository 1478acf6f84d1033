#pragma once

#include "ui/shops/auction/MarketTab.h"
#include "ui/shops/auction/StallTab.h"

namespace shops {

// The players' market, which the bag's stall page opens.
class AuctionDialog final : public Q8Dialog, public One<AuctionDialog> {
public:
    AuctionDialog();

private:
    Q8Tab& tabs();

    StallTab stall{*this};
    MarketTab market{*this};
    Pages pages{tabs(), {{2, market}, {4, stall}}};
};

}
