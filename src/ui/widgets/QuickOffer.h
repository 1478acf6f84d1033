#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/shops/purchases.h"
#include "ui/widgets/itembox.h"

// One offer in a quick-buy drawer, with a button that buys it.
//
//     QuickOffer pill{frame, {.cell = 303, .name = 304, .price = 306, .buy = 307}};
//     pill.showFromMall(210);      or, at a price that the server has sent:      pill.show(itemId, price);
class QuickOffer {
public:
    struct Controls {
        int cell, name;
        int currency = 0; // the panel for the currency's picture; 0: the layout has a fixed one
        int price, buy;
        bool plainName = false; // in the label's colour, not in the item's
    };
    QuickOffer(Q8Dialog&, Controls);

    // They return false if the item is unknown. The first two also do so if the mall doesn't sell it.
    bool showFromMall(int itemId, std::optional<int> count = {});  // without `count`, the cell shows the mall's count
    bool showForIngots(int itemId, std::optional<int> count = {}); // the button pays with ingots, even if the mall takes gold
    bool show(int itemId, i64 price, int count = 1);

private:
    Q8Dialog& dialog;
    const Controls ids;
    itembox cell;
    shops::QuickPurchase purchase;
};
