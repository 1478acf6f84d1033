#include "ui/items/bag/StallPage.h"

#include "engine/component/Q8UIManager.h"
#include "game/shops/Market.h"

namespace items {

StallPage::StallPage(Q8Dialog& frame) : Page(frame, {.name = "stall"}) {
    get<Q8Button>(92).onTap([&frame] {
        frame.Close();
        openDialog("AuctionDialog");
    });
}

void StallPage::refresh() {
    shops::Market::requestStallInfo(MarketList::ownOffers);
    shops::Market::requestStallInfo(MarketList::profit);
}

}
