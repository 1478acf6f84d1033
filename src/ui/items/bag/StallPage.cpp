#include "ui/items/bag/StallPage.h"

#include "engine/component/Q8UIManager.h"
#include "game/script/Questions.h"
#include "game/shops/Market.h"

namespace items {

StallPage::StallPage(Q8Dialog& frame) : Page(frame, {.name = "stall"}) {
    get<Q8Button>(92).onTap([&frame] {
        frame.Close();
        openDialog("AuctionDialog");
    });
}

void StallPage::refresh() {
    shops::Market::requestStallInfo(*this, MarketList::ownOffers);
    shops::Market::requestStallInfo(*this, MarketList::profit);
}

}
