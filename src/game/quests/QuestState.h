#pragma once

#include "game/quests/kinds.h"
#include "game/quests/records.h"

#include <optional>

namespace quests {

// The last quest of one type. Its id, status and link are kept after its hand-in.
struct Tracked {
    int id = 0;
    int status = QUESTNEW;
    std::string link;                 // mark-up with links to the quest's next goal
    std::optional<stQuestInfo> quest; // what its row shows; null after the hand-in of a main or branch quest
    bool countedSince = false;        // the server has sent today's count (`DailyCounts`) since `quest` arrived
    // The main quest was handed in while the connection broke. Its link is followed once more: the next quest may be there.
    bool leadsOnce = false;

    // Only for a loop or elite quest.
    bool isUnderWay() const { return quest && status < QUESTCOMPLETED; }
};

struct QuestState {
    Tracked main, branch, loop, elite, prestige;
    std::string mainLinkBefore; // `main.link` before its last change
    bool loopCountIsKnown = false;

    bool isTracked(int id) const { return isOneOf(id, {main.id, branch.id, loop.id, elite.id, prestige.id}); }
    bool wwTaskfinal() const { return !prestige.quest || prestige.status == QUESTFINISH; } // no prestige quest is active
};

}
