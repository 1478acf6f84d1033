#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/shops/purchases.h"
#include "ui/widgets/itembox.h"

// One offer of a quick-buy drawer: an item's cell, name and price, and the button that buys it with the request "goumai_sys,".
// The button sends nothing until an offer shows. The panel that slides is a `Drawer`.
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

    // All return false, with nothing changed, for an item that the item table lacks; the first two also for one that the mall lacks.
    bool showFromMall(int itemId, std::optional<int> count = {});  // without a count, the cell shows the catalogue's
    bool showForIngots(int itemId, std::optional<int> count = {}); // if the server takes ingots here, whatever the mall takes
    bool show(int itemId, i64 price, int count = 1);

private:
    Q8Dialog& dialog;
    const Controls ids;
    itembox cell;
    shops::QuickPurchase purchase;
};
