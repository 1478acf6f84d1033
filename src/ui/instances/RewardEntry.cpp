#include "ui/instances/RewardEntry.h"

#include "game/script/orders.h"

namespace instances {

RewardEntry::RewardEntry(const std::string& layoutName, std::string enterRequest, Sound sound)
    : SlidingEntry(layoutName, {.closeButton = 43, .silent = sound == silent}) {
    get<Q8Button>(42).onTap([name = std::move(enterRequest)] { order(name); });
}

void RewardEntry::showRewards(items::Rewards rewards, SpareCells spare) {
    constexpr std::size_t cellCount = 3;
    if (spare == leftEmpty) rewards.resize(cellCount);
    cells.show(rewards);
}

void RewardEntry::slideInAnew() {
    hide();
    show();
}

}
