#include "game/items/ground/GroundItems.h"

#include "game/items/TestItems.h"
#include "game/map/MapView.h"
#include "game/settings/UserSettings.h"

#include <gtest/gtest.h>

namespace items {
namespace {

struct OnTheGround : testing::Test, TestItems {
    const MapCell here = me().cell();
    static GroundItems& ground() { return GroundItems::getme(); }

    void drop(u64 id, MapCell offset, int baseId = potion, int count = 1, i8 wait = 0) {
        const MapCell cell = here + offset;
        server.push(MapItemEventAdd{
            .wX = u16(cell.x), .wY = u16(cell.y), .i64ItemID = {id}, .dwBaseID = baseId, .dwCount = count, .coldTime = wait});
    }
    void jump(MapCell offset) {
        server.push(AvatarMapMoveDecoder{.dwTmpId = me().id(), .ncurx = u16(here.x + offset.x), .ncury = u16(here.y + offset.y)});
    }
    static std::vector<u64> lyingIds() {
        std::vector<u64> ids;
        for (const stMapItem& each : ground().all()) ids.push_back(each.i64Id.bits);
        std::ranges::sort(ids);
        EXPECT_EQ(MapView::getme().groundItems.children().size(), ids.size());
        EXPECT_EQ(MapView::getme().groundItemNames.children().size(), ids.size());
        return ids;
    }
    using Ids = std::vector<u64>;
};

TEST_F(OnTheGround, ItemsComeWithinTenCellsOnceEachAndGoByCellAndId) {
    drop(1, {10, 0});
    drop(2, {0, 11});
    drop(3, {0, 0}, GOLD_ID, 5);
    drop(4, {0, 1});
    drop(4, {0, 1}, potion, 5);
    EXPECT_EQ(lyingIds(), (Ids{1, 3, 4}));
    ASSERT_EQ(std::ranges::distance(ground().on(here)), 1);
    EXPECT_EQ(ground().on(here).front().szname(), "金币");
    EXPECT_EQ(ground().on(here + MapCell{0, 1}).front().szname(), "金创药(5)");
    EXPECT_GT(MapView::getme().groundItems.children()[0]->width(), 0);

    server.push(MapItemEventDel{{3}, u16(here.x), u16(here.y)});
    server.push(MapItemEventDel{{4}, u16(here.x), u16(here.y)});
    EXPECT_EQ(lyingIds(), (Ids{1, 4}));
}

TEST_F(OnTheGround, AJumpForgetsFromTenCellsOnAndTheCleanupFromThirteen) {
    drop(1, {-9, 0});
    drop(2, {-8, 0});
    drop(3, {-7, 0});
    jump({1, 0});
    EXPECT_EQ(lyingIds(), (Ids{2, 3}));

    me().place(here + MapCell{5, 0}, 0);
    drop(4, {});
    EXPECT_EQ(lyingIds(), (Ids{2, 3, 4}));
    clock.pass(61s);
    drop(4, {});
    EXPECT_EQ(lyingIds(), (Ids{3, 4}));
}

TEST_F(OnTheGround, ASilentLoginToTheSameMapForgetsWhatLayThere) {
    drop(1, {});
    TestMap::relogin();
    server.push(TestMap::record(TestMap::town, here));
    EXPECT_EQ(lyingIds(), Ids{});
}

TEST(GroundView, WhatIsNamedWhileTheFirstMapLoadsGetsItsPictureWithTheMap) {
    TestClient game{PROG_LOADMAP};
    game.server.push(TestMap::record(TestMap::town, {30, 36}));
    game.server.push(MapItemEventAdd{.wX = 31, .wY = 36, .i64ItemID = {1}, .dwBaseID = TestItems::potion, .dwCount = 1});
    TestMap::finishLoading(game);
    ASSERT_EQ(MapView::getme().groundItems.children().size(), 1u);
    EXPECT_GT(MapView::getme().groundItems.children()[0]->width(), 0);
}

TEST_F(OnTheGround, PickingWaitsForItsTimeAndFollowsTheSettings) {
    drop(1, {}, GOLD_ID, 1, 1);
    const stMapItem& gold = *ground().on(here).begin();
    UserSettings::getme().change([](auto& record) { record.boPickItemGold = true; });
    EXPECT_FALSE(gold.isCanAutoPick());
    pass(1100ms);
    EXPECT_TRUE(gold.isCanAutoPick());
    ground().postponePick(here, {1}, 20s);
    EXPECT_FALSE(gold.isCanAutoPick());

    constexpr int herb = 120, rebornSword = 2015, unknown = 999'999;
    const std::tuple<int, int, PickClass> cases[] = {{ringOfLevel5, 5, PickClass::equipment},
                                                     {ringOfLevel5, 6, PickClass::none},
                                                     {rebornSword, 99, PickClass::equipment},
                                                     {IRON_MINE_ITEM_ID, 1, PickClass::other},
                                                     {GOLD_ID, 1, PickClass::none},
                                                     {unknown, 1, PickClass::none},
                                                     {herb, 1, PickClass::drug}};
    for (const auto& [baseId, fromLevel, expected] : cases) {
        stUserSettingsEndecoder settings;
        settings.boPickItemLv = true;
        settings.boPickItemOther = true;
        settings.boPickItemDrug = true;
        settings.nPickItemLvl = fromLevel;
        EXPECT_EQ(pickClassOf(getItemBase(baseId), settings), expected) << baseId << " from " << fromLevel;
    }
}

}
}
