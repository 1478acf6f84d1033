#pragma once

#include "engine/component/Q8Label.h"
#include "game/quests/records.h"

namespace quests {

// The texts about a circle (one round of the loop quest), which two dialogs show.
class LoopQuestTexts {
public:
    LoopQuestTexts(Q8Label& story, Q8Label& firstReward, Q8Label& secondReward);
    void show(const stQuestInfo&); // a missing reward leaves its label unchanged

private:
    Q8Label& story;
    const std::array<Q8Label*, 2> rewards;
};

}
