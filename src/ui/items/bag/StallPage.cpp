#include "ui/items/bag/StallPage.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "engine/network/TcpSock.h"
#include "game/script/notice.h"

namespace items {

namespace {
constexpr std::string_view market = "AuctionDialog";

void requestStallInfo(MarketList list) { TcpSock::getme().send(stAuctionChangePage{0, list}); }
}

void MyStallItemPanel::setItem(const stAuctionItem& offer) {
    cell.setitem(stItem::from(offer.item));
    get<Q8Label>(84).setText(cell.getStitem().showname());
    get<Q8Label>(87).setText(toText(offer.dwConsignPrice));
    get<Q8Button>(104).setOnTap([index = offer.dwIndex] {
        TcpSock::getme().send(stAuctionTakeMyItem{index, MarketList::ownOffers});
    });
}

// While the market's own dialog exists, the answers are for that.
template <class Record> void StallPage::hear(void (StallPage::*handler)(const Record&)) {
    MsgProc::getme().on(*this, [this, handler](const Record& m) {
        if (frame.visible() && !Q8UIManager::getme().findDialog(market)) (this->*handler)(m);
    });
}

StallPage::StallPage(Q8Dialog& frame) : Page(frame, {.name = "stall"}) {
    hear(&StallPage::listOffers);
    hear(&StallPage::tellResult);
    hear(&StallPage::showProfit);
    get<Q8Button>(92).onTap([&frame] {
        frame.Close();
        openDialog(market);
    });
}

void StallPage::refresh() {
    requestStallInfo(MarketList::ownOffers);
    requestStallInfo(MarketList::profit);
}

void StallPage::listOffers(const stAuctionItems& m) {
    if (m.nType != MarketList::ownOffers) return;
    rows.clear();
    for (const stAuctionItem& offer : m.items) rows.add().setItem(offer);
}

void StallPage::tellResult(const stStallRet& m) {
    if (m.dwResult != 0 && m.dwResult != 1) return;
    notice(text("stallMsg", m.dwResult == 0 ? 1 : 106));
    requestStallInfo(MarketList::ownOffers);
}

void StallPage::showProfit(const stAuctionProfit& m) { get<Q8Label>(90).setText(toText(m.myMoney)); }

}
