/*
 * Holds the parts of the bag dialog: the grid for one bag page, the side tabs with their four
 * pages, and the shared BagState. Members are built in the order of their declaration, and later
 * ones use earlier ones: `sideTab` reads `side`, and `pages` takes `side` and the four pages.
 */
#pragma once

#include "engine/component/Redraw.h"
#include "game/items/BagState.h"
#include "ui/items/bag/RecyclePage.h"
#include "ui/items/bag/ShopPage.h"
#include "ui/items/bag/StallPage.h"
#include "ui/items/bag/WarehousePage.h"

namespace items {

// The bag, the player's money, and beside them one of the pages "shop", "warehouse", "recycle" and "stall".
class bag final : public Q8Dialog, public One<bag> {
public:
    bag();

private:
    // The values are tab indices, so their order must match the list in `pages`.
    enum SideTab { shopTab, warehouseTab, recycleTab, stallTab };

    void onShow() override;
    void landOnHint() override;
    void refreshBag();
    bool mayTurnTo(int tab) const;
    void followSideTab(int tab);
    void showSideTitle(int tab);
    void showStallHint();
    void openPrivileges();
    void tellArranged();
    void showServerNotice();

    BagState& state = BagState::getme();
    CellGrid cells{get<Q8Panel>(98), TYPE_BAG, {.count = 30, .columns = 6, .pitch = {102, 90}}};
    Redraw redraw{*this, [this] { refreshBag(); }};

    Q8Tab& side = get<Q8Tab>(51);
    int sideTab = side.selectindex();
    ShopPage shop{*this};
    WarehousePage warehouse{*this};
    RecyclePage recycle{*this};
    StallPage stall{*this};
    Pages pages{side, {{52, shop}, {54, warehouse}, {56, recycle}, {58, stall}}};
};

}
