#pragma once

#include "game/items/ItemStore.h"
#include "ui/widgets/itembox.h"

#include <deque>

namespace items {

// A grid of cells that shows one page of a container.
class CellGrid {
public:
    struct Shape {
        int count, columns;
        Point pitch, at;
    };
    CellGrid(Q8Component& holder, ContainerType type, Shape shape) {
        for (int i = 0; i < shape.count; ++i) {
            itembox& cell = cells.emplace_back(holder, type);
            const int column = i % shape.columns, row = i / shape.columns;
            cell.setPosition(shape.at + Point{shape.pitch.x * float(column), shape.pitch.y * float(row)});
            cell.checkStrongState();
        }
    }

    void show(const ItemContainer& container, int page = 0) {
        for (int slot = page * int(cells.size()); itembox & cell : cells) cell.setitem(container.at(slot++));
    }

private:
    std::deque<itembox> cells;
};

}
