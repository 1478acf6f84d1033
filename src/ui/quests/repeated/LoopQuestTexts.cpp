#include "ui/quests/repeated/LoopQuestTexts.h"

#include "game/items/TaskItem.h"
#include "game/quests/Quests.h"

namespace quests {

LoopQuestTexts::LoopQuestTexts(Q8Label& story, Q8Label& firstReward, Q8Label& secondReward)
    : story(story), rewards{&firstReward, &secondReward} {
    story.setWordWrap(true);
    story.setLeading(6);
}

void LoopQuestTexts::show(const stQuestInfo& quest) {
    const std::string& npcName = Quests::getme().cur_HuanTaskInfo.npcName;
    story.setText((npcName.empty() ? "" : npcName + "<br>") + quest.dis);

    const std::vector<items::TaskItem> listed = items::parseTaskItem(quest.jiangli);
    for (std::size_t i = 0; i < std::min(listed.size(), rewards.size()); ++i) rewards[i]->setText(listed[i].co);
}

}
