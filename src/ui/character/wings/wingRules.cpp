#include "ui/character/wings/wingRules.h"

namespace character {

WingStanding::WingStanding(const items::stItem& wing, int job) : grade(Grade::of(wing.dwLevel)) {
    const auto rowOfLevel = [first = i64{wing.row().getEffectId(job)}](i64 level) {
        return items::getItemEffect(int(first - 1 + level));
    };
    now = rowOfLevel(wing.dwLevel);
    if (now && !isLastLevel()) nextLevel = items::getItemEffect(now->effectid1);
    nextTier = rowOfLevel(i64{grade.tier} * Grade::starsInTier + 1);
    if (wing.dwLevel > 0) look = wing.row().looks + grade.tier;
    if (showsNextTier()) nextLook = wing.row().looks + grade.tier + 1;
}

CultivationStep::Action CultivationStep::action() const {
    if (feathers > 0) return advance; // the server takes fewer than a step needs, too
    if (!autoBuy) return lacksFeathers;
    if (purchasePending || !perStep || !price) return nothing;
    return *price * countToBuy() > ingots ? lacksIngots : buy;
}

int CultivationStep::countToBuy() const {
    const int wanted = perStep.value_or(0), held = std::max(exp, 0);
    return wanted > held ? wanted - held : 1;
}

}
