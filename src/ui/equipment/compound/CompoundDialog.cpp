/*
 * Runs the choice of a recipe from left to right: a tab picks the type, a list button the group,
 * and a grid cell the recipe. `showCompoundList` and `chooseJob` lay out the list and then call
 * `showSubCompound`, which fills the grid and hides the recipe view; a tapped cell swaps the grid
 * for the view. `chosenType`, `curGroup` and `curJob` hold the selection and are set before the
 * calls that read them. Material counts and marks come from the bag through `showStock`, badges
 * from the shared hints through `showCompoundHint`.
 */
#include "ui/equipment/compound/CompoundDialog.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hints/IconTip.h"
#include "game/items/ItemStore.h"

namespace equipment {

namespace {

struct CompoundTab {
    CompoundType type;
    int button;
};
constexpr CompoundTab compoundTabs[] = {{levelEquipment, 2}, {godEquipment, 4}, {compoundMaterials, 27}, {compoundOrnaments, 6}};

void dressListButton(Q8Button& button, Point size) {
    button.setSize(size.x, size.y);
    button.setFontsize(22);
    button.setTextColor(Colour{0xD9BE74});
}

void showCompoundBadge(Q8Component& button, bool isHinted) { hints::showBadge(button, hints::countedIf(isHinted)); }

}

CompoundDialog::CompoundDialog() : Q8Dialog("hecheng"), curJob(MainPlayer::getme().nJob()) {
    constexpr const char* jobCaptions[compoundJobs] = {"战士装备", "法师装备", "道士装备"};
    // `tab` can be captured by reference because `compoundTabs` has static storage; `job` and
    // `number` below are loop variables and must be copied.
    for (const CompoundTab& tab : compoundTabs) get<Q8TabButton>(tab.button).onTap([this, &tab] { showCompoundList(tab.type); });
    for (int job = 1; Q8Button & button : jobButtons) {
        list.addChild(button);
        dressListButton(button, {320, 90});
        button.setText(jobCaptions[job - 1]);
        button.onTap([this, job] { chooseJob(job); });
        ++job;
    }
    for (int number = 1; Q8Button & button : groupButtons) {
        list.addChild(button);
        dressListButton(button, {322, 72});
        button.onTap([this, number] { showSubCompound(number); });
        ++number;
    }
    get<Q8Label>(28).wrap();
    // Goes back from a recipe to its group, because `showSubCompound` hides the view and shows the
    // grid again.
    get<Q8Button>(29).onTap([this] { showSubCompound(curGroup); });
    listen(grid.chosen, [this](const Recipe& recipe) { showRecipe(recipe); });
    listen(hints.changed, [this] { showCompoundHint(); });
    redraw.on(items::ItemStore::getme().changed);

    onCode(555, [this] { show(); });
    onCode(666, &CompoundDialog::openOnThirdGroup);
    showCompoundList(levelEquipment);
}

void CompoundDialog::onShow() { hints.checkCompoundStates(); }

void CompoundDialog::openOnThirdGroup() {
    constexpr int third = 3;
    show();
    // The type chosen earlier is kept. If it has no third group, the current group stays selected.
    if (recipes.find(chosenType, third)) showSubCompound(third);
}

void CompoundDialog::showCompoundList(int type) {
    chosenType = type;
    for (const CompoundTab& tab : compoundTabs) get<Q8TabButton>(tab.button).setSelected(tab.type == type);
    isUnfolded = false;
    showFlag = true;
    arrangeList();
    list.freshLocal();
    showSubCompound(1);
    showCompoundHint();
}

void CompoundDialog::chooseJob(int job) {
    // Must run before `curJob` changes. Another job unfolds, the current one toggles: with job 2
    // unfolded, tapping 2 folds it, while tapping 3 moves the groups below 3.
    isUnfolded = job != curJob || !isUnfolded;
    showFlag = isUnfolded;
    curJob = job;
    arrangeList();
    showSubCompound(1);
    showCompoundHint();
}

void CompoundDialog::arrangeList() {
    // Running offset of the next visible button, so hidden ones take no room. With heights of 90
    // and 72, job 2 unfolded and two groups, the jobs stand at 0, 90 and 324 and the groups at 180
    // and 252.
    float y = 0;
    const auto stack = [&y](Q8Button& button) {
        button.show();
        button.setY(y);
        y += button.height();
    };
    const auto stackGroups = [&] {
        for (const RecipeGroup& group : recipes.groups) {
            if (group.type != chosenType) continue;
            Q8Button& button = groupButtons[std::size_t(group.number - 1)];
            button.setText(group.name);
            stack(button);
        }
    };

    for (Q8Button& button : jobButtons) button.hide();
    for (Q8Button& button : groupButtons) button.hide();
    if (chosenType != godEquipment) return stackGroups();
    for (int job = 1; Q8Button & button : jobButtons) {
        button.setBgImage(job == curJob ? "hec_selected" : "hec", "1");
        stack(button);
        if (job == curJob && isUnfolded) stackGroups();
        ++job;
    }
}

void CompoundDialog::showSubCompound(int number) {
    constexpr int gridNote = 8;
    curGroup = number;
    for (int each = 1; Q8Button & button : groupButtons) button.setBgImage(each++ == number ? "btn_selected" : "btn", "1");

    const RecipeGroup* group = recipes.find(chosenType, number);
    get<Q8Label>(14).setText(group ? group->name : "");
    Q8Label& note = get<Q8Label>(28);
    note.setVisible(group && chosenType == levelEquipment && !group->takesOldEquipment());
    if (note.visible()) note.setText(text("compoundMsg", gridNote));

    view.hide();
    grid.show(group, shownJob());
    showStock();
}

void CompoundDialog::showRecipe(const Recipe& recipe) {
    grid.hide();
    // The lookup finds a group, because the grid reports a recipe only while it shows the group of
    // this same type and number.
    view.show(*recipes.find(chosenType, curGroup), recipe, shownJob());
    showStock();
}

// The job picked in the list matters for god equipment alone; it does not carry over to the other
// types.
int CompoundDialog::shownJob() const { return chosenType == godEquipment ? curJob : MainPlayer::getme().nJob(); }

void CompoundDialog::showStock() {
    const MaterialStock stock{items::ItemStore::getme().bag()};
    grid.showMarks(stock);
    view.refreshMaterilNum(stock);
}

void CompoundDialog::showCompoundHint() {
    // The tabs' badges are updated even when `showFlag` is off, as `chooseJob` leaves it after
    // folding a job.
    for (const CompoundTab& tab : compoundTabs) showCompoundBadge(get<Q8TabButton>(tab.button), hints.has(tab.type));
    if (!showFlag) return;
    const int ofJob = chosenType == godEquipment ? curJob : 0;
    for (int number = 1; Q8Button & button : groupButtons) showCompoundBadge(button, hints.has(chosenType, number++, ofJob));
    for (int job = 1; Q8Button & button : jobButtons) showCompoundBadge(button, hints.has(godEquipment, 0, job++));
}

}
