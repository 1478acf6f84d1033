#pragma once

#include <algorithm>
#include <initializer_list>

namespace quests {

enum Status : int {
    QUESTCANADD = -3,  // for a loop or elite quest, the same as QUESTDOING
    QUESTNOAWORD = -1, // a prestige quest that is not taken yet
    QUESTNEW = 0,
    QUESTDOING = 1,
    QUESTCOMPLETED = 2, // its goal is reached
    QUESTFINISH = 3,    // it is handed in
    QUESTFAIL = 4,
    QUESTMALLCOMPLETED = 5,
    QUESTGIVEUP = 6
};

// The type of a quest, and of its row in the tracker.
enum Type : int {
    MAINQUEST_ID = 0,
    BRANCHTASK_ID = 1,
    RANDOMSTARQUEST_ID = 5, // the loop quest
    WEIWANGTASK_ID = 9,     // prestige
    CHUMO_ID = 10,          // a row only: demon slaying
    JINGYING_ID = 11,       // elite
    MOBAICHENGZHU = 105     // a row only: the worship of the city's lord
};

constexpr int branchQuestNpc = 201;     // all branch quests are handed in to this NPC
constexpr int walkedBranchQuest = 1001; // the only branch quest whose link runs on a tap

inline bool isOneOf(int id, std::initializer_list<int> ids) { return std::ranges::find(ids, id) != ids.end(); }

// Main quests with special rules. A circle quest is fulfilled by doing loop quests.
inline bool isCircleTask(int id) { return isOneOf(id, {753, 760, 768, 779, 786, 789, 793, 799}); }
inline bool isUplevelTask(int id) { return isOneOf(id, {760, 779, 789, 793, 796, 799, 814}); } // asks for a level
inline bool isCollectEquipTask(int id) { return isOneOf(id, {783, 790, 794, 797, 800, 813}); }

}
