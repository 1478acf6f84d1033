#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "ui/widgets/itembox.h"

// The cells that the pages of the rune dialog share.
namespace equipment {

// A copy of the layout's rune frame, with an item cell in it.
struct RuneCell : Row {
    using Row::Row;
    static constexpr int pattern = 93;
    itembox box{*this, items::TYPE_RUNE_RUNEBAG, true};
};

// Eight wedges in a panel, one for each wear position.
class RuneWheel {
public:
    RuneWheel(Q8Panel& holder, items::ContainerType);
    itembox& operator[](int slot) { return cells[std::size_t(slot)]; } // from 0

private:
    std::deque<itembox> cells;
};

// The list of the worn runes and the rune bag. `fill` updates them from the item store.
class RuneLists {
public:
    explicit RuneLists(Q8Dialog&);

    void fill();
    // Each page calls one of these two functions to place the bag. With `choose`, a tap on a rune calls it and opens no tip.
    void showBesideSlots(std::function<void(const items::stItem&)> choose = {});
    void showBagAlone();
    void hide() { area.hide(); }

private:
    RuneCell& addCell(Rows<RuneCell>&);
    void setChooser(std::function<void(const items::stItem&)>);

    Q8Dialog& dialog;
    Q8Panel& area = dialog.get<Q8Panel>(187);
    Q8Panel slotPanel, bagPanel;
    Rows<RuneCell> slots, bag;
    std::function<void(const items::stItem&)> chooser;
};

// The picture of rune essence, to the left of a label that shows an amount of it.
class EssenceIcon {
public:
    explicit EssenceIcon(Q8Label& amount);

private:
    itembox icon{items::TYPE_NO_TIP, true};
};

}
