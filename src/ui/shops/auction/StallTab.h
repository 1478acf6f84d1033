#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Redraw.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/OwnOffers.h"
#include "ui/widgets/QuantityChooser.h"

namespace shops {

// The player's own sales: the items that he can offer, his offers, the profit and the log.
class StallTab final : public Page {
public:
    explicit StallTab(Q8Dialog& frame);
    void refresh();

private:
    void refreshBagItems();
    void followStaged(); // updates or hides the sale panel when the bag has changed
    void showOnStallPanel(const items::stItem&);
    void putOnSale();
    void listSaleLog();

    Q8Panel bagGrid;
    std::array<itembox, 80> bagCells;
    Redraw redrawBag{*this, [this] { refreshBagItems(); }};

    InnerPanel salePanel{*this, 57, {58}};
    itembox staged{get<Q8Panel>(59)};
    QuantityChooser quantity{frame, {.minus = 62, .plus = 67, .box = 66, .track = 143, .knob = 144}, 1};
    Q8Edit& price = get<Q8Edit>(70);

    OwnOffers offers{frame, {.list = 14, .row = 15, .cell = 16, .name = 19, .price = 18, .takeBack = 52, .profit = 13}};
    Rows<> logLines{get<Q8ListBox>(131), get<Q8Panel>(133)};
};

}
