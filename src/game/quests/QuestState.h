#pragma once

#include "game/quests/kinds.h"
#include "game/quests/records.h"

#include <optional>

namespace quests {

// The quest of one type that the server has spoken of last. Id, status and link outlast its hand-in.
struct Tracked {
    int id = 0;
    int status = QUESTNEW;
    std::string link;                 // mark-up whose links lead on
    std::optional<stQuestInfo> quest; // what its row shows; a loop, elite or prestige quest stays for a while after its hand-in
    bool countedSince = false;        // the day's count of its type is newer than `quest`
    bool leadsOnce = false; // a main quest that was handed in as the line broke: the next one may wait there, or there is none

    // Of a loop or elite quest. The server may tell any of the lower states until its goal is reached.
    bool isUnderWay() const { return quest && status < QUESTCOMPLETED; }
};

struct QuestState {
    Tracked main, branch, loop, elite, prestige;
    std::string mainLinkBefore; // of the main quest's last goal, or of the quest before
    bool loopCountIsKnown = false;

    bool wwTaskfinal() const { return !prestige.quest || prestige.status == QUESTFINISH; } // no prestige quest is under way
};

}
