/*
 * Shows the prizes won in a fixed grid of cells and sends the orders to take or recycle them. The
 * selection consists of positions, so it holds only while those positions keep their prizes; the
 * handler of warehouseChanged checks this against the list it saw last. Recycling uses base ids
 * instead, gathered in `spare` whenever the grid is shown.
 */
#include "ui/shops/treasure/TreasureWarehouse.h"

#include "game/items/recycling/ExperienceHold.h"
#include "game/script/orders.h"

namespace shops {

namespace {

constexpr std::size_t warehouseCells = 140;
constexpr int warehouseColumns = 10;

std::string joinedByPlus(const std::vector<int>& numbers) {
    std::string joined;
    for (const int number : numbers) joined += (joined.empty() ? "" : "+") + toText(number);
    return joined;
}

}

TreasureWarehouse::Cell::Cell(const Q8Component& pattern) : Row(pattern) {
    // The pattern is an empty panel, so the row has to take its size from the box.
    setSize(box.width(), box.height());
    selectionFrame.surround(box);
    box.checkStrongState();
}

TreasureWarehouse::TreasureWarehouse(Q8Dialog& dialog)
    : Page(dialog), cells(list, noPattern, {.eachFrame = warehouseColumns}, {.columns = warehouseColumns, .pitch = {98, 98}}) {
    get<Q8Button>(77).onTap([this] { taking.order("cangbaoge_lingqu", 1, joinedByPlus(cur_selectlst), answerTo("5")); });
    get<Q8Button>(78).onTap([this] { taking.order("cangbaoge_lingqu", 0, 0, answerTo("5")); });
    get<Q8Button>(142).onTap([this] { taking.order("cangbaogeusejinyan"); });
    get<Q8Button>(143).onTap([this] { recycle(spare.plain); });
    get<Q8Button>(144).onTap([this] { recycle(spare.reborn); });

    listen(treasureData::getme().warehouseChanged, [this] {
        const items::Rewards& now = treasureData::getme().getLst();
        // The selection survives if prizes were merely added at the end: A, B becoming A, B, C
        // keeps it, whereas A, C clears it.
        if (std::ranges::mismatch(listed, now).in1 != listed.end()) cur_selectlst.clear(); // the positions have other prizes now
        listed = now;
        if (isShown()) showmytreasure();
    });
}

void TreasureWarehouse::showmytreasure() {
    items::Rewards entries = treasureData::getme().getLst();
    // Prizes beyond the last cell are cut off before `spare` is made, so they aren't offered for
    // recycling either.
    entries.resize(std::min(entries.size(), warehouseCells));
    spare = RecycleSets::of(entries);
    cells.show(warehouseCells, [this, entries](Cell& cell, std::size_t index) {
        fill(cell, index < entries.size() ? &entries[index] : nullptr, int(index) + 1);
    });
}

void TreasureWarehouse::fill(Cell& cell, const items::Reward* entry, int position) {
    cell.selectionFrame.setVisible(isSelected(position));
    if (!entry) return cell.box.ClearImage();
    cell.box.setReward(*entry);
    cell.box.setOnTap([this, &cell, position] {
        OnSelect(position);
        cell.selectionFrame.show();
    });
}

void TreasureWarehouse::OnSelect(int position) {
    // A second tap doesn't deselect; the selection is emptied only when the listed prizes change.
    if (!isSelected(position)) cur_selectlst.push_back(position);
}

void TreasureWarehouse::recycle(const std::vector<int>& baseIds) {
    if (baseIds.empty() || !taking.order("caobaogehuishousys", joinedByPlus(baseIds))) return;
    items::ExperienceHold::getme().begin();
    // A further tap now finds nothing to recycle until the grid is shown again. This must come
    // last, because `baseIds` refers to a part of `spare`.
    spare = {};
}

}
