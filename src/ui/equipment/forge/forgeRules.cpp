#include "ui/equipment/forge/forgeRules.h"

#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/items/soulChains.h"

namespace equipment {

using namespace items;

std::vector<ForgeTab> hintedForgeTabs(const hints::Hints& hints, bool hasHolyPair) {
    using Entry = hints::Hints::Entry;
    const auto has = [&](std::string_view about, Entry::Style style) {
        return std::ranges::any_of(hints.entries,
                                   [&](const Entry& one) { return one.t2 == about && one.st == style && one.co > 0; });
    };
    std::vector<ForgeTab> tabs;
    if (has("qh", Entry::counted)) tabs.push_back(strengthenTab);
    if (has("hs", Entry::counted) || has("hs", Entry::available)) tabs.push_back(soulStoneTab);
    if (hasHolyPair) tabs.push_back(holyTab);
    if (has("qh", Entry::available)) tabs.push_back(strengthenTab);
    return tabs;
}

std::string StrenGrade::text() const { return '+' + toText(marks) + (hearts ? "S" : ""); }

int strenFightPower(const hud::EquipLevels& levels, int job) {
    int sum = 0;
    for (int position = 0; position < MAX_BASE_EQUIP_COUNT; ++position)
        if (const stItemEffect* bonus = strenBonus(job, position, levels.getStrenLvl(position)))
            sum += getFightPower(*bonus, job);
    return sum;
}

int soulStoneProperty(int job, int step) {
    const std::array<int, MAX_SOUL_STONE_POS> byStep{PROP_INDEX_HP,          PROP_INDEX_MINAC, PROP_INDEX_MINMAC,
                                                     attackRange(job).floor, PROP_INDEX_CRIT,  PROP_INDEX_ATKCRIT};
    return byStep.at(std::size_t(step - 1));
}

int soulStoneFightPower(const hud::EquipLevels& levels, int job) {
    int sum = 0;
    for (int position = 0; position < MAX_BASE_EQUIP_COUNT; ++position)
        for (int step = 1; step <= MAX_SOUL_STONE_POS; ++step)
            if (const stItemEffect* bonus = soulStoneBonus(job, step, levels.getSoulStoneSubPosLvl(position, step)))
                sum += getFightPower(*bonus, job);
    return sum;
}

int openStoneCount(const hud::EquipLevels& levels, int position) {
    int count = 3;
    const auto allReach = [&](int level) {
        for (int step = 1; step <= count; ++step)
            if (levels.getSoulStoneSubPosLvl(position, step) < level) return false;
        return true;
    };
    while (count < MAX_SOUL_STONE_POS && allReach(count)) ++count;
    return count;
}

std::vector<int> readUpgradeOrder() {
    constexpr int upgradeOrder = 10;
    const Json listed = textJson("soulStoneMsg", upgradeOrder);
    std::vector<int> order;
    if (listed.isNull()) return order;
    for (const Json& step : listed.sequence()) order.push_back(step.number());
    return order;
}

int stepToRaise(std::span<const int> order, const hud::EquipLevels& levels, int position) {
    constexpr int turns = MAX_SOUL_STONE_POS * MAX_SOUL_LEVEL;
    const auto stepOf = [order](int turn) {
        return turn < std::ssize(order) ? std::clamp(order[std::size_t(turn)], 1, MAX_SOUL_STONE_POS) : 1;
    };
    const int first = std::min(levels.getSoulStonePosLvl(position), turns - 1);
    for (int turn = first; turn < first + turns; ++turn)
        if (const int step = stepOf(turn % turns); levels.getSoulStoneSubPosLvl(position, step) < MAX_SOUL_LEVEL) return step;
    return stepOf(first);
}

const stItem* wornLegend(int position) { return ItemStore::getme().getEquipByWearPos(EQUIP_GOD_HEAD + position); }

bool isActivated(const stItem* legend) {
    constexpr int activatedBit = 8;
    return legend && (legend->btBinding & activatedBit) != 0;
}

int foldedPosition(int position) { return isLeftOfPair(position - 1) ? position - 1 : position; }

int firstLegendId(int position) { return textNumber("chensEquip", position); }

}
