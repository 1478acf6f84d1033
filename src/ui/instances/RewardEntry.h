#pragma once

#include "ui/widgets/RewardRow.h"
#include "ui/widgets/SlidingEntry.h"

namespace instances {

// The dialog at the entrance of an activity, with three reward cells and one button. The button sends a request and leaves the dialog open.
class RewardEntry : public SlidingEntry {
protected:
    enum Sound { sounds, silent };
    RewardEntry(const std::string& layoutName, std::string enterRequest, Sound, bool framed = true);

    enum SpareCells { hidden, hiddenWithPanel, leftEmpty };
    void showRewards(items::Rewards, SpareCells);
    void slideInAnew(); // from beyond the screen's edge, even if the dialog is open already

private:
    const std::vector<Q8Component*> panels{&get<Q8Panel>(49), &get<Q8Panel>(50), &get<Q8Panel>(51)};
    RewardRow cells;
};

}
