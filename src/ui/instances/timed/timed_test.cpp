/*
 * Checks the panels of the timed events by sending script commands and letting the test client's
 * time pass.
 */
#include "app/TestClient.h"
#include "game/scene/MapAnimations.h"
#include "ui/instances/timed/JiQingBiGuanXinXi.h"
#include "ui/instances/timed/JiaLanShenDianXinXi.h"
#include "ui/instances/timed/YeZhanAshvelXinXi.h"

#include <gtest/gtest.h>

using namespace instances;

TEST(ClosedTraining, MarksItsSpotsOnceWhenTheWaitIsOver) {
    TestClient game;
    const auto begins = [&](int seconds) {
        game.script(
            formatText(R"(opendialog`JiQingBiGuanXinXi`1`{"IS_JQ": %d, "POS": [{"x": 30, "y": 30, "beishu": 2}]})", seconds));
    };
    const auto expect = [](bool counts, std::size_t rings) {
        EXPECT_EQ(JiQingBiGuanXinXi::getme().get<Q8Label>(41).visible(), counts);
        EXPECT_EQ(MapAnimations::getme().MapAnimaArr().size(), rings);
    };
    begins(3);
    // Half a second of the 3 is left, so the label still counts and no ring is set. The next
    // second carries the time past the end.
    game.pass(2500ms);
    expect(true, 0);
    game.pass(1s);
    expect(false, 1);
    // A wait of 0 ends without any time passing. The ring from the first start is still there, so
    // the count stays 1.
    begins(0);
    expect(false, 1);
}

TEST(Temple, ItsClockStandsStillAtTheLastSecond) {
    TestClient game;
    game.script("opendialog`JiaLanShenDianXinXi`1`2");
    game.pass(4s);
    EXPECT_TRUE(JiaLanShenDianXinXi::getme().get<Q8Label>(4).text().ends_with("00:00:01"));
}

TEST(NightBattle, ColoursThePlacesBySideAndShowsNamesAsPlainText) {
    TestClient game;
    const std::string other = R"({"name": "乙", "score": 5, "battle": 2})";
    game.script(R"(opendialog`YeZhanAshvelXinXi`1`{"rank": {"1": )" + other + R"(, "2": )" + other + R"(, "3": )" + other + "}}");
    game.script(R"(opendialog`YeZhanAshvelXinXi`1`{"rank": {"1": {"name": "[3区]<u>甲", "score": 9, "battle": 0}, "3": )" +
                other + "}}");

    std::vector<std::string> lines;
    for (DisplayObject* child : YeZhanAshvelXinXi::getme().get<Q8ListBox>(15).getContents().children())
        if (auto* row = dynamic_cast<Row*>(child)) lines.push_back(row->get<Q8Label>(17).text() + row->get<Q8Label>(35).text());
    constexpr Ink blue{0x00CCFF};
    // Battle 0 matches this client's own side and 2 doesn't, hence blue and red. The name loses
    // its "[3区]" prefix, and its "<u>" must appear as text, not act as markup.
    EXPECT_EQ(lines, (std::vector{blue("1") + blue(escapeMarkup("<u>甲")), red("3") + red("乙")}));
}
