/*
 * Sells the four guard items. With check box 100 selected, a tap orders one at once; otherwise it
 * asks the server for the price, and the answer with code 20 opens the panel, where the player
 * sets the count and buys. The offer sets the currency, price and largest count on which
 * setCount() and buy() then rely.
 */
#include "ui/instances/valley/GuardShop.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/items/ItemStore.h"
#include "game/script/orders.h"

namespace instances {

namespace {
// Item, button and label ids run in parallel: item 20065 has button 78 and label 125.
constexpr int firstGuardItem = 20063, guardItems = 4, guardSoldForCoupons = 20064;
constexpr int firstBuyButton = 76, firstCountLabel = 123;
}

GuardShop::GuardShop(Q8Dialog& frame) : Page(frame) {
    for (int i = 0; i < guardItems; ++i) {
        get<Q8Button>(firstBuyButton + i).onTap([this, i] { askToBuy(firstGuardItem + i); });
        get<Q8Label>(firstCountLabel + i).touchable = false;
    }
    panel.panel.addChild(get<Q8Button>(102));
    get<Q8Button>(92).onTap([this] { setCount(count + 1); });
    get<Q8Button>(93).onTap([this] { setCount(count - 1); });
    get<Q8Button>(97).onTap([this] { buy(); });
    recount.on(items::ItemStore::getme().changed);
    onCode(20, &GuardShop::offer);
}

void GuardShop::onShow() {
    panel.hide(); // it opens when a price arrives, even while the dialog is hidden
    refreshItemCount();
}

void GuardShop::refreshItemCount() {
    for (int i = 0; i < guardItems; ++i)
        get<Q8Label>(firstCountLabel + i).setText(toText(items::ItemStore::getme().getItemCount(firstGuardItem + i)));
}

void GuardShop::askToBuy(int item) {
    const bool buysAtOnce = get<Q8CheckBox>(100).selected();
    if (buysAtOnce) {
        // No price has been asked for here, so the currency follows from the item: coupons for
        // 20064, ingots for the others.
        orderMore("DVG_GouMai_SHOUWEI", item, int{item == guardSoldForCoupons ? coupons : ingots}, 1);
        return;
    }

    panel.hide(); // it still has the previous item's price
    ware.setItemIdandCount(item);
    get<Q8Label>(85).setText(mydb_gamecfg::getme().item(item).showname);
    told.ask(panel.panel, "DVG_GouMai_clientopen", item);
}

void GuardShop::offer(const Json& prices) {
    if (!told.answered() || !ware.hasItem()) return;
    // The prices are keyed by currency. A price other than 0 under "1" selects ingots, anything
    // else coupons, and the amount is then read under the chosen currency's own number.
    currency = prices.number("1") != 0 ? ingots : coupons;
    price = prices.number64(toText(int{currency}));
    // A maxcount of 0 or less becomes 1, because clamping to a range from 1 needs an upper end of
    // at least 1.
    mostCount = std::max(mydb_gamecfg::getme().item(ware.getStitem().dwBaseID).maxcount, 1);
    get<Q8Panel>(107).setBgImage(currency == ingots ? "rmbicon" : "rmblockicon", "1");
    get<Q8Label>(87).setText(toText(price));
    get<Q8Label>(89).setText(toText(mostCount));
    setCount(1);
    panel.show();
}

void GuardShop::setCount(int wanted) {
    // With a largest count of 5, a step up from 5 stays at 5 and a step down from 1 stays at 1.
    count = std::clamp(wanted, 1, mostCount);
    get<Q8Label>(91).setText(toText(count));
    get<Q8Label>(95).setText(toText(price * count));
}

void GuardShop::buy() {
    // The panel stays open with its count if the order isn't sent.
    if (orderMore("DVG_GouMai_SHOUWEI", ware.getStitem().dwBaseID, int{currency}, count)) panel.hide();
}

}
