#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/equipment/compoundRecipes.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// One recipe: its material, its output, and the compound button.
class RecipeView {
public:
    explicit RecipeView(Q8Dialog&);

    void show(const RecipeGroup&, const Recipe&, int job); // `job` decides which properties are listed
    void hide();
    void refreshMaterilNum(const MaterialStock&);

private:
    struct Side {
        itembox cell;
        Q8Label& name;
        Q8Label& effects;

        void show(int baseId, int job);
    };
    void compound();

    Q8Panel& panel;
    Q8Panel& row;
    Q8Label& count;
    Q8Button& button;
    Side material, output;
    const RecipeGroup* group = nullptr; // null while the view is hidden
    Recipe recipe;
};

}
