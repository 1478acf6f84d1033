#pragma once

#include "engine/component/Q8Tab.h"
#include "engine/component/Q8TouchSheet.h"
#include "game/equipment/CompoundHints.h"
#include "ui/equipment/compound/RecipeGrid.h"
#include "ui/equipment/compound/RecipeView.h"

namespace equipment {

// Makes items from materials. The list on the left has groups of recipes; the right side shows one group or one recipe.
class CompoundDialog final : public Q8Dialog, public One<CompoundDialog> {
public:
    CompoundDialog();

private:
    void onShow() override;
    void openOnThirdGroup();

    void showCompoundList(int type);
    void chooseJob(int job);
    void arrangeList();
    void showSubCompound(int number);
    void showRecipe(const Recipe&);
    void showCompoundHint();
    void showStock();
    int shownJob() const;

    const CompoundRecipes& recipes = CompoundRecipes::getme();
    CompoundHints& hints = CompoundHints::getme();

    Q8TouchSheet& list = get<Q8TouchSheet>(30);
    std::array<Q8Button, compoundJobs> jobButtons;
    std::array<Q8Button, RecipeGroup::mostInType> groupButtons;
    RecipeGrid grid{get<Q8Panel>(12)};
    RecipeView view{*this};
    Redraw redraw{*this, [this] { showStock(); }};

    int chosenType = levelEquipment, curGroup = 1;
    int curJob;              // the job whose god equipment is listed
    bool isUnfolded = false; // the groups are listed below the button of `curJob`
    bool showFlag = false;   // whether `showCompoundHint` updates the list's badges
};

}
