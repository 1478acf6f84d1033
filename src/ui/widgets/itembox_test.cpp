/*
 * Checks the item cell through its child images: most tests fill a cell, then count the visible
 * images that hold a named picture. The fixture puts one bag cell on a shown screen, and `pass`
 * moves the time on which the glow timer runs. The last two tests fill a whole row of cells.
 */
#include "ui/widgets/itembox.h"

#include "allocations.h"
#include "engine/component/TestScreen.h"
#include "engine/display/AssetManager.h"
#include "ui/widgets/RewardRow.h"

#include <gtest/gtest.h>

namespace {

struct ItemCell : testing::Test, TestScreen {
    static constexpr int potion = 101, glowingSword = 2004, rune = 2020, wing = 2030;
    Q8Dialog screen{layout(R"({"id": 1, "type": "panel", "rect": "0,0,400,200"})")};
    itembox cell{screen.get<Q8Panel>(1), items::TYPE_BAG};
    ItemCell() { screen.show(); }

    // Fails on a picture that the atlas lacks, so a misspelt name can't pass as a count of 0.
    int shownOf(std::string_view picture) const {
        const TextureRef wanted = AssetManager::getme().getTextureInAtlas("itemicons", picture);
        EXPECT_TRUE(wanted) << picture;
        return int(std::ranges::count_if(cell.children(), [&](const DisplayObject* child) {
            const auto* image = dynamic_cast<const Image*>(child);
            return image && image->visible() && image->texture() == wanted;
        }));
    }
    const Digits& digits() const {
        const auto isDigits = [](const DisplayObject* child) { return dynamic_cast<const Digits*>(child) != nullptr; };
        return static_cast<const Digits&>(**std::ranges::find_if(cell.children(), isDigits));
    }
};

TEST_F(ItemCell, CountsStandInTheLowerRightCornerAndRoundUpFromSixDigits) {
    // Long, short and empty texts alternate because the cell is reused. 123456 rounds up to 13T
    // and comes last, so the placement checks below measure it.
    const std::pair<i64, const char*> cases[] = {
        {1, ""}, {5, "5"}, {0, ""}, {99'999, "99999"}, {100'000, "10T"}, {56'800'000'000, "5680000T"}, {123'456, "13T"}};
    for (const auto& [count, text] : cases) {
        cell.setItemIdandCount(potion, count);
        EXPECT_EQ(digits().text(), text);
        EXPECT_GE(digits().x(), 0);
    }
    screen.addChild(cell);
    EXPECT_GT(digits().width(), 24);
    EXPECT_EQ(digits().x() + digits().width(), itembox::side - 2);
    EXPECT_EQ(digits().y() + digits().height(), itembox::side - 4);
}

TEST_F(ItemCell, EachFillShowsOnlyItsOwnMarks) {
    // Sources 90 and 96 give the two dots. Source 5 stands last and brings the cast mark, binding
    // 2 the lock.
    const items::stItem dotted{
        .dwBaseID = rune, .btBinding = 2, .Nonpareils = {{.ntNpFrom = 90}, {.ntNpFrom = 96}, {.ntNpFrom = 5}}};
    cell.setitem(dotted);
    EXPECT_EQ(shownOf("itemd_1"), 2);
    EXPECT_EQ(shownOf("itemlock_1") + shownOf("jingzhu_1"), 2);
    cell.setItemIdandCount(potion);
    EXPECT_EQ(shownOf("itemd_1") + shownOf("itemlock_1") + shownOf("jingzhu_1"), 0);
    cell.setitem(dotted);
    cell.setType(items::TYPE_EQUIP);
    EXPECT_EQ(shownOf("itemd_1") + shownOf("itemlock_1"), 0);
    cell.setEquipPos(47);
    cell.ClearImage();
    EXPECT_EQ(shownOf("equip_item9_1"), 1);
    EXPECT_FALSE(cell.touchable);
}

TEST_F(ItemCell, AWingsIconAndGlowStepUpAtDifferentLevels) {
    // Icon: (39 - 1) / 10 and (40 - 1) / 10 are both 3. Glow: only level 40 is in stage 5, which
    // has effect 3.
    for (const int level : {39, 40}) {
        cell.setitem({.dwBaseID = wing, .dwLevel = level});
        EXPECT_EQ(shownOf("itemicon_2033"), 1);
        EXPECT_EQ(shownOf("itemiconMc3_1"), level == 40 ? 1 : 0);
    }
    pass(250ms);
    EXPECT_EQ(shownOf("itemiconMc3_2"), 1);
}

TEST_F(ItemCell, ARefillWithTheSameItemEndsABorrowedGlow) {
    cell.setItemIdandCount(glowingSword);
    cell.showEffect(8);
    // The equal item takes the short path in `setitem`, which must still bring back effect 3.
    cell.setItemIdandCount(glowingSword);
    EXPECT_EQ(shownOf("itemiconMc3_1"), 1);
}

TEST_F(ItemCell, APageOfGlowingCellsMovesOnWithoutAllocating) {
    cell.setItemIdandCount(glowingSword);
    cell.ClearImage();
    pass(250ms); // no cell glows, so the timer stops
    pass(400ms);
    RewardRow page{screen.get<Q8Panel>(1), {.columns = 6}};
    page.show(items::Rewards(30, {glowingSword, 25, 1}));
    cell.setItemIdandCount(glowingSword);
    // One tick came before the timer stopped, so this is the second frame; had it run on through
    // the 650ms, it would be the fourth.
    EXPECT_EQ(shownOf("itemiconMc3_2"), 1);
    pass(100ms);
    // Six ticks fall into this time and move the glow from frame 2 over the end to frame 3.
    EXPECT_EQ(allocationsOf([&] { pass(1200ms); }), 0u);
    EXPECT_EQ(shownOf("itemiconMc3_3"), 1);
    EXPECT_GT(stage.quadsDrawn(), 30u * 3);
}

TEST_F(ItemCell, ARewardRowCentresEachLineAndReusesItsCells) {
    RewardRow row{screen.get<Q8Panel>(1), {.columns = 2, .limit = 3, .centred = true}};
    row.show(items::Rewards(4, {potion}));
    ASSERT_EQ(row.size(), 3u);
    // Two cells of 82 with a gap of 8 take 172 of 400, which leaves 114 on each side; the single
    // cell of the second line starts at (400 - 82) / 2 = 159.
    EXPECT_EQ(row[0].position(), (Point{114, 0}));
    EXPECT_EQ(row[2].position(), (Point{159, 90}));
    const itembox *first = &row[0], *second = &row[1];
    row.show(items::Rewards{{rune}});
    EXPECT_EQ(&row[0], first);
    EXPECT_FALSE(second->visible());
}

}
