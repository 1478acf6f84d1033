/*
 * Lets the player put bag items on sale and lists what he has sold. An item offered through its
 * tip is staged in the sale panel, and putOnSale sends its id with the chosen count and price. A
 * change of the bag refills the grid and then checks the staged item, as both must match the same
 * item store.
 */
#include "ui/shops/auction/StallTab.h"

#include "game/items/ItemStore.h"
#include "game/items/tip/ItemTips.h"
#include "game/script/Answers.h"
#include "game/script/Questions.h"
#include "game/script/notice.h"
#include "game/shops/Market.h"

#include <ctime>

namespace shops {

namespace {
std::string saleMoment(std::time_t time) {
    const std::tm* at = std::localtime(&time);
    // tm_year counts from 1900 and tm_mon from 0, so 124 and 2 give 2024 and 3. localtime returns
    // null for a time that it can't convert, which leaves the text empty.
    return at ? formatText("%d:%d  %d-%d-%d", at->tm_hour, at->tm_min, at->tm_year + 1900, at->tm_mon + 1, at->tm_mday) : "";
}
}

StallTab::StallTab(Q8Dialog& frame) : Page(frame) {
    constexpr RowPlaces bagPlaces{.at = {10, 10}, .columns = 4, .pitch = {93, 90}};
    get<Q8TouchSheet>(50).addChild(bagGrid);
    for (std::size_t i = 0; itembox & cell : bagCells) {
        bagGrid.addChild(cell);
        cell.setType(items::TYPE_STALL_BAG);
        cell.setBgImage("stall_itemBg", "1");
        cell.setPosition(bagPlaces.of(i++, cell));
    }
    refreshBagItems();
    redrawBag.on(items::ItemStore::getme().changed);

    // Eight digits allow 99999999 at most, which fits the int in putOnSale.
    constexpr std::size_t priceDigits = 8;
    price.setRestrict("0-9");
    price.setMaxChar(priceDigits);
    listen(price.focusin, [this] { price.setText(""); });
    listen(items::ItemTips::getme().offeredOnStall, [this](const items::stItem& item) { showOnStallPanel(item); });
    get<Q8Button>(65).onTap([this] { putOnSale(); });

    get<Q8Button>(10).onTap([] {
        if (Market::getme().profit.get() == 0) notice(stallText(StallMsg::noProfit));
        else Market::collectProfit();
    });
    listen(Market::getme().saleLog.changed, [this](const auto&) { listSaleLog(); });
}

void StallTab::refresh() {
    for (const MarketList list : {MarketList::ownOffers, MarketList::profit, MarketList::saleLog})
        Market::requestStallInfo(*this, list);
}

void StallTab::refreshBagItems() {
    std::size_t filled = 0;
    // Bound items are left out without a gap: a free, a bound and a free item fill cells 0 and 1,
    // and clearing starts at cell 2. Items beyond the 80 cells aren't shown.
    for (const items::stItem& item : items::ItemStore::getme().bag())
        if (item.btBinding == 0 && filled < bagCells.size()) bagCells[filled++].setitem(item);
    for (itembox& cell : std::span{bagCells}.subspan(filled)) cell.ClearImage();
    followStaged();
}

void StallTab::followStaged() {
    const items::ItemStore& store = items::ItemStore::getme();
    if (const items::stItem* inBag = store.bag().find(staged.getStitem().i64ItemID)) {
        staged.setitem(*inBag);
        quantity.setMost(inBag->dwCount);
    } else if (store.isBagComplete()) {
        // A bag that isn't complete yet may lack the item for now, so only a complete one closes
        // the panel.
        salePanel.hide();
    }
}

void StallTab::showOnStallPanel(const items::stItem& item) {
    staged.setitem(item);
    get<Q8Label>(60).setText(item.showname());
    quantity.setMost(item.dwCount);
    quantity.setCount(item.dwCount);
    price.setText(toText(Market::leastPrice));
    salePanel.show();
}

void StallTab::putOnSale() {
    const int asked = leadingInt(price.text());
    if (asked < Market::leastPrice) return notice(stallText(StallMsg::priceTooLow));
    if (Market::getme().isFull() && !Answers::getme().awaitsResult()) return notice(stallText(StallMsg::stallFull));
    // If `sell` returns false, the panel stays open with the player's input.
    if (Market::sell(staged.getStitem().i64ItemID, quantity.count(), asked)) salePanel.hide();
}

void StallTab::listSaleLog() {
    logLines.clear();
    for (const stConsignLog& sale : Market::getme().saleLog.get()) {
        Row& line = logLines.add();
        line.touchable = false;
        line.get<Q8Label>(134).setText(saleLogText(sale));
        line.get<Q8Label>(135).setText(saleMoment(sale.opTime));
    }
}

}
