#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "ui/widgets/itembox.h"

namespace guild {

// One of the two grids of items on the storehouse page.
class ItemSheet {
public:
    ItemSheet(Q8TouchSheet& sheet, items::ContainerType type, std::size_t leastPositions)
        : sheet(sheet), type(type), leastPositions(leastPositions) {}

    void show(std::span<const items::stItem>);
    void scrollToTop() { sheet.freshLocal(); }

private:
    void addCell();

    Q8TouchSheet& sheet;
    const items::ContainerType type;
    const std::size_t leastPositions;
    std::vector<std::unique_ptr<itembox>> cells;
};

}
