/*
 * Shows one recipe as material and output, with the amount held against the cost, and sends the
 * request to compound it. `show` keeps a pointer to the group and a copy of the recipe;
 * `refreshMaterilNum` must follow to fill in the count. `compound` counts the bag afresh instead
 * of relying on the number shown. A null group means hidden and turns both of these into no-ops.
 */
#include "ui/equipment/compound/RecipeView.h"

#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/items/propertyTexts.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/widgets/textInk.h"

namespace equipment {

namespace {

// Keys into the `compoundMsg` texts. The last one is a base to which the job is added: job 2 reads
// entry 12.
enum CompoundText { propertyNameColour = 4, propertyValueColour = 5, lacksMaterial = 7, propertiesOfJobs = 10 };

std::string compoundEffects(const stItemBase& row, int job) {
    const stItemEffect* effect = items::effectFor(row);
    if (!effect) return "";
    return items::parsePropStr(*effect, items::parsePropCfg(text("compoundMsg", propertiesOfJobs + job)),
                               {.propColor = textInk("compoundMsg", propertyNameColour),
                                .valueColor = textInk("compoundMsg", propertyValueColour),
                                .filterZero = true});
}

}

void RecipeView::Side::show(int baseId, int job) {
    cell.setItemIdandCount(baseId);
    const stItemBase& base = cell.getStitem().row();
    name.setText(base.showname, Colour{base.namecolor});
    if (effects.visible()) effects.setText(compoundEffects(base, job));
}

RecipeView::RecipeView(Q8Dialog& frame)
    : panel(frame.get<Q8Panel>(11)), row(frame.get<Q8Panel>(26)), count(frame.get<Q8Label>(25)),
      button(frame.get<Q8Button>(20)), material{itembox{row}, frame.get<Q8Label>(23), frame.get<Q8Label>(21)},
      output{itembox{row}, frame.get<Q8Label>(24), frame.get<Q8Label>(22)} {
    constexpr Point materialPlace{150, 44}, outputPlace{510, 44};
    material.cell.setPosition(materialPlace);
    output.cell.setPosition(outputPlace);
    row.addChild(count);
    material.effects.wrap();
    output.effects.wrap();
    button.onTap([this] { compound(); });
}

void RecipeView::show(const RecipeGroup& ofGroup, const Recipe& chosen, int job) {
    constexpr float rowAboveEffects = 60, rowAlone = 160;
    group = &ofGroup;
    recipe = chosen;
    const bool showsEffects = group->type == godEquipment || group->type == compoundOrnaments;
    row.setY(showsEffects ? rowAboveEffects : rowAlone);
    // Visibility is set before the sides are filled, because `Side::show` writes the effects only
    // into a visible label.
    material.effects.setVisible(showsEffects);
    output.effects.setVisible(showsEffects);
    material.show(recipe.material, job);
    output.show(recipe.output, job);
    panel.show();
}

void RecipeView::hide() {
    group = nullptr;
    panel.hide();
}

void RecipeView::refreshMaterilNum(const MaterialStock& stock) {
    if (!group) return;
    const int held = stock.heldFor(*group, recipe.material);
    count.setText(toText(held) + '/' + toText(group->cost), greenIf(held >= group->cost));
}

void RecipeView::compound() {
    if (!group) return;
    // A shortage refuses the tap only while no result is awaited; otherwise the request goes out
    // even with 2 of 3 pieces held.
    if (MaterialStock{items::ItemStore::getme().bag()}.heldFor(*group, recipe.material) < group->cost &&
        !Answers::getme().awaitsResult())
        return notice(text("compoundMsg", lacksMaterial), button);
    // The group decides both the request's name and whether its argument is the recipe's material
    // or its output.
    const auto [name, argument] = group->requestFor(recipe);
    LuaScript::getme().answerAt = button.centreOnStage();
    orderMore(name, argument);
}

}
