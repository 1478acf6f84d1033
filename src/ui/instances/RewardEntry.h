#pragma once

#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SlidingEntry.h"

namespace instances {

// The base of several dialogs from which the player enters an activity. It has three reward cells.
class RewardEntry : public SlidingEntry {
protected:
    enum Sound { sounds, silent };
    RewardEntry(const std::string& layoutName, std::string enterRequest, Sound, bool framed = true);

    enum SpareCells { hidden, hiddenWithPanel, leftEmpty };
    void showRewards(items::Rewards, SpareCells);
    void slideInAnew(); // slides the dialog in, even if it is already open

private:
    const std::vector<Q8Component*> panels{&get<Q8Panel>(49), &get<Q8Panel>(50), &get<Q8Panel>(51)};
    RewardRow cells;
};

}
