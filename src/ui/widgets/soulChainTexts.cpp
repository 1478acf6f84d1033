/*
 * Builds the title and mark-up body that describe one of four equipment-wide bonuses.
 * describeSoulChain() gathers the wearer's job, name and levels in a ChainWearer and passes it to
 * the function for the chain. Three of the chains consist of steps looked up by job, and their
 * bodies show one step or two neighbouring ones; the legend chain has a single block and reads the
 * player's own data. A block is a header with the count so far, the position names in met or unmet
 * ink (left out for soul stones), and the bonus lines.
 */
#include "ui/widgets/soulChainTexts.h"

#include "game/hud/GameData.h"
#include "game/items/ItemStore.h"
#include "game/items/Wearer.h"
#include "game/items/propertyTexts.h"
#include "game/items/soulChains.h"
#include "game/script/formats.h"
#include "ui/widgets/textInk.h"

namespace {

using items::Chain;
using items::ChainStep;
using items::MAX_BASE_EQUIP_COUNT;

// Entries of the texts "soulChainTips".
enum class ChainText {
    // These numbers are indices into the string table, so the two must change together.
    metInk = 0,
    unmetInk = 1,
    strengtheningTitle = 5,
    strengtheningHeader = 7,
    strengtheningHeaderInk = 8,
    levelTitle = 11,
    levelHeader = 12,
    rebirthHeader = 13,
    stonesTitle = 19,
    stonesHeader = 20,
    legendTitle = 26,
    legendHeader = 27
};
struct ChainBonusTexts {
    int warriorsList; // the lists of the other jobs follow
    int nameInk, valueInk;
};
// The list for a job is at warriorsList + job - 1. Strengthening lists thus start at entry 2, and
// job 3 reads entry 4, the last one before strengtheningTitle.
constexpr ChainBonusTexts strengtheningBonus{2, 9, 10}, levelBonus{16, 14, 15}, stonesBonus{21, 24, 25}, legendBonus{28, 24, 25};

std::string chainText(ChainText entry, const auto&... values) { return formatText(text("soulChainTips", int(entry)), values...); }
Ink chainInk(ChainText entry) { return textInk("soulChainTips", int(entry)); }

struct ChainWearer {
    explicit ChainWearer(bool isMain)
        : job(items::jobOrOwn(isMain ? 0 : items::currentHeroJob())), name(isMain ? MAIN_NAME : HERO_NAME),
          levels(hud::GameData::getme().levels(isMain ? 0 : 1)),
          firstPosition(isMain ? 0 : items::Wearer::hero(job).firstPosition) {}
    // Must stay declared before firstPosition: members are initialised in the order of
    // declaration, and firstPosition is computed from job.
    int job;
    std::string name;
    const hud::EquipLevels& levels;
    int firstPosition;
};

// Offsets from a first position, so that the same array serves the player, the hero and the legend
// slots. It needs MAX_BASE_EQUIP_COUNT entries, because legendChainBody() compares a count over
// this array with that constant.
constexpr std::array allChainPositions{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
constexpr std::array levelChainPositions{0, 1, 4, 5, 6, 7, 8, 9}; // without clothes and weapon

std::string chainPositionNames(std::span<const int> positions, const std::function<bool(int)>& isMet) {
    std::string names;
    for (std::size_t i = 0; i < positions.size(); ++i) {
        const Ink ink = chainInk(isMet(positions[i]) ? ChainText::metInk : ChainText::unmetInk);
        names += ink(text("wearPosition", positions[i])) + "  ";
        // Breaks the line after each half: ten names after the fifth and the tenth, eight after
        // the fourth and the eighth. The division needs at least two positions.
        if ((i + 1) % (positions.size() / 2) == 0) names += "<br>";
    }
    return names;
}

// Gives no lines if the effect is unknown. An unmet bonus takes the one unmet ink for names and
// values alike, instead of the chain's own two. Jobs count from 1 here.
std::string chainBonusLines(const ChainBonusTexts& texts, int effectId, int job, bool isMet) {
    const stItemEffect* effect = items::getItemEffect(effectId);
    if (!effect) return {};
    const auto ink = [isMet](int entry) { return isMet ? textInk("soulChainTips", entry) : chainInk(ChainText::unmetInk); };
    const items::PropList listed = items::parsePropCfg(text("soulChainTips", texts.warriorsList + job - 1));
    return items::parsePropStr(*effect, listed, {.propColor = ink(texts.nameInk), .valueColor = ink(texts.valueInk)});
}

std::string strengtheningBlock(const ChainStep& step, const ChainWearer& who) {
    // Higher levels are counted from 1 again and marked with an S, so a step of level 18 reads
    // "+3S".
    constexpr int lastPlainLevel = 15;
    const int count = positionsReaching(who.levels.strenLvls(), step.lvl);
    const std::string header =
        step.lvl > lastPlainLevel
            ? formatText("所有装备位强化+%dS(%d/%d)", step.lvl - lastPlainLevel, count, MAX_BASE_EQUIP_COUNT)
            : chainText(ChainText::strengtheningHeader, step.lvl, count, MAX_BASE_EQUIP_COUNT);
    return chainInk(ChainText::strengtheningHeaderInk)(header) + "<br>" +
           chainPositionNames(allChainPositions, [&](int position) { return who.levels.getStrenLvl(position) >= step.lvl; }) +
           chainBonusLines(strengtheningBonus, step.effId, who.job, count == MAX_BASE_EQUIP_COUNT);
}

std::string strengtheningChainBody(const ChainWearer& who) {
    const Chain chain = items::strengthenChain(who.job);
    if (chain.empty()) return {};
    const std::size_t target = items::getStrenSoulChainCfg(chain, who.levels.strenLvls());
    // The index must lie within the chain, since it is used unchecked. Index 3 shows steps 2 and
    // 3; index 0 has no predecessor and shows only the first step.
    return (target > 0 ? strengtheningBlock(chain[target - 1], who) : "") + strengtheningBlock(chain[target], who);
}

// A step with rlvl looks at rebirths alone. For a plain level step, an item with any rebirth is
// enough whatever its wear level, and the three listed ids count as level 70: they meet a step of
// 70, but not one of 80 unless they have a rebirth. An empty position never meets a step.
bool meetsLevelStep(const items::stItem* worn, const ChainStep& step) {
    constexpr std::array countAsLevel70{1122022, 1122037, 1122052};
    if (!worn) return false;
    const stItemBase& row = worn->row();
    if (step.rlvl > 0) return row.rebirthlvl >= step.rlvl;
    const int level = std::ranges::count(countAsLevel70, row.id) > 0 ? 70 : row.wearlvl;
    return row.rebirthlvl > 0 || level >= step.lvl;
}

std::string levelChainBody(const ChainWearer& who) {
    const Chain chain = items::getLvlEffect(who.job);
    if (chain.empty()) return {};
    const int all = int(levelChainPositions.size());
    const auto meets = [&](std::size_t step) {
        // `step` is captured by value because the returned function outlives this parameter. The
        // chain and the wearer outlive both.
        return [&, step](int position) {
            return meetsLevelStep(items::ItemStore::getme().getEquipByWearPos(who.firstPosition + position), chain[step]);
        };
    };
    const auto countAt = [&](std::size_t step) { return int(std::ranges::count_if(levelChainPositions, meets(step))); };
    const auto block = [&](std::size_t index) {
        const ChainStep& step = chain[index];
        const int count = countAt(index);
        const std::string header = step.rlvl > 0 ? chainText(ChainText::rebirthHeader, step.rlvl, count, all)
                                                 : chainText(ChainText::levelHeader, step.lvl, count, all);
        return header + "<br>" + chainPositionNames(levelChainPositions, meets(index)) +
               chainBonusLines(levelBonus, step.effId, who.job, count == all);
    };

    // Until the second step is reached, only the second step is shown.
    std::size_t reached = chain.size() - 1;
    while (reached > 0 && countAt(reached) < all) --reached;
    // The search runs down from the last step, so it finds the highest one that all eight
    // positions meet; step 0 is taken without a check. In a chain of five steps, reached 2 shows
    // steps 2 and 3, reached 4 shows only step 4, and reached 0 shows only step 1. A chain with a
    // single step shows that one.
    const std::size_t target = std::min(reached + 1, chain.size() - 1);
    if (reached == 0 || reached == target) return block(target);
    return block(reached) + "<br>" + block(target);
}

std::string soulStoneChainBody(const ChainWearer& who) {
    constexpr std::size_t lastStepWithOutlook = 9;
    const Chain chain = items::soulStoneChain(who.job);
    if (chain.empty()) return {};
    const int total = who.levels.getTotalStoneSoulLvl();
    const auto block = [&](const ChainStep& step) {
        return chainText(ChainText::stonesHeader, step.lvl, total, step.lvl) + "<br>" +
               chainBonusLines(stonesBonus, step.effId, who.job, total >= step.lvl);
    };
    const std::size_t current = items::getStoneSoulEffect(chain, total);
    // The next step is shown up to index 9. From index 10 on, or at the end of the chain, the
    // current step stands alone.
    const bool showsNext = current <= lastStepWithOutlook && current + 1 < chain.size();
    return block(chain[current]) + (showsNext ? "<br>" + block(chain[current + 1]) : "");
}

// The pointer to the item becomes the answer: null means that nothing is worn there.
bool wearsLegendAt(int position) { return items::ItemStore::getme().getEquipByWearPos(items::EQUIP_GOD_HEAD + position); }

// Takes no ChainWearer, because the job and the slots are the player's even when the hero's chains
// are on view. The effect id comes straight from the texts, by job, since this chain has no steps.
std::string legendChainBody() {
    const int job = items::jobOrOwn(0), count = wornLegendCount();
    return chainText(ChainText::legendHeader, count, MAX_BASE_EQUIP_COUNT) + "<br>" +
           chainPositionNames(allChainPositions, wearsLegendAt) +
           chainBonusLines(legendBonus, textNumber("chensSoulChain", job), job, count == MAX_BASE_EQUIP_COUNT);
}

}

SoulChainText describeSoulChain(SoulChain chain, bool isMain) {
    const ChainWearer who{isMain};
    switch (chain) {
    case SoulChain::strengthening: return {chainText(ChainText::strengtheningTitle, who.name), strengtheningChainBody(who)};
    case SoulChain::level: return {chainText(ChainText::levelTitle, who.name), levelChainBody(who)};
    case SoulChain::soulStones: return {chainText(ChainText::stonesTitle, who.name), soulStoneChainBody(who)};
    case SoulChain::legend: return {chainText(ChainText::legendTitle), legendChainBody()};
    }
    // Reached only by a value outside the enumeration.
    return {};
}

// Levels above the asked one count too: of 15, 16 and 18, two reach 16. An empty span gives 0.
int positionsReaching(std::span<const int> levels, int level) {
    return int(std::ranges::count_if(levels, [level](int own) { return own >= level; }));
}

int wornLegendCount() { return int(std::ranges::count_if(allChainPositions, wearsLegendAt)); }
