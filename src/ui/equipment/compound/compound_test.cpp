/*
 * Tests the compound dialog together with the recipe requests, bag counts and hints behind it. The
 * dialog tests open it by script, tap controls by number, and read back texts, badges and the
 * requests sent. `hold` replaces the bag and runs a frame, so it can be called again in the middle
 * of a test to change the stock under an open dialog.
 */
#include "game/hints/IconTip.h"
#include "game/items/TestItems.h"
#include "game/items/propertyTexts.h"
#include "ui/equipment/compound/CompoundDialog.h"

#include <gmock/gmock.h>

namespace equipment {
namespace {

// In the sample world, a recipe of the first group takes three pieces of level 60. One for god equipment takes two identical
// pieces.
struct Compound : testing::Test, items::TestItems {
    static constexpr auto name = "CompoundDialog";
    static constexpr int oldHelmet = 26000, magesStaff = 26321, rebornSword = 2015;

    void hold(std::vector<int> baseIds) {
        std::vector<items::stItem> held;
        // The running numbers keep pieces with the same base id apart as separate items.
        for (const int baseId : baseIds) held.push_back(item(held.size() + 1, baseId, int(held.size())));
        give(held);
        frame();
    }
    Compound() { subject = name; }
    static Q8Component& child(Container& parent, std::size_t index) {
        return dynamic_cast<Q8Component&>(*parent.children()[index]);
    }
    // The list begins with the jobs' buttons.
    Q8Component& listButton(std::size_t index) { return child(control<Q8TouchSheet>(30).getContents(), index); }
    // The point is local to the grid's panel. The first cell starts at the panel's origin and is
    // 234 wide, so 117 is its middle.
    void chooseFirstRecipe() { tap(control(12).toGlobal({117, 60})); }
    static bool isLit() { return hints::IconTip::getme().canCompound; }
};

TEST_F(Compound, EachTypeHasItsRequest) {
    const Recipe recipe{.material = 7, .output = 8};
    // Type, number, expected request and argument, where 7 is the material and 8 the output. The
    // third group of type 1 differs from its neighbours in both request and argument.
    const std::tuple<int, int, std::string_view, int> cases[] = {{1, 1, "rxEquipCompound", 8}, {1, 2, "rxEquipCompound", 8},
                                                                 {1, 3, "XLDCompound", 7},     {2, 1, "rxEquipCompound", 7},
                                                                 {3, 2, "rxEquipCompound", 7}, {4, 3, "rxEquipCompound", 7}};
    for (const auto& [type, number, request, argument] : cases) {
        const RecipeGroup::Request made = RecipeGroup{.type = type, .number = number}.requestFor(recipe);
        EXPECT_EQ(std::pair(made.name, made.argument), std::pair(request, argument)) << type << ' ' << number;
    }
}

TEST_F(Compound, TheHintFollowsTheBagOnceTheServerSaysSo) {
    hold({oldHelmet, oldHelmet, ringOfLevel60});
    // The three pieces are already enough here; the light waits for the script below.
    EXPECT_FALSE(isLit());
    script("opendialog`control`10006");
    EXPECT_TRUE(isLit());
    // Two helmets are one short, and neither sword may make up the third piece.
    hold({oldHelmet, oldHelmet, sword, rebornSword});
    EXPECT_FALSE(isLit());
    // The same three helmets count for a player of level 75 but no longer at 76.
    for (const int level : {75, 76}) {
        me().setLevel(level);
        hold({oldHelmet, oldHelmet, oldHelmet});
        EXPECT_EQ(isLit(), level == 75);
    }
    // The hint worked throughout without a dialog being created.
    EXPECT_FALSE(CompoundDialog::live());
}

TEST_F(Compound, PiecesThatNeedARebirthDoNotCount) {
    hold({rebornSword, rebornSword});
    const RecipeGroup group{.type = levelEquipment, .number = 1};
    // The sword is not counted even though it is itself the material asked for.
    EXPECT_EQ(MaterialStock{store().bag()}.heldFor(group, rebornSword), 0);
}

TEST_F(Compound, TheViewCountsTheBagAndRefusesAShortage) {
    hold({oldHelmet, oldHelmet});
    script("opendialog`CompoundDialog");
    chooseFirstRecipe();
    tap(20);
    EXPECT_EQ(shownNotice(), "材料不足，无法合成");
    hold({oldHelmet, oldHelmet, ringOfLevel60});
    // The open view follows the bag without another tap on the recipe.
    EXPECT_EQ(textOf(25), "3/3");
    // The bag is not changed between the taps, so both pass the check and both send the request.
    for (int more = 0; more < 2; ++more) {
        tap(20);
        pass(200ms);
    }
    EXPECT_THAT(requests(), testing::ElementsAre("rxEquipCompound(26101)", "rxEquipCompound(26101)"));
    tap(29);
    EXPECT_FALSE(control(11).visible());
}

TEST_F(Compound, GodEquipmentIsHintedAndListedForEveryJob) {
    constexpr std::size_t warrior = 0, mage = 1, firstGroup = 3;
    hold({magesStaff, magesStaff});
    script("opendialog`CompoundDialog`555");
    EXPECT_TRUE(control<Q8TabButton>(4).hintPanel());
    tap(4);
    // Two staffs meet the cost of a mage's recipe, so the warrior's button must stay without a
    // badge.
    EXPECT_FALSE(listButton(warrior).hintPanel());
    EXPECT_TRUE(listButton(mage).hintPanel());
    EXPECT_FALSE(listButton(firstGroup).visible());

    listButton(mage).callclick();
    EXPECT_TRUE(listButton(firstGroup).visible() && listButton(firstGroup).hintPanel());
    chooseFirstRecipe();
    tap(20);
    EXPECT_THAT(requests(), testing::ElementsAre("rxEquipCompound(26321)"));
    // A second click on the same job folds its groups again.
    listButton(mage).callclick();
    EXPECT_FALSE(listButton(firstGroup).visible());
}

TEST_F(Compound, OrnamentsListTheAttackOfThePlayersOwnJob) {
    constexpr int godEquipmentTab = 4, ornamentsTab = 6, mage = 1;
    script("opendialog`CompoundDialog`555");
    tap(godEquipmentTab);
    // Choosing the mage here must not affect the ornaments, whose properties follow the player's
    // own job.
    listButton(mage).callclick();
    tap(ornamentsTab);
    chooseFirstRecipe();
    EXPECT_THAT(textOf(22), testing::HasSubstr(items::getAttackPropName()));
}

TEST_F(Compound, ACodeSelectsTheThirdGroupWhereThereIsOne) {
    script("opendialog`CompoundDialog`666");
    EXPECT_EQ(textOf(14), "图谱合成");
    EXPECT_TRUE(control(28).isOnScreen());
    // The code keeps the chosen type, so after this tap the same code leads to the third group of
    // the materials.
    tap(27);
    script("opendialog`CompoundDialog`666");
    EXPECT_EQ(textOf(14), "培养材料");
}

}
}
