#pragma once

#include "game/quests/kinds.h"
#include "game/quests/records.h"

#include <optional>

namespace quests {

// The quest of one type that the server has mentioned last. Id, status and link stay after its hand-in.
struct Tracked {
    int id = 0;
    int status = QUESTNEW;
    std::string link;                 // mark-up with links to the quest's next goal
    std::optional<stQuestInfo> quest; // what its row shows; a loop, elite or prestige quest stays for a while after its hand-in
    bool countedSince = false;        // the server has sent the day's count of such quests after `quest`
    // It was handed in while the connection broke. Its link is followed once more, since the next main quest may be offered there.
    bool leadsOnce = false;

    // Of a loop or elite quest. The server may send any of the lower states until its goal is reached.
    bool isUnderWay() const { return quest && status < QUESTCOMPLETED; }
};

struct QuestState {
    Tracked main, branch, loop, elite, prestige;
    std::string mainLinkBefore; // the link of the goal before, even if that was another quest's
    bool loopCountIsKnown = false;

    bool wwTaskfinal() const { return !prestige.quest || prestige.status == QUESTFINISH; } // no prestige quest is under way
};

}
