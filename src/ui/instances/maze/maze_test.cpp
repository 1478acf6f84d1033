/*
 * Drives the maze's dialogs with script commands and checks the labels, views, gate marks and rows
 * that result. Each test starts its own `TestClient`, and the commands within a test build on the
 * state that the earlier ones left.
 */
#include "app/TestClient.h"
#include "engine/component/Q8TouchSheet.h"
#include "game/scene/MapAnimations.h"
#include "ui/instances/maze/ShiMuMiGong.h"
#include "ui/instances/maze/ShiMuMiGongXinXi.h"

#include <gtest/gtest.h>

using namespace instances;

namespace {

std::string mazeFloor(int floor, int lastFloor, std::string_view gates = "[]") {
    return formatText(R"(opendialog`ShiMuMiGongXinXi`1`{"ceng": %d, "maxceng": %d, "cnt": 0, "DJS": 3700, "gatetab": %s})", floor,
                      lastFloor, gates);
}

}

TEST(MazePanel, ShowsOneViewForEachKindOfFloor) {
    const struct {
        std::string command, floor;
        int view;
        bool showsGates;
    } cases[] = {{mazeFloor(3, 5), "3/5", 43, true},
                 {mazeFloor(8, 12), "顶层", 46, false},
                 {mazeFloor(5, 5), "5/5", 43, false},
                 {R"(opendialog`ShiMuMiGongXinXi`2`{"DJS": 3700, "iskill": "0"})", "BOSS层", 49, false}};
    TestClient game;
    // Read before any command, so this is the text that the constructor set.
    EXPECT_EQ(ShiMuMiGongXinXi::getme().get<Q8Label>(37).text(), "") << "no floor has told how many have passed";
    for (const auto& c : cases) {
        game.script(c.command);
        Q8Dialog& panel = ShiMuMiGongXinXi::getme();
        EXPECT_EQ(panel.get<Q8Label>(36).text(), c.floor);
        for (const int view : {43, 46, 49}) EXPECT_EQ(panel.get<Q8Panel>(view).visible(), view == c.view);
        // On floor 8 of 12 the buttons themselves are set visible, since 8 < 12, but the hidden
        // usual view keeps them off the screen. On floor 5 of 5 it is the other way round.
        EXPECT_EQ(panel.get<Q8LabelButton>(39).isOnScreen(), c.showsGates);
        EXPECT_FALSE(panel.get<Q8Panel>(51).isOnScreen());
        // 3700 seconds are 1 hour, 1 minute and 40 seconds, of which the format shows only the
        // minutes and seconds.
        EXPECT_TRUE(panel.get<Q8Label>(44).text().ends_with(red("01 : 40")));
    }
}

TEST(MazePanel, LightsTheOpenGatesWhileItLives) {
    TestClient game;
    const auto lit = [] { return GateMarks::getme().gateHash.get(); };
    game.script(mazeFloor(1, 8, R"([{"gate": 7, "show": "1"}, {"gate": 8, "show": "1"}, {"gate": 9, "show": "0"}])"));
    EXPECT_EQ(lit(), (std::set{7, 8}));
    // Gate 8 is left out and so stays lit. Gate 9 opens with the number 1 instead of the string
    // "1", which must count the same.
    game.script(mazeFloor(2, 8, R"([{"gate": 7, "show": "0"}, {"gate": 9, "show": 1}])"));
    EXPECT_EQ(lit(), (std::set{8, 9}));
    game.script("opendialog`ShiMuMiGongXinXi`hide");
    EXPECT_EQ(lit(), std::set<int>{});
}

TEST(MazeEntry, ANewListReplacesTheOldOne) {
    TestClient game;
    // The limit lets 5 of the first 7 brackets through. The 2 sent next must replace those 5, not
    // join them.
    for (const auto& [sent, shown] : {std::pair{7, 5u}, {2, 2u}}) {
        std::string brackets;
        for (int i = 1; i <= sent; ++i)
            brackets += formatText(R"(%s"%d": {"rankname": "甲", "1": {"index": 200}})", i > 1 ? "," : "", i);
        game.script(R"(opendialog`ShiMuMiGong`1`{"rank": 1, "bj": 0, "itemtab": {)" + brackets + "}}");
        const auto rows = ShiMuMiGong::getme().get<Q8TouchSheet>(74).getContents().children();
        EXPECT_EQ(std::ranges::count_if(rows, &DisplayObject::visible), shown);
    }
}
