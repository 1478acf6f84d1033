#pragma once

#include "engine/component/Page.h"
#include "engine/component/SelectionFrame.h"
#include "game/shops/RecycleSets.h"
#include "game/shops/treasureData.h"
#include "ui/widgets/GradualRows.h"
#include "ui/widgets/SheetList.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/itembox.h"

namespace shops {

// The treasure hunt's second page: the prizes won, which the player can take into the bag or recycle.
class TreasureWarehouse final : public Page {
public:
    explicit TreasureWarehouse(Q8Dialog&);

private:
    struct Cell : Row {
        explicit Cell(const Q8Component& pattern);
        itembox box{*this, items::TYPE_TREASURE_BAG};
        SelectionFrame selectionFrame;
    };

    void onShow() override { showmytreasure(); }
    void showmytreasure();
    void fill(Cell&, const items::Reward*, int position);
    void OnSelect(int position);
    bool isSelected(int position) const { return std::ranges::count(cur_selectlst, position) > 0; }
    void recycle(const std::vector<int>& baseIds);

    SheetList list{get<Q8TouchSheet>(80)};
    Q8Panel noPattern; // empty, because the cells are made in code
    GradualRows<Cell> cells;
    items::Rewards listed = treasureData::getme().getLst();
    std::vector<int> cur_selectlst; // positions counted from 1, in the order of the taps
    SingleOrder taking;             // one order at a time, because each changes the positions
    RecycleSets spare;              // what can be recycled
};

}
