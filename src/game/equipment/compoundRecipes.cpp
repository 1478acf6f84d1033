#include "game/equipment/compoundRecipes.h"

#include "engine/config/TableFile.h"
#include "engine/runtime/text.h"

namespace equipment {

namespace {

RecipeGroup readRecipeGroup(int type, int number, const Json& entry) {
    RecipeGroup group{.type = type, .number = number, .name = entry.text("name", ""), .cost = entry.number("num", 0)};
    const int most = std::min(entry.number("maxNum", 0), RecipeGroup::mostRecipes);
    for (int job = 1; job <= compoundJobs; ++job) {
        if (!entry.has(toText(job))) continue;
        std::vector<Recipe>& recipes = group.byJob[std::size_t(job - 1)];
        for (const Json& recipe : entry[toText(job)].sequence())
            if (std::ssize(recipes) < most) recipes.push_back({recipe.number("mId", 0), recipe.number("oId", 0)});
    }
    return group;
}

int countUnder(const std::unordered_map<int, int>& counts, int key) {
    const auto found = counts.find(key);
    return found == counts.end() ? 0 : found->second;
}

}

std::span<const Recipe> RecipeGroup::recipesFor(int job) const {
    if (job < 1 || job > compoundJobs) return {};
    return byJob[std::size_t(job - 1)];
}

RecipeGroup::Request RecipeGroup::requestFor(const Recipe& recipe) const {
    if (takesOldEquipment()) return {"rxEquipCompound", recipe.output}; // all its recipes have the same material
    return {type == levelEquipment ? "XLDCompound" : "rxEquipCompound", recipe.material};
}

std::vector<RecipeGroup> readRecipeGroups(const Json& table) {
    std::vector<RecipeGroup> groups;
    int type = 0;
    for (const Json& ofType : table.sequence()) {
        ++type;
        int number = 0;
        for (const Json& entry : ofType.sequence())
            if (++number <= RecipeGroup::mostInType) groups.push_back(readRecipeGroup(type, number, entry));
    }
    return groups;
}

CompoundRecipes::CompoundRecipes() : groups(readRecipeGroups(getObject("compoundcfg"))) {}

const RecipeGroup* CompoundRecipes::find(int type, int number) const {
    const auto found =
        std::ranges::find_if(groups, [&](const RecipeGroup& group) { return group.type == type && group.number == number; });
    return found == groups.end() ? nullptr : &*found;
}

bool isOldEquipment(const stItemBase& row) { return items::isEquip(row) && row.rebirthlvl <= 0; }

MaterialStock::MaterialStock(const items::ItemContainer& bag) {
    for (const items::stItem& item : bag) {
        byBaseId[item.dwBaseID] += item.dwCount;
        if (const stItemBase& row = item.row(); isOldEquipment(row)) ++piecesByWearLevel[row.wearlvl];
    }
}

int MaterialStock::count(int baseId) const { return countUnder(byBaseId, baseId); }

int MaterialStock::heldFor(const RecipeGroup& group, int material) const {
    if (!group.takesOldEquipment()) return count(material);
    const stItemBase* row = items::getItemBase(material);
    return row ? countUnder(piecesByWearLevel, row->wearlvl) : 0;
}

}
