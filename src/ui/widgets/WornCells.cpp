/*
 * Keeps the cells for worn items, and a map from wear positions to cells in which several
 * positions can share one cell.
 */
#include "ui/widgets/WornCells.h"

itembox& WornCells::add(Q8Component& holder, const std::vector<int>& positions, Point at) {
    itembox& cell = *cells.emplace_back(std::make_unique<itembox>(holder, type));
    cell.setPosition(at);
    cell.setEquipPos(positions.at(0));
    for (const int position : positions) byPosition[position] = &cell;
    return cell;
}

itembox* WornCells::getPartitembox(int position) const {
    const auto found = byPosition.find(position);
    return found == byPosition.end() ? nullptr : found->second;
}

void WornCells::fill(const std::vector<items::stItem>& worn) {
    std::map<const itembox*, const items::stItem*> contents;
    // An item without a cell lands under the null key, which no cell reads. If two items share a
    // cell, the later one shows.
    for (const items::stItem& item : worn) contents[getPartitembox(item.location.btIndex)] = &item;
    for (const auto& cell : cells) cell->setitem(contents[cell.get()]);
}
