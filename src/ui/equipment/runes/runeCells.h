#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"
#include "ui/widgets/itembox.h"

namespace equipment {

struct RuneCell : Row {
    using Row::Row;
    static constexpr int pattern = 93;
    itembox box{*this, items::TYPE_RUNE_RUNEBAG, true};
};

// Eight cells in a panel, one for each rune slot.
class RuneWheel {
public:
    RuneWheel(Q8Panel& holder, items::ContainerType);
    itembox& operator[](int slot) { return cells[std::size_t(slot)]; } // from 0

private:
    std::deque<itembox> cells;
};

// The lists of the worn runes and of the rune bag, which the dialog's pages share.
class RuneLists {
public:
    explicit RuneLists(Q8Dialog&);

    void fill();
    // A page calls one of these functions when it is shown. If `choose` is set, a tap on a rune calls it and opens no tip.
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

// The picture of rune essence, to the left of a label with the amount.
class EssenceIcon {
public:
    explicit EssenceIcon(Q8Label& amount);

private:
    itembox icon{items::TYPE_NO_TIP, true};
};

}
