#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/creatures/records.h"

// What the player's and the hero's pages of attributes have in common.

struct CombatRows {
    int attackIcon, attack, defence, magicDefence; // ids
};
void showCombatRows(Q8Dialog&, CombatRows, const stARpgAbility&, int job); // for an unknown job, the attack's row isn't changed

std::string fractionText(i64 now, i64 most);                // "37/100"
std::string percentText(int points, double pointsAPercent); // "0.50%"
constexpr double critPointsAPercent = 160;
