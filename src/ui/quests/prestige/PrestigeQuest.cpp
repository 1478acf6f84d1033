#include "ui/quests/prestige/PrestigeQuest.h"

#include "game/items/TaskItem.h"
#include "game/items/effects.h"
#include "game/quests/kinds.h"

namespace quests {

namespace {

PrestigeQuest readPrestigeQuest(const Json& entry) {
    PrestigeQuest quest{.questId = entry.number("questid"),
                        .questStatus = entry.number("status"),
                        .value = entry.number64("score"),
                        .needrmb = entry.number64("needrmb", 0),
                        .questName = entry.text("questdbname")};
    for (const items::TaskItem& reward : items::parseTaskItem(entry.text("szquestrewards", "")))
        quest.rewards += reward.co + std::string{items::getItemName(reward.id)};
    return quest;
}

}

std::string PrestigeQuest::largePicture() const {
    constexpr int borrower = 18003, lender = 18005;
    return "m" + std::to_string(questId == borrower ? lender : questId);
}

PrestigeList PrestigeList::read(const Json& questtab) {
    PrestigeList list;
    const bool beginsWithKeyOne = !questtab.sequence().empty();
    if (beginsWithKeyOne) list.chosen = 0;
    for (const Json& entry : questtab.numbered()) {
        list.quests.push_back(readPrestigeQuest(entry));
        if (isOneOf(list.quests.back().questStatus, {QUESTDOING, QUESTCOMPLETED})) list.chosen = list.quests.size() - 1;
    }
    return list;
}

}
