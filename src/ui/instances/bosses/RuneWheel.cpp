#include "ui/instances/bosses/RuneWheel.h"

#include "ui/widgets/runeWedge.h"

namespace instances {

RuneWheel::RuneWheel(Q8Dialog& dialog, const std::array<int, pieces>& panels) {
    for (std::size_t i = 0; i < pieces; ++i) {
        Q8Panel& panel = dialog.get<Q8Panel>(panels[i]);
        clipToRuneWedge(panel, items::EQUIP_RUNE_UP + int(i));
        itembox& cell = *cells.emplace_back(std::make_unique<itembox>(panel, items::TYPE_EQUIP, true));
        cell.setPosition(1, 1);
        cell.setSize(panel.width(), panel.height());
    }
}

void RuneWheel::show(std::span<const int> runeIds) {
    for (std::size_t i = 0; i < pieces; ++i) {
        if (i < runeIds.size()) cells[i]->setItemIdandCount(runeIds[i]);
        else cells[i]->ClearImage();
    }
}

}
