#pragma once

#include "engine/component/Q8Label.h"
#include "game/quests/records.h"

namespace quests {

// What both dialogs of the loop quest say of a circle (one round of it): the NPC's name with the description, and two rewards.
class LoopQuestTexts {
public:
    LoopQuestTexts(Q8Label& story, Q8Label& firstReward, Q8Label& secondReward);
    void show(const stQuestInfo&); // a reward that the quest lacks leaves its label as it is

private:
    Q8Label& story;
    const std::array<Q8Label*, 2> rewards;
};

}
