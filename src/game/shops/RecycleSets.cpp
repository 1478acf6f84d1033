/*
 * Sorts the spare items among the entries by the rebirths that they need, in the order of their
 * first appearance.
 */
#include "game/shops/RecycleSets.h"

#include "game/items/recycling/recycleRules.h"

#include <set>

namespace shops {

RecycleSets RecycleSets::of(std::span<const items::Reward> entries) {
    constexpr int mostRebirths = 2;
    RecycleSets sets;
    std::set<int> judged;
    for (const items::Reward& entry : entries) {
        // Repeated ids are judged only once, so neither list holds duplicates.
        if (!judged.insert(entry.id).second) continue;
        const items::stItem item = entry.item();
        const int rebirths = item.row().rebirthlvl;
        if (rebirths <= mostRebirths && items::isSpare(item)) (rebirths == 0 ? sets.plain : sets.reborn).push_back(entry.id);
    }
    return sets;
}

}
