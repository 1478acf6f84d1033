#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/creatures/records.h"

// The common parts of the player's and the hero's attribute pages.

struct CombatRows {
    int attackIcon, attack, defence, magicDefence; // ids
};
void showCombatRows(Q8Dialog&, CombatRows, const stARpgAbility&, int job);

std::string fractionText(i64 now, i64 most);                // "37/100"
std::string percentText(int points, double pointsAPercent); // "0.50%"
constexpr double critPointsAPercent = 160;
