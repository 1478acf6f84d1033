#pragma once

#include "engine/component/Q8Label.h"
#include "game/equipment/compoundRecipes.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// The items that a group of recipes makes.
class RecipeGrid {
public:
    explicit RecipeGrid(Q8Panel&);

    void show(const RecipeGroup*, int job); // null: shows no cells
    void hide() { panel.hide(); }
    void showMarks(const MaterialStock&); // marks the recipes for which the bag has enough material

    Signal<const Recipe&> chosen;

private:
    struct Cell : Q8Panel {
        Cell();
        itembox output{*this, items::TYPE_NO_TIP};
        Q8Label caption;
    };

    Q8Panel& panel;
    std::array<Cell, RecipeGroup::mostRecipes> cells;
    const RecipeGroup* group = nullptr;
    std::span<const Recipe> recipes;
};

}
