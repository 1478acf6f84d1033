#include "ui/instances/materials/CLFB.h"

#include "game/items/TestItems.h"
#include "game/script/formats.h"

#include <gmock/gmock.h>

using namespace instances;
using testing::ElementsAre;

namespace {

struct AtTheDungeons : items::TestItems {
    AtTheDungeons() { openDialog("CLFB"); }

    // Only the data of dungeon 1 contain its cost in scrolls.
    void open(int dungeon, int entriesLeft, int openingLevel = 1) {
        CLFB::getme().openDungeon(dungeon);
        script(formatText(R"(opendialog`CLFB`1`{"FuBenIndex": %d, "leftcnt": %d, "openlv": %d, "caninto": 0, "name1": "洞",
                             %s "jiangli": [{"index": 200, "num": 5, "bing": 1}], "ntype": 2,
                             "linquneed": {"5": 100}})",
                          dungeon, entriesLeft, openingLevel, dungeon == 1 ? R"("need": [{"num": 1}],)" : ""));
        pass(500ms);
    }
    void list(const std::vector<int>& dungeons) {
        std::string entries;
        for (int place = 0; const int index : dungeons)
            entries += formatText(R"(%s"%d": {"index": %d, "name": "%d", "name1": "", "openlv": 1, "caninto": 0, "leftcnt": 2})",
                                  entries.empty() ? "" : ", ", ++place, index, index);
        script("opendialog`CLFB`3`{" + entries + '}');
    }
    void press(int button) {
        tap("CLFB", button);
        pass(100ms);
    }
    static bool shows(int id) { return CLFB::getme().find(id)->visible(); }
};

}

TEST(MaterialDungeons, ASweepTakesAnEntryAndAScroll) {
    AtTheDungeons game;
    game.open(1, 0);
    game.press(56);
    EXPECT_EQ(shownNotice(), "当日已无进入次数");
    game.open(1, 2);
    game.press(56);
    EXPECT_EQ(shownNotice(), "对不起您身上的副本卷轴不足");
    EXPECT_TRUE(dialogIsShown("BuyItemInfo"));
    EXPECT_FALSE(game.shows(70));
    closeDialog("BuyItemInfo");

    game.give({game.item(1, 65, 0, 3)});
    game.pass(100ms);
    EXPECT_EQ(CLFB::getme().get<Q8Label>(47).text(), "3/1");
    // Button 69 claims 5 times the reward in dungeon 1 and twice the reward elsewhere, whatever its caption says.
    const struct {
        int dungeon, button;
        std::string claim;
    } cases[] = {{1, 70, "1,1"}, {1, 69, "1,5"}, {2, 69, "2,2"}};
    for (const auto& c : cases) {
        game.open(c.dungeon, 2);
        game.press(56);
        EXPECT_FALSE(game.shows(57));
        game.pass(300ms);
        game.press(c.button);
        EXPECT_EQ(game.requests().back(), "CaiLiaoFuBen_OneKey(" + c.claim + ")");
        game.pass(300ms);
        game.press(c.button == 70 ? 56 : 57); // in haste: the claim button was there
        EXPECT_TRUE(game.shows(57));
        EXPECT_EQ(game.requests().back(), "CaiLiaoFuBen_OneKey(" + c.claim + ")");
        game.answer();
        game.press(57);
        EXPECT_EQ(game.requests().back(), formatText("Into_CLFuben(%d)", c.dungeon));
    }

    game.open(1, 2);
    const auto before = std::ranges::count(game.requests(), "CaiLiaoFuBen_OneKey(1,5)");
    for (const int button : {56, 69, 56, 69}) { // two sweeps in a steady rhythm, while the line is slow
        game.press(button);
        game.pass(300ms);
    }
    EXPECT_EQ(std::ranges::count(game.requests(), "CaiLiaoFuBen_OneKey(1,5)"), before + 2);
}

TEST(MaterialDungeons, OpenAtTheirLevelBeforeThePlayersEyes) {
    AtTheDungeons game;
    game.script(R"(opendialog`CLFB`3`{"1": {"index": 1, "name": "", "name1": "", "openlv": 11, "caninto": 0, "leftcnt": 2}})");
    game.open(1, 2, 11);
    const Q8Button& fight = CLFB::getme().get<Q8Button>(57);
    EXPECT_FALSE(fight.enabled());
    game.me().setLevel(11);
    game.pass(100ms);
    EXPECT_TRUE(fight.enabled());
    CLFB::getme().find(64)->eachControl([&](Q8Component& control) {
        if (Row* row = dynamic_cast<Row*>(&control)) {
            EXPECT_EQ(row->get<Q8Label>(7).text(), "今日剩余" + GREEN_COLOR("2") + "次");
        }
    });
    EXPECT_EQ(game.requests().size(), 2u) << "it asks for nothing again";
}

TEST(MaterialDungeons, ATapIsForTheDungeonThatShows) {
    AtTheDungeons game;
    game.open(1, 2);
    CLFB::getme().openDungeon(2);
    game.pass(500ms);
    game.press(57);
    game.script(
        R"(opendialog`CLFB`1`{"FuBenIndex": 1, "leftcnt": 2, "openlv": 1, "caninto": 0, "linquneed": {}})"); // a late answer
    game.press(57);
    EXPECT_EQ(game.requests().back(), "OpenNpc_CLFuben(2)");
    game.open(2, 2);
    game.press(57);
    EXPECT_EQ(game.requests().back(), "Into_CLFuben(2)");
}

TEST(MaterialDungeons, ABoundRewardShowsAsBound) {
    AtTheDungeons game;
    game.open(1, 2);
    std::vector<int> bindings;
    CLFB::getme().find(67)->eachControl([&](Q8Component& control) {
        if (itembox* cell = dynamic_cast<itembox*>(&control)) bindings.push_back(cell->getStitem().btBinding);
    });
    EXPECT_THAT(bindings, ElementsAre(1));
}

TEST(MaterialDungeons, ATapOpensItsDungeonThoughTheListIsToldAnew) {
    AtTheDungeons game;
    game.list({7, 8});
    std::vector<Point> buttons;
    CLFB::getme().find(64)->eachControl([&](Q8Component& control) {
        if (Row* row = dynamic_cast<Row*>(&control)) buttons.push_back(row->get<Q8Button>(11).centreOnStage());
    });
    const Point eight = buttons.at(1);
    game.touch(Touch::began, eight);
    game.list({9, 8});
    game.pass(50ms);
    game.touch(Touch::ended, eight);
    EXPECT_EQ(game.requests().back(), "OpenNpc_CLFuben(8)");
}

TEST(MaterialDungeons, AllShowInTheNewOrderWhenTheListIsToldAnew) {
    AtTheDungeons game;
    for (const auto& dungeons : {std::vector{7, 8, 9}, {9, 8, 7}, {8, 7}, {7, 6, 9, 8}}) {
        game.list(dungeons);
        std::vector<std::pair<std::string, Point>> rows, wanted;
        CLFB::getme().find(64)->eachControl([&](Q8Component& control) {
            if (Row* row = dynamic_cast<Row*>(&control); row && row->touchable)
                rows.emplace_back(row->get<Q8Label>(60).text(), row->position());
        });
        for (const int index : dungeons) wanted.emplace_back(toText(index), Point{0, 10 + 96 * float(wanted.size())});
        EXPECT_THAT(rows, testing::UnorderedElementsAreArray(wanted));
    }
    game.list({7, 6, 9});
    game.pass(5s);
    CLFB::getme().find(64)->eachControl([&](Q8Component& control) {
        if (Row* row = dynamic_cast<Row*>(&control)) { EXPECT_EQ(row->position().x, 0) << "after a gap has closed"; }
    });
}

TEST(MaterialDungeons, TheLastListShowsAtOnceAfterAClose) {
    AtTheDungeons game;
    game.script(R"(opendialog`CLFB`3`{"1": {"index": 7, "name": "", "name1": "", "openlv": 60, "caninto": 1, "leftcnt": 2},
                                     "2": {"index": 8, "name": "", "name1": "", "openlv": 60, "caninto": 0, "leftcnt": 2},
                                     "3": {"index": 9, "name": "", "name1": "", "openlv": 10, "caninto": 0, "leftcnt": 0}})");
    closeDialog("CLFB");
    game.pass(100ms);
    std::vector<std::string> states;
    CLFB::getme().find(64)->eachControl([&](Q8Component& control) {
        if (Row* row = dynamic_cast<Row*>(&control)) states.push_back(row->get<Q8Label>(7).text());
    });
    EXPECT_THAT(states, ElementsAre(red("(明日)"), GREEN_COLOR("(60级)"), "今日剩余" + RED_COLOR("0") + "次"));
    EXPECT_THAT(game.requests(), ElementsAre("CLFubenStatus()", "CLFubenStatus()"));
}
