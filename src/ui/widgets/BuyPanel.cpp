/*
 * Shows an item with its unit price and keeps the total in step with the chosen count. `offer`
 * fills the panel for one item, and `writeTotal` runs after each change of the count or the price.
 * The panel buys nothing itself: a tap on the buy button emits `bought` with the count, and the
 * owner sends the purchase.
 */
#include "ui/widgets/BuyPanel.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/display/Q8Filter.h"
#include "engine/network/TcpSock.h"
#include "game/shops/purchases.h"

namespace {
constexpr QuantityChooser::Ids buyPanelChooser{.minus = 76, .plus = 77, .box = 83, .track = 80, .knob = 81};
}

BuyPanel::BuyPanel(Q8Dialog& dialog, items::ContainerType ofCell)
    : cell(dialog.get<Q8Panel>(71), ofCell), itemName(dialog.get<Q8Label>(72)), total(dialog.get<Q8Label>(85)),
      purchasesLeft(dialog.get<Q8Label>(97)), currency(dialog.get<Q8Panel>(84)), totalFrame(dialog.get<Q8Panel>(86)),
      buy(dialog.get<Q8Button>(82)), quantity(dialog, buyPanelChooser, MAX_COUNT) {
    Q8Panel& knobHolder = dialog.get<Q8Panel>(79);
    knobHolder.addChild(dialog.get<Q8Button>(buyPanelChooser.knob));
    itemName.setNativeFilter(Q8Filter::nameNativeFilter);
    total.setNativeFilter(Q8Filter::nameNativeFilter);
    total.growRight();
    purchasesLeft.hide();

    total.listen(quantity.changed, [this] { writeTotal(); });
    dialog.get<Q8Button>(70).onTap([this] { finished(); });
    // `bought` comes first, so that the owner's handler runs before `finished` lets it hide the
    // panel.
    buy.onTap([this] {
        bought(quantity.count());
        if (TcpSock::getme().isOpen()) finished(); // without a connection, the purchase was refused
    });
    // Until the first offer there is no price, so the buy button starts disabled.
    setUnitPrice({});
}

void BuyPanel::offer(const Offer& offer, int count) {
    const stItemBase& row = mydb_gamecfg::getme().item(offer.itemId);
    cell.setItemIdandCount(offer.itemId, offer.shownCount);
    itemName.setText(row.showname, Colour{row.namecolor});
    currency.setBgImage(std::string{shops::picturesOf(offer.currency).mall}, "1");
    purchasesLeft.setVisible(offer.purchasesLeft.has_value());
    // A negative remainder is shown as 0.
    if (offer.purchasesLeft) purchasesLeft.formatText(std::max(*offer.purchasesLeft, 0));
    quantity.setCount(count);
    // This also rewrites the total, so it is right even if the new offer has the same count as the
    // last one.
    setUnitPrice(offer.unitPrice);
}

void BuyPanel::setUnitPrice(std::optional<i64> price) {
    unitPrice = price;
    buy.setEnabled(price.has_value());
    writeTotal();
}

void BuyPanel::writeTotal() {
    total.setText(unitPrice ? toText(*unitPrice * quantity.count()) : "暂未出售");
    totalFrame.setWidth(total.x() + total.width());
    // The frame's width follows the text, so it has to be centred again each time.
    totalFrame.centre();
}
