#include "ui/guild/window/ItemSheet.h"

#include "engine/component/Rows.h"

namespace guild {

void ItemSheet::show(std::span<const items::stItem> held) {
    const std::size_t positions = std::max(held.size(), leastPositions);
    if (cells.size() > positions) cells.resize(positions);
    while (cells.size() < positions) addCell();
    for (std::size_t i = 0; i < positions; ++i) cells[i]->setitem(i < held.size() ? &held[i] : nullptr);
}

void ItemSheet::addCell() {
    constexpr RowPlaces grid{.at = {15, 15}, .columns = 5, .pitch = {102, 100}};
    itembox& cell = *cells.emplace_back(std::make_unique<itembox>(sheet, type, /*hideBg=*/true));
    cell.setBgImage("guild_item", "1");
    cell.setPosition(grid.of(cells.size() - 1, cell));
    cell.checkStrongState();
}

}
