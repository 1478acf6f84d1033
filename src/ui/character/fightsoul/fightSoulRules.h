#pragma once

#include "engine/runtime/types.h"

// The fight soul strengthens the items worn at eight positions. Each position has a level, and `total` is the fight soul's own level.
namespace character::fightsoul {

constexpr int positionCount = 8; // numbered from 1
constexpr int lockedLevel = 999; // the level of a position that is not open

// In the advanced stage each position is upgraded separately. The stage begins one level before grade 1.
constexpr bool isAdvanced(int total) { return total >= 60; }
int gradeOf(int total);
int levelCap(int grade);        // of a position
int openingTotal(int position); // the total level from which it can be opened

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
