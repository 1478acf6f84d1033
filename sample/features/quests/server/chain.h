#pragma once

#include "game/items/Reward.h"
#include "game/quests/kinds.h"
#include "game/quests/records.h"
#include "server/Visitor.h"

namespace quests::server {

struct SampleQuest {
    struct Goal {
        int count = 0; // 0: it is enough to visit `endNpc`
        int monster = 0;
        int drop = 0;   // if not 0, this item is counted in place of the kills
        MapPlace place; // where a tap on the quest leads; only kills on that map count
    };

    int id;
    Type type;
    std::string_view name;
    int endNpc;
    Goal goal;
    std::string_view task, thanks; // what the NPC says before the goal is reached, and after
    items::Rewards rewards;
};

// The player's quest of one type.
struct Progress {
    const SampleQuest* quest = nullptr; // null: he has none now
    int count = 0;
    int status = QUESTNEW;
    int stars = 0; // of a loop quest
};

struct Journal {
    Progress main, loop, elite;
    int offeredStars = 3;
    bool hasBegun = false; // whether he has got his first main quest
    bool isWelcomed = false;
    bool hasVisited = false; // whether he has visited an NPC since he came to this map
    Milliseconds ledAt{};    // when the player was last led to the first quest

    std::array<Progress*, 3> all() { return {&main, &loop, &elite}; }
};

const SampleQuest& questOf(Type); // the first of that type
stQuestInfo recordOf(const Visitor&, const Progress&);
void tell(Visitor&, Progress&); // updates `status`, and sends it and `count`
void giveRewards(Visitor&, const SampleQuest&, int times = 1);

bool accept(Visitor&, Progress& slot, Progress quest); // false: the player has one already
int end(Visitor&, Progress& slot);                     // returns the quest's stars, at least 1

// In answer files, `visit NPC WORDS` lets the NPC talk about his quest, or say WORDS if he has none for the player.
void installChain(Realm&);

// For answer files:
//   loopquest offer, reroll or accept
//   loopquest fill: the next `end` gives the rewards for all stars
//   loopquest end TIMES: ends the quest and gives TIMES times the rewards
//   loopquest completed: ends the answer unless the quest is completed
//   elitequest accept
//   elitequest end TIMES PRICE
void installLoopQuest(Realm&);

}
