#include "bench.h"
#include "game/equipment/CompoundHints.h"
#include "game/items/TestItems.h"

namespace equipment {
namespace {

// A table with as many recipes as the dialog can show. The bag has none of their materials.
std::vector<RecipeGroup> fullRecipeTable() {
    constexpr int oldEquipment = 20091;
    std::vector<RecipeGroup> groups;
    int material = 900'000;
    for (int type = levelEquipment; type <= compoundOrnaments; ++type)
        for (int number = 1; number <= RecipeGroup::mostInType; ++number) {
            RecipeGroup& group = groups.emplace_back(RecipeGroup{.type = type, .number = number, .cost = 3});
            for (std::vector<Recipe>& recipes : group.byJob)
                for (int i = 0; i < RecipeGroup::mostRecipes; ++i)
                    recipes.push_back({.material = group.takesOldEquipment() ? oldEquipment : ++material});
        }
    return groups;
}

// The time of a frame in which a full bag changes 200 times.
double changeFullBag(bool withHints) {
    constexpr int changes = 200, rounds = 31;
    items::TestItems game;
    CompoundRecipes::getme().groups = fullRecipeTable();
    std::vector<items::stItem> bag;
    for (int i = 0; i < game.store().capacity(); ++i) bag.push_back(game.item(u64(i + 1), i % 2 ? game.sword : game.potion, i));
    game.give(bag);
    if (withHints) game.script("opendialog`control`10006");
    game.pass(100ms);

    int recounts = 0;
    const Scope scope;
    scope.listen(CompoundHints::getme().changed, [&recounts] { ++recounts; });
    std::vector<double> times;
    for (int round = 0; round < rounds; ++round)
        times.push_back(threadTime([&] {
            for (int i = 0; i < changes; ++i) game.update(items::TYPE_BAG, bag[std::size_t(i) % bag.size()]);
            game.frame();
        }));
    if ((recounts > 0) != withHints) std::abort();
    return median(times);
}

void compoundHints() {
    const Medians times = selfTimedInTurns(
        5, [] { return changeFullBag(true); }, [] { return changeFullBag(false); });
    figure("compoundHints", times.ours, "ms for 200 changes", times.other, "without hints");
}

const Bench compoundHintsBench{"compoundHints", compoundHints};

}
}
