/*
 * Keeps a growing pool of item cells, fills the first ones with rewards and hides the rest for
 * later calls. Cells are made only when needed and placed anew at each call, as centring depends
 * on how many are shown.
 */
#include "ui/widgets/RewardRow.h"

RewardRow::RewardRow(std::vector<Q8Component*> panels, bool framed)
    : holders(std::move(panels)), places{.pitch = {}, .limit = holders.size(), .framed = framed} {}

void RewardRow::show(std::span<const items::Reward> rewards) {
    if (holders.empty()) return;
    shown = places.limit > 0 ? std::min(rewards.size(), places.limit) : rewards.size();
    while (cells.size() < shown) {
        // With a single panel all cells share it; with several, the limit equals their number and
        // each gets one cell.
        Q8Component& holder = *holders[std::min(cells.size(), holders.size() - 1)];
        itembox& cell = *cells.emplace_back(std::make_unique<itembox>(holder));
        cell.setScale(places.scale);
        if (places.framed) cell.setBgImage("icon", "1");
    }
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->setVisible(i < shown);
        if (i >= shown) continue;
        cells[i]->setReward(rewards[i]);
        cells[i]->setPosition(placeOf(i));
    }
}

Point RewardRow::placeOf(std::size_t index) const {
    const std::size_t columns = places.columns > 0 ? std::size_t(places.columns) : shown;
    const std::size_t line = index / columns, inLine = std::min(columns, shown - line * columns);
    const float lineWidth = places.pitch.x * float(inLine - 1) + itembox::side * places.scale;
    const float left = places.centred ? (holders.front()->width() - lineWidth) / 2 : places.at.x;
    return {left + places.pitch.x * float(index % columns), places.at.y + places.pitch.y * float(line)};
}
