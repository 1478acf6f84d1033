/*
 * Shows what can be bought or exchanged for the selected treasure in a panel that slides open.
 * `turnTo` chooses the treasure and closes the drawer; the next opening runs `fill`, which asks
 * for shop offers or builds the shield's exchanges from a config text. Shop rows are rebuilt
 * whenever offers arrive, while exchange rows are built once and rewritten in place.
 */
#include "ui/equipment/treasures/TreasureDrawer.h"

#include "engine/component/Ink.h"
#include "engine/config/BdfManager.h"
#include "game/hud/GameData.h"
#include "game/hud/gates.h"
#include "game/items/ItemStore.h"
#include "game/items/purse.h"
#include "game/script/orders.h"
#include "ui/widgets/balances.h"

namespace equipment {

namespace {
bool isForSale(const Json& exchange) { return exchange.number("state", 0) != 0; } // true: each tap buys one item for ingots
}

void TreasureDrawer::OfferRow::showItem(int baseId) {
    cell.setItemIdandCount(baseId);
    const stItemBase& row = cell.getStitem().row();
    get<Q8Label>(57).setText(row.showname, Colour{row.namecolor});
    cost.setText(toText(row.price));
}

TreasureDrawer::TreasureDrawer(Q8Dialog& frame) : Page(frame) {
    panel.hide();
    handle.onTap([this] { drawer.toggle(); });
    get<Q8Button>(66).onTap(hud::onCharge);
    listen(drawer.opened, [this] { fill(); });
    recolour.on(items::ItemStore::getme().changed);
    followBalances(*this, {{62, &MainPlayer::m_dwBindMoney}, {63, &MainPlayer::m_dwMoney}});

    onCode(5, &TreasureDrawer::takeOffers);
    onCode(6, &TreasureDrawer::takeOffers);
    onCode(7, &TreasureDrawer::setItemInfo);
}

// Runs while the members are still being initialised, so it may touch only those declared before
// `drawer`. The window goes in at the panel's own index, keeping its place among its siblings.
Q8Panel& TreasureDrawer::placeWindow() {
    Q8Component& room = *panel.host();
    window.setSize(room.width(), room.height());
    room.addChildAt(window, std::size_t(std::ranges::find(room.children(), &panel) - room.children().begin()));
    return window;
}

void TreasureDrawer::turnTo(const Treasure& selected) {
    constexpr int purse[] = {61, 123};
    const bool isShield = selected.kind == Treasure::shield;
    if (std::exchange(treasure, &selected) != &selected) offers.restart(); // the old rows are for another treasure
    drawer.close();
    panel.setVisible(selected.kind != Treasure::bloodJade);
    handle.setText(isShield ? "兑换" : "购买");
    for (const int block : purse) get<Q8Panel>(block).setVisible(!isShield);
    shop.setVisible(!isShield);
    exchangeSheet.setVisible(isShield);
}

void TreasureDrawer::showExchanges(int count) {
    if (count > 0) handle.showHintNum(count);
    else handle.hideHint();
}

void TreasureDrawer::fill() {
    // An empty request marks a treasure without a shop; its exchanges need building only once
    // here, because `setItemInfo` also updates them later.
    if (!treasure->shopRequest.empty()) ask(*this, treasure->shopRequest);
    else if (exchanges.empty()) setItemInfo();
}

void TreasureDrawer::takeOffers(const Json& data) {
    constexpr std::size_t mostOffers = 3;
    offers.clear();
    for (const Json& entry : data.list("tab")) {
        const stItemBase* ware = items::getItemBase(entry.number("index"));
        // Unknown items are skipped without using up one of the three places.
        if (!ware || offers.size() == mostOffers) continue;
        OfferRow& row = offers.add();
        row.showItem(ware->id);
        row.action.onTap([this, ware] { buy(*ware); });
    }
}

void TreasureDrawer::buy(const stItemBase& ware) {
    if (items::isMoneySatisfy(ware.price) || Answers::getme().awaitsResult()) orderMore("BaoWuBuyItem", ware.id);
    else items::showChargeInvoke(hud::GameData::getme().hasCharged.get());
}

// Also called after each exchange, so it must keep the rows and the scroll position.
void TreasureDrawer::setItemInfo() {
    for (std::size_t number = 0; const Json& entry : textJson("shieldExchange", 1).list("tab")) {
        // `number` counts from 1 and is what the order sends, so entry 1 sits in row 0. The
        // handler is attached only when a row is created, so a repeated call adds no second one.
        if (++number > exchanges.size()) exchanges.add().action.onTap([number] { orderMore("ShieldExchange", number); });
        showExchange(exchanges[number - 1], entry);
    }
}

void TreasureDrawer::showExchange(OfferRow& row, const Json& entry) {
    constexpr int ingotMark = 59;
    constexpr float costWithoutMark = 99;
    row.showItem(entry.number("index"));
    row.action.setText(isForSale(entry) ? "购买" : "批量兑换");
    row.get<Q8Panel>(ingotMark).setVisible(isForSale(entry));
    if (isForSale(entry)) return;
    const int needed = entry.number("neednum");
    const bool isShort = items::ItemStore::getme().getItemCount(entry.number("ExchangeIndex")) < needed;
    // Replaces the ingot price that `showItem` wrote. With 99 held of 100 needed the number is
    // red, with 100 it is plain.
    row.cost.setText(entry.text("name") + (isShort ? red(toText(needed)) : toText(needed)));
    row.cost.setX(costWithoutMark);
}

}
