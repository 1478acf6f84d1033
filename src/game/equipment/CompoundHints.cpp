/*
 * Keeps a list of the places where the bag holds enough material for a recipe. The server's HUD
 * code starts it; from then on, bag changes request a recount, which rebuilds the list, updates
 * the HUD's flag and signals `changed`. `has` only searches the last result.
 */
#include "game/equipment/CompoundHints.h"

#include "game/creatures/MainPlayer.h"
#include "game/hints/IconTip.h"
#include "game/hud/codes.h"
#include "game/items/ItemStore.h"

namespace equipment {

namespace {

// High-level players get no hints for the groups that take old equipment.
bool isOutgrown(const RecipeGroup& group, int level) {
    constexpr int lastLevelOfFirstGroup = 75, lastLevelOfSecondGroup = 80;
    // At level 76 group 1 is dropped, while the other groups that take old equipment stay until
    // level 80.
    return group.takesOldEquipment() && level > (group.number == 1 ? lastLevelOfFirstGroup : lastLevelOfSecondGroup);
}

bool canMakeAny(const RecipeGroup& group, int job, const MaterialStock& stock) {
    return std::ranges::any_of(group.recipesFor(job), [&](const Recipe& recipe) {
        // At least one piece is required, or a cost of 0 would give a hint for an empty bag.
        return stock.heldFor(group, recipe.material) >= std::max(group.cost, 1);
    });
}

}

void CompoundHints::listenToServer() {
    constexpr int hintIsOn = 10006;
    hud::claimHudCode(hintIsOn, [](const ScriptMsg&) { getme().followBag(); });
}

void CompoundHints::followBag() {
    // The exchange connects to the bag only the first time, even if the server repeats its code.
    if (!std::exchange(equiComFlag, true)) recount.on(items::ItemStore::getme().changed);
    recount.now();
}

void CompoundHints::checkCompoundStates() {
    const MainPlayer* player = MainPlayer::live();
    if (!player) return;
    const MaterialStock stock{items::ItemStore::getme().bag()};
    hinted.clear();
    for (const RecipeGroup& group : CompoundRecipes::getme().groups) {
        if (isOutgrown(group, player->level())) continue;
        // God equipment is checked for every job, other types only for the player's own.
        for (int job = 1; job <= compoundJobs; ++job)
            if ((group.type == godEquipment || job == player->nJob()) && canMakeAny(group, job, stock))
                hinted.push_back({group.type, group.number, job});
    }
    // Set before the signal, so that listeners find the flag and the list in agreement.
    hints::IconTip::getme().canCompound = !hinted.empty();
    changed();
}

bool CompoundHints::has(int type, int group, int job) const {
    return std::ranges::any_of(hinted, [&](const Place& place) {
        return place.type == type && (group == 0 || place.group == group) && (job == 0 || place.job == job);
    });
}

}
