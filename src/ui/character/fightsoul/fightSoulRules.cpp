/*
 * Turns fight soul levels into grades, upgrade refusals and stat bonuses. A refusal check goes
 * from the total level to its grade, and from the grade to a level cap in the "fightSoulMsg"
 * texts. The bonus is summed anew from the player's data and worn items at each call, so a result
 * held by a caller does not follow later changes.
 */
#include "ui/character/fightsoul/fightSoulRules.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "game/items/effects.h"
#include "game/items/soulChains.h"

#include <cmath>

namespace character::fightsoul {

using namespace items;

// Totals up to 60 have grade 0. From there each 80 levels start a new grade: 61 to 139 give 1, 140
// gives (140 - 60) / 80 + 1 = 2, and 460 or more stays at 6.
int gradeOf(int total) {
    constexpr int lastWithoutGrade = 60, levelsInGrade = 80, highestGrade = 6;
    if (total <= lastWithoutGrade) return 0;
    return std::min((total - lastWithoutGrade) / levelsInGrade + 1, highestGrade);
}

int levelCap(int grade) { return textNumber("fightSoulMsg", 40 + grade); }

int openingTotal(int position) { return textNumber("fightSoulMsg", 30 + position); }

// The cap is tested before the soul, so a position that is at its cap and also lacks soul reports
// the cap. A locked position counts as level 0, because 999 would otherwise look like a level
// above the cap.
Refusal refusalOfUpgrade(int total, int positionLevel, i64 soul, i64 soulNeeded) {
    if (!isAdvanced(total)) return Refusal::none;
    const int level = positionLevel == lockedLevel ? 0 : positionLevel;
    if (level >= levelCap(gradeOf(total))) return Refusal::atLevelCap;
    return soul < soulNeeded ? Refusal::lacksSoul : Refusal::none;
}

// The warrior's weights count for every job's attack. Each addition drops the fraction.
i64 Bonus::fightPower() const {
    const std::pair<i64, PropertyIndex> terms[] = {
        {attack.least, PROP_INDEX_MINDC}, {attack.most, PROP_INDEX_MAXDC},         {defence.least, PROP_INDEX_MINAC},
        {defence.most, PROP_INDEX_MAXAC}, {magicDefence.least, PROP_INDEX_MINMAC}, {magicDefence.most, PROP_INDEX_MAXMAC}};
    // Terms of 1.5 and 1.5 give 1, then 2, not 3, so summing first and rounding once would change
    // the figure.
    i64 power = 0;
    for (const auto& [value, weight] : terms) power = i64(double(power) + double(value) * getFightFactorByIdx(weight));
    return power;
}

Bonus playersBonus() {
    const hud::GameData& data = hud::GameData::getme();
    Bonus sum;
    if (const int total = data.fightSoulLvl; total > 0) {
        const stFightSoul& row = mydb_gamecfg::getme().fightSoul(jobOrOwn(0), total);
        sum = {{row.aminattk, row.amaxattk}, {row.amindef, row.amaxdef}, {row.aminmdef, row.amaxmdef}};
    }
    for (int position = 0; position < MAX_BASE_EQUIP_COUNT; ++position) {
        const stItem* worn = ItemStore::getme().getEquipByWearPos(position);
        const stItemEffect* effect = worn ? effectFor(worn->row()) : nullptr;
        if (!effect) continue;
        const double percent = getFightSoulFactor(data.getFightSoulLvl(position));
        // Rounds half up for each item and property before summing: 25 at 10 percent is 2.5 and
        // adds 3.
        const auto shareOf = [&](int property) { return i64(std::floor(getValue(*effect, property) * percent / 100 + 0.5)); };
        const auto add = [&](Bonus::Range& range, PropRange properties) {
            range.least += shareOf(properties.floor);
            range.most += shareOf(properties.ceil);
        };
        add(sum.attack, attackRange());
        add(sum.defence, rangeOf(PROP_INDEX_MINAC));
        add(sum.magicDefence, rangeOf(PROP_INDEX_MINMAC));
    }
    return sum;
}

}
