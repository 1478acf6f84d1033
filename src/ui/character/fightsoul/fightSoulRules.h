#pragma once

#include "engine/runtime/types.h"

// The fight soul strengthens the worn items. It has a total level, and eight positions with a level each. Both rings share a
// position, and so do both bracelets.
namespace character::fightsoul {

constexpr int positionCount = 8; // numbered from 1
constexpr int lockedLevel = 999; // the server's level for a position that is not open

// In the advanced stage each position is upgraded separately.
constexpr bool isAdvanced(int total) { return total >= 60; }
int gradeOf(int total);
int levelCap(int grade);        // the highest level of a position
int openingTotal(int position); // the total level from which the position can be opened

enum class Refusal { none = 0, atLevelCap = 29, lacksSoul = 30 }; // each value is its text's index in "fightSoulMsg"
Refusal refusalOfUpgrade(int total, int positionLevel, i64 soul, i64 soulNeeded);

struct Bonus {
    struct Range {
        i64 least = 0, most = 0;
    };
    Range attack, defence, magicDefence;

    i64 fightPower() const;
};
Bonus playersBonus(); // a percentage of the worn items' values, and the fixed values of the total level

}
