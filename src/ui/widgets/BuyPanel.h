#pragma once

#include "game/shops/records.h"
#include "ui/widgets/QuantityChooser.h"
#include "ui/widgets/itembox.h"

// Offers one item of the mall, with a count and the total price. It uses the controls 70 to 86 and 97 of its dialog. The dialog
// shows and hides the panel, and buys the item.
//
//     BuyPanel panel{*this};
//     listen(panel.bought, [this](int count) { shops::buyItemFromMall(itemId, count); });
//     listen(panel.finished, [this] { hide(); });
//     panel.offer({.itemId = 619, .unitPrice = 10, .currency = CostType::ingots});
class BuyPanel {
public:
    static constexpr int MAX_COUNT = 100;
    explicit BuyPanel(Q8Dialog&, items::ContainerType ofCell = items::TYPE_SHOW);

    struct Offer {
        int itemId = 0;
        int shownCount = 1;           // in the cell
        std::optional<i64> unitPrice; // without a price it can't be bought
        CostType currency = CostType::ingots;
        std::optional<int> purchasesLeft{}; // for a time-limited item; only shown, not enforced
    };
    void offer(const Offer&, int count = 1);
    void setUnitPrice(std::optional<i64>);
    int count() const { return quantity.count(); }

    Signal<int /*count*/> bought;
    Signal<> finished; // the player has closed the panel, or his purchase was sent

private:
    void writeTotal();

    itembox cell;
    Q8Label &itemName, &total, &purchasesLeft;
    Q8Panel &currency, &totalFrame;
    Q8Button& buy;
    QuantityChooser quantity;
    std::optional<i64> unitPrice;
};
