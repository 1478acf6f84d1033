/*
 * Makes new equipment out of old pieces or material. A request's name and argument select one
 * recipe, costOfRecipe writes its price as terms, and `trade` takes the payment and gives the
 * product in one step. Characters that the account has from the start also receive items for this
 * at login.
 */
#include "features/equipment/server/workshop.h"

#include "engine/config/TableFile.h"
#include "engine/config/mydb_gamecfg.h"
#include "features/equipment/server/rules.h"
#include "game/equipment/compoundRecipes.h"

namespace equipment::server {

namespace {

// The recipe's price, as terms for `trade`. The player pays with old equipment from his bag, the weakest first. The recipe's
// material replaces missing pieces.
std::string costOfRecipe(Visitor& visitor, const RecipeGroup& group, const Recipe& recipe) {
    // Sorted from the lowest score up; equal scores are all kept.
    std::multimap<int, int> fitting; // by their score
    const int wearLevel = mydb_gamecfg::getme().item(recipe.material).wearlvl, job = visitor.role.info.Feature.job;
    for (const items::stItem& item : visitor.role.state<items::server::Belongings>().all) {
        // The piece must need the same wear level as the recipe's material.
        const bool fits = group.takesOldEquipment() && isOldEquipment(item.row()) && item.row().wearlvl == wearLevel;
        if (fits && item.location.btLocation == items::TYPE_BAG)
            fitting.emplace(items::getEquipScore(item.row(), job), item.dwBaseID);
    }
    // Counts by item id, since the terms name each id once with its number.
    std::map<int, int> pieces;
    int missing = group.cost;
    for (const auto& [score, baseId] : fitting) {
        if (missing == 0) break;
        ++pieces[baseId];
        --missing;
    }
    // With a cost of 5, material 25 and two fitting pieces of item 300, the terms become `25*3
    // 300*2 `. A group that takes no old equipment is paid in material alone.
    if (missing > 0) pieces[recipe.material] = missing;

    std::string terms;
    // Each part ends in a space, so that the caller can append `for` directly.
    for (const auto& [baseId, count] : pieces) terms += formatText("%d*%d ", baseId, count);
    return terms;
}

// The recipe groups are read again for each request. An unknown name or argument does nothing.
void compoundFor(Visitor& visitor, std::string_view request, int argument) {
    for (const RecipeGroup& group : readRecipeGroups(getObject("compoundcfg")))
        for (const std::vector<Recipe>& recipes : group.byJob)
            for (const Recipe& recipe : recipes) {
                const RecipeGroup::Request own = group.requestFor(recipe);
                if (own.name != request || own.argument != argument) continue;
                if (trade(visitor, costOfRecipe(visitor, group, recipe) + "for " + toText(recipe.output)))
                    visitor.script("ShowBtnTips`control`0,合成成功");
                // The first matching recipe ends the search, even if the payment failed.
                return;
            }
}

// A character that the account has from the start gets items to try the screens with.
struct WorkshopGifts {
    // The constructor hands out the gifts, so they arrive when the role's state first creates this
    // object, not at each login.
    explicit WorkshopGifts(SampleRole& role) {
        constexpr std::pair<int, int> gifts[] = {{25, 4}, {111, 6}, {26000, 1}, {26000, 1}, {26000, 1}, {26311, 1}, {26311, 1}};
        if (!role.given) return;
        items::server::Belongings& own = role.state<items::server::Belongings>();
        // Repeated ids are separate entries, so each piece gets a slot of its own. The free slot
        // is looked up again for each, after the last one was filled.
        for (const auto& [baseId, count] : gifts)
            own.add({.dwBaseID = baseId, .dwCount = count}, items::TYPE_BAG, own.freeSlot(items::TYPE_BAG));
    }
};

}

void installWorkshop(Realm& realm) {
    realm.listen(realm.loggedIn, [](Visitor& visitor) { visitor.role.state<WorkshopGifts>(); }); // before the bag is sent
    // The handler copies the pointer, which stays valid because it points to a string literal.
    for (const char* request : {"rxEquipCompound", "XLDCompound"})
        realm.answers.onRequest(request, [request](Visitor& visitor, const Fields<','>& arguments) {
            compoundFor(visitor, request, arguments.number(0));
        });
}

}
