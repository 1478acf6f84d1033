#pragma once

#include "game/equipment/forgeBonuses.h"
#include "game/hints/IconTip.h"
#include "game/hud/EquipLevels.h"
#include "game/items/stItem.h"

// The forge's rules that don't depend on the dialog's controls.
namespace equipment {

enum ForgeTab { strengthenTab = 2, soulStoneTab = 6, legendTab = 8, holyTab = 10 }; // the buttons' ids

// The tabs that the hints lead to, the most urgent first.
std::vector<ForgeTab> hintedForgeTabs(const hints::Hints&, bool hasHolyPair);

// A strengthening level as it is shown: up to fifteen stars, and after those up to fifteen hearts.
struct StrenGrade {
    static constexpr int marksInTier = 15;
    explicit StrenGrade(int level) : hearts(level > marksInTier), marks(hearts ? level - marksInTier : level) {}
    std::string text() const; // "+7" for seven stars, "+3S" for three hearts

    bool hearts;
    int marks;
};
int strenFightPower(const hud::EquipLevels&, int job);

// Each position has six soul stones, which are its steps 1 to 6.
int soulStoneProperty(int job, int step);
int soulStoneFightPower(const hud::EquipLevels&, int job);
int openStoneCount(const hud::EquipLevels&, int position);
std::vector<int> readUpgradeOrder(); // the step that each level-up of a position raises
// The next step in the upgrade order whose stone isn't at its top level. If all are, the step that was raised last.
int stepToRaise(std::span<const int> order, const hud::EquipLevels&, int position);

// Legend equipment, by base position.
const items::stItem* wornLegend(int position);
bool isActivated(const items::stItem* legend);
int foldedPosition(int position); // the right bracelet and ring count as the left ones
int firstLegendId(int position);

}
