/*
 * Tests the map dialog and its parts: the conversion between cells and points, the colours of
 * regions, the walker's states and dots, and both pages. The first two tests only calculate. The
 * others use `MapDialog`, which puts the player at `origin` in the town and then works with
 * records pushed by the server, simulated touches and passing time.
 */
#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/map/TestMap.h"
#include "game/travel/Travel.h"
#include "ui/hud/maps/minimapDialog.h"

#include <gmock/gmock.h>

using namespace hud;

namespace {

struct MapDialog : TestClient, testing::Test {
    static constexpr MapCell origin{30, 36};
    // A quarter of the map's size. It has to agree with the scale of the page's own picture,
    // because taps are aimed with it.
    const MapScale townScale{{840, 600}, {3360, 2400}};

    MapDialog() { enter(TestMap::town, origin); }
    void enter(int map, MapCell cell) {
        server.push(TestMap::record(map, cell));
        TestMap::finishLoading(*this);
        pass(1s);
        server.push(AvaterStageReadyEncoder{});
        // Drops what entering the map has sent, since a test may compare the complete list of
        // requests.
        server.forget();
    }
    static minimapDialog& open(const Wish& wish = {}) {
        openDialog("minimapDialog", wish);
        return *Client::current().find<minimapDialog>();
    }
};

TEST(MapScale, PutsMarksOnACellsCornerAndThePlayerOnItsCentre) {
    const MapScale half{{1680, 1200}, {3360, 2400}};
    // At half size a cell is 28 points wide and 20 high, so column 10 starts at 280 and row 20 at
    // 400. The centre lies 14 and 10 further on.
    EXPECT_EQ(half.cornerOf({10, 20}), (Point{280, 400}));
    EXPECT_EQ(half.centreOf({10, 20}), (Point{294, 410}));
    EXPECT_EQ(half.cellAt({280, 400}), (MapCell{10, 20}));
    // One point before the corner belongs to the cell before: 279 / 28 is about 9.96, which is cut
    // to 9.
    EXPECT_EQ(half.cellAt({279, 399}), (MapCell{9, 19}));
}

TEST(RegionDemand, ColoursByHowFarThePlayerIsAhead) {
    constexpr Colour red{0xC62A06}, amber{0xECAD52}, green{0x00FF00}, white{0xFFFFFF};
    struct Case {
        RegionDemand demand;
        int level, rebirths;
        Colour colour;
    };
    const RegionDemand level35{.level = 35}, rebirth2{.rebirths = 2};
    // The levels test both sides of each limit, with leads of -1, 0, 5, 6, 10 and 11. The case
    // with level 1 and one rebirth shows that a rebirth outweighs the missing levels.
    for (const Case& c : std::vector<Case>{{level35, 34, 0, red},
                                           {level35, 35, 0, amber},
                                           {level35, 40, 0, amber},
                                           {level35, 41, 0, green},
                                           {level35, 45, 0, green},
                                           {level35, 46, 0, white},
                                           {level35, 1, 1, white},
                                           {rebirth2, 99, 0, red},
                                           {rebirth2, 1, 2, amber},
                                           {rebirth2, 1, 3, amber},
                                           {rebirth2, 1, 4, green},
                                           {rebirth2, 1, 5, white}})
        EXPECT_EQ(c.demand.colourFor(c.level, c.rebirths), c.colour) << c.level << ", " << c.rebirths;
}

TEST_F(MapDialog, TheFigureAndItsDotsFollowTheWalk) {
    using enum MapWalker::State;
    const Atlases atlases{"ui_minimap"};
    // This walker exists before the route and learns of it through events. `openedMidway` is made
    // when the path is already there, so its constructor has to draw it.
    const MapWalker walker{townScale, atlases};
    PlayerController& controller = PlayerController::getme();
    const MapCell goal = origin + MapCell{0, -7};

    controller.plan({TestMap::town, goal});
    const std::size_t cells = MapRoute::getme().m_APathList.size();
    const MapWalker openedMidway{townScale, atlases};
    // One dot for every three cells, rounded up.
    ASSERT_EQ(openedMidway.shownDots().size(), (cells + 2) / 3);
    // The first dot belongs to the goal. Of the 7 points, 1 comes from `markOffset` and 6 are half
    // the dot's size.
    EXPECT_EQ(openedMidway.shownDots()[0]->position(), (townScale.cornerOf(goal) - Point{7, 7}));
    EXPECT_EQ(openedMidway.state(), running);

    passUntil([&] { return MainPlayer::getme().cell() == goal; });
    frame();
    EXPECT_EQ(walker.state(), arrived);
    EXPECT_TRUE(walker.shownDots().empty());
    // As long as `arrivalTime`, after which the timer set by `follow` ends the arrival.
    pass(2s);
    EXPECT_EQ(walker.state(), normal);

    controller.goTo({TestMap::town, origin});
    frame();
    EXPECT_FALSE(walker.shownDots().empty());
    // A stopped walk must go straight to `normal` and not pass for an arrival.
    controller.stop();
    frame();
    EXPECT_TRUE(walker.shownDots().empty());
    EXPECT_EQ(walker.state(), normal);

    ASSERT_EQ(controller.goTo({TestMap::town, {0, 0}}), MapRoute::Result::noPath);
    frame();
    EXPECT_EQ(walker.state(), start);
}

TEST_F(MapDialog, ATapOnThePictureEndsTheHuntAndWalksThere) {
    const MapCell goal{25, 30};
    // Automatic attack and a journey are put in place first, so that the tap has something to end.
    combat::AutoPlay::getme().SetAutoAttack(true);
    travel::Travel::getme().cur_AutoRoadStr = "findnpc`1";
    minimapDialog& dialog = open();
    const Point onPicture = dialog.get<Q8Panel>(6).toGlobal(townScale.centreOf(goal));

    tap(onPicture);
    EXPECT_FALSE(combat::AutoPlay::getme().m_boAutoHoot());
    EXPECT_EQ(travel::Travel::getme().cur_AutoRoadStr.get(), "");
    passUntil([&] { return MainPlayer::getme().cell() == goal; });
    EXPECT_EQ(dialog.get<Q8Label>(29).text(), "X:25 Y:30");

    touch(Touch::began, onPicture);
    // The picture still gets the end of a touch that began on it. The cell then lies beyond the
    // map's right edge, and `walkTo` shows its notice.
    touch(Touch::ended, {stageWidth() - 1, onPicture.y});
    EXPECT_EQ(shownNotice(), text("system", 174)) << "the finger was lifted beside the map";
}

TEST_F(MapDialog, AMapWithoutASizeLeavesThePageEmpty) {
    // The loaded row is changed in place, before the dialog opens and `layOut` reads it.
    const_cast<stMapInfo&>(mydb_gamecfg::getme().mapInfo(TestMap::town)).pwidth = 0;
    const Q8Panel& panel = open().get<Q8Panel>(6);
    tap(panel.centreOnStage());
    pass(1s);
    // The panel's last child is the sheet that the page's constructor adds. Without a texture it
    // has no extent.
    EXPECT_TRUE(panel.children().back()->bounds().empty());
    EXPECT_EQ(MainPlayer::getme().newCell(), origin);
}

TEST_F(MapDialog, ARegionIsReachedForNothingAndThenCarriesTheMarker) {
    minimapDialog& dialog = open({.page = "world"});
    // Button 7 is region 1001, which holds the town.
    EXPECT_EQ(dialog.get<Q8Panel>(58).host()->ID, 7);
    tap("minimapDialog", 8);
    // The tap must send exactly one request, which carries the region's command.
    EXPECT_THAT(requests(), testing::ElementsAre(testing::EndsWith(",1002~12~50~\"findpoint`1002`12`50\",0,1)")));
    EXPECT_EQ(dialog.get<Q8Panel>(7).getImageURL(), "map_btn1001");
    EXPECT_EQ(dialog.get<Q8Panel>(8).getImageURL(), "map_btn1002h");

    // Plays the server's part: the player arrives on the other map, and leaving the town closes
    // the dialog.
    enter(TestMap::field, {12, 50});
    EXPECT_FALSE(dialogIsShown("minimapDialog"));
    EXPECT_EQ(open({.page = "world"}).get<Q8Panel>(58).host()->ID, 8);
    // The dialog was last opened on the world page. Without a wish it must go back to the current
    // map.
    open().hide();
    EXPECT_TRUE(open().showsPage("map"));
}

}
