#pragma once

#include "game/equipment/forgeBonuses.h"
#include "game/hints/IconTip.h"
#include "game/hud/EquipLevels.h"
#include "game/items/stItem.h"

namespace equipment {

enum ForgeTab { strengthenTab = 2, soulStoneTab = 6, legendTab = 8, holyTab = 10 }; // the buttons' ids

// The tabs that the hints lead to, the most urgent first.
std::vector<ForgeTab> hintedForgeTabs(const hints::Hints&, bool hasHolyPair);

// A strengthening level as it is shown: up to 15 stars, and from level 16 on up to 15 hearts.
struct StrenGrade {
    static constexpr int marksInTier = 15;
    explicit StrenGrade(int level) : hearts(level > marksInTier), marks(hearts ? level - marksInTier : level) {}
    std::string text() const; // "+7" for seven stars, "+3S" for three hearts

    bool hearts;
    int marks;
};
int strenFightPower(const hud::EquipLevels&, int job);

// Each position has six soul stones. `step` is a stone's number, 1 to 6.
int soulStoneProperty(int job, int step);
int soulStoneFightPower(const hud::EquipLevels&, int job);
int openStoneCount(const hud::EquipLevels&, int position);
std::vector<int> readUpgradeOrder(); // the order in which a position's steps are upgraded
// The step that the next upgrade raises. It is a valid step even if all stones are at their top level.
int stepToRaise(std::span<const int> order, const hud::EquipLevels&, int position);

// Legend equipment. The positions are those of the usual equipment, 0 to 9.
const items::stItem* wornLegend(int position);
bool isActivated(const items::stItem* legend);
int foldedPosition(int position); // changes the position of a right bracelet or ring to the left one's
int firstLegendId(int position);

}
