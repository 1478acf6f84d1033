/*
 * Works out what a wing page shows of a wing: the effect rows of its level, next level and next
 * tier, and the looks to preview. Rows are found by their distance from the job's first row, which
 * stands for level 1 with the player and level 0 with a hero.
 */
#include "ui/widgets/WingStanding.h"

namespace {

const stItemEffect* wingRow(const items::stItem& wing, int job, i64 pastTheFirst) {
    const i64 id = wing.row().getEffectId(job) + pastTheFirst;
    // The sum is 64 bits wide, so an id too large for an int gives null instead of a wrong row.
    return std::in_range<int>(id) ? items::getItemEffect(int(id)) : nullptr;
}

}

WingStanding WingStanding::ofPlayer(const items::stItem& wing, int job) {
    constexpr int topTier = 10;
    WingStanding is{.grade = Grade::of(wing.dwLevel), .now = wingRow(wing, job, i64{wing.dwLevel} - 1)};
    if (is.now && !is.isLastLevel()) is.nextLevel = items::getItemEffect(is.now->effectid1);
    // Level 1 has distance 0, so this is the row of level tier * starsInTier + 1.
    is.nextTier = wingRow(wing, job, i64{is.grade.tier} * Grade::starsInTier);
    // At the last level `nextLevel` is null, so no next tier shows either.
    is.showsNextTier = is.nextLevel && is.grade.tier < topTier;
    if (wing.dwLevel > 0) is.look = wing.row().looks + is.grade.tier;
    if (is.showsNextTier) is.nextLook = wing.row().looks + is.grade.tier + 1;
    return is;
}

WingStanding WingStanding::ofHero(const items::stItem& wing, int job) {
    constexpr int levelWithoutGains = 91;
    WingStanding is{.grade = Grade::of(wing.dwLevel, 0), .now = wingRow(wing, job, wing.dwLevel)};
    if (is.now) is.nextLevel = wingRow(wing, job, i64{wing.dwLevel} + 1);
    is.nextTier = wingRow(wing, job, (i64{is.grade.tier} + 1) * Grade::starsInTier);
    is.showsGains = wing.dwLevel != levelWithoutGains;
    is.showsNextTier = is.nextTier != nullptr;
    is.look = wing.row().looks + is.grade.tier;
    if (is.nextLevel && is.nextTier) is.nextLook = is.look + 1;
    return is;
}
