/*
 * Sends the enter request when button 42 is tapped and fills the reward cells, with a choice of
 * how spare cells look.
 */
#include "ui/instances/RewardEntry.h"

#include "game/script/orders.h"

namespace instances {

RewardEntry::RewardEntry(const std::string& layoutName, std::string enterRequest, Sound sound, bool framed)
    : SlidingEntry(layoutName, {.closeButton = 43, .silent = sound == silent}), cells(panels, framed) {
    get<Q8Button>(42).onTap([name = std::move(enterRequest)] { order(name); });
}

void RewardEntry::showRewards(items::Rewards rewards, SpareCells spare) {
    // One reward becomes three entries, two of them empty; rewards beyond the third are cut off.
    if (spare == leftEmpty) rewards.resize(panels.size());
    cells.show(rewards);
    if (spare != hiddenWithPanel) return;
    for (std::size_t i = 0; i < panels.size(); ++i) panels[i]->setVisible(i < rewards.size());
}

void RewardEntry::slideInAnew() {
    hide();
    show();
}

}
