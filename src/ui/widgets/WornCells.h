#pragma once

#include "ui/widgets/itembox.h"

#include <map>

// Cells for worn items, found by wear position. An empty cell shows a picture of its position.
//
//     WornCells cells{items::TYPE_EQUIP};
//     cells.add(get<Q8Panel>(195), {items::EQUIP_WEAPONS}, {5, 29});   // at a place in a panel
//     cells.add(get<Q8Panel>(60), {3, 31, 41, 51});                    // in a placeholder, for the player and each hero
//     cells.fill(wornItems);
class WornCells {
public:
    explicit WornCells(items::ContainerType type) : type(type) {}

    // The cell shows the item worn at any of `positions`. While it is empty, it shows a picture of the first.
    itembox& add(Q8Component& holder, const std::vector<int>& positions, Point at = {});
    itembox* getPartitembox(int position) const; // null for a position without a cell

    // Shows each item in the cell of its position, and empties the other cells.
    void fill(const std::vector<items::stItem>& worn);

private:
    const items::ContainerType type;
    std::vector<std::unique_ptr<itembox>> cells;
    std::map<int, itembox*> byPosition;
};
