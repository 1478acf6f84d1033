#pragma once

#include "engine/runtime/Client.h"
#include "game/items/ItemContainer.h"

#include <unordered_map>

namespace equipment {

// The types of recipes, in the order of the compound table. The dialog has a tab for each.
enum CompoundType { levelEquipment = 1, godEquipment, compoundMaterials, compoundOrnaments };
constexpr int compoundJobs = 3;

struct Recipe {
    int material = 0, output = 0; // base ids
};

struct RecipeGroup {
    static constexpr int mostInType = 5, mostRecipes = 9;

    int type = 0, number = 0; // both from 1
    std::string name;
    int cost = 0; // how many of the material one compound takes
    std::array<std::vector<Recipe>, compoundJobs> byJob;

    std::span<const Recipe> recipesFor(int job) const; // none for a job that doesn't exist
    // If true, any equipment of the material's wear level can be used as the material, unless it needs a rebirth.
    bool takesOldEquipment() const { return type == levelEquipment && number <= 2; }

    struct Request {
        std::string_view name;
        int argument;
    };
    Request requestFor(const Recipe&) const;
};

std::vector<RecipeGroup> readRecipeGroups(const Json& table);

struct CompoundRecipes : One<CompoundRecipes, Lifetime::run> {
    CompoundRecipes();
    const RecipeGroup* find(int type, int number) const;

    std::vector<RecipeGroup> groups;
};

// The bag's contents, counted once for any number of recipes.
class MaterialStock {
public:
    explicit MaterialStock(const items::ItemContainer& bag);

    int count(int baseId) const;
    int heldFor(const RecipeGroup&, int material) const; // how many items in the bag count as this material

private:
    std::unordered_map<int, int> byBaseId, piecesByWearLevel;
};

bool isOldEquipment(const stItemBase&);

}
