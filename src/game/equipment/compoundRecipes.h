#pragma once

#include "engine/runtime/Client.h"
#include "game/items/ItemContainer.h"

#include <unordered_map>

namespace equipment {

// The types of the compound table, one for each tab.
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
    // If true, a recipe's material stands for any equipment of its wear level that needs no rebirth.
    bool takesOldEquipment() const { return type == levelEquipment && number <= 2; }

    struct Request {
        std::string_view name;
        int argument;
    };
    Request requestFor(const Recipe&) const;
};

std::vector<RecipeGroup> readRecipeGroups(const Json& table); // in the order of their types and numbers

// The table "compoundcfg", read on first use.
struct CompoundRecipes : One<CompoundRecipes, Lifetime::run> {
    CompoundRecipes();
    const RecipeGroup* find(int type, int number) const;

    std::vector<RecipeGroup> groups;
};

// A bag, counted once for any number of recipes.
class MaterialStock {
public:
    explicit MaterialStock(const items::ItemContainer& bag);

    int count(int baseId) const;
    int heldFor(const RecipeGroup&, int material) const; // counts what a recipe of this group takes as the material

private:
    std::unordered_map<int, int> byBaseId, piecesByWearLevel;
};

bool isOldEquipment(const stItemBase&);

}
