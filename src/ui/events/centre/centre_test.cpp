/*
 * Tests the activity centre and its side panels from the outside: scripts stand for the server's
 * messages, taps and drags for the player, and the checks read labels, visibility and the requests
 * sent. ActivityCentre holds the helpers, and SidePanels adds the names of three more dialogs.
 * Within a test the steps build on each other, since a dialog keeps its rows, choice and wishes
 * from one message to the next, so their order matters.
 */
#include "engine/component/Ink.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Q8UIManager.h"
#include "engine/component/Rows.h"
#include "game/events/ChosenJade.h"
#include "game/hud/Hud.h"
#include "game/items/TestItems.h"
#include "game/quests/Worship.h"
#include "game/scene/MapAnimations.h"

#include <gmock/gmock.h>

#include <ctime>

namespace events {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Texts = std::vector<std::string>;

struct ActivityCentre : testing::Test, items::TestItems {
    static constexpr auto name = "activeDialog";

    // The command begins with the message code, and a backtick parts it from the data: "5`{}"
    // reaches the handler that onCode registered for 5, with an empty object.
    void tell(std::string_view dialog, std::string_view command) {
        script(formatText("opendialog`%s`%s", dialog, command));
        pass(100ms);
    }
    Texts sentBy(const std::function<void()>& action) {
        // Only the number of earlier requests is noted; whatever stands beyond it after the action
        // is new. This relies on requests() growing at its end.
        const auto earlier = std::ssize(requests());
        action();
        pass(100ms);
        const Texts all = requests();
        return {all.begin() + earlier, all.end()};
    }
    Texts sentByOpening() {
        return sentBy([this] { script("opendialog`ui_activeDialog"); });
    }
    Texts sentByTap(std::string_view dialog, int id) {
        return sentBy([&] { tap(dialog, id); });
    }
    // The entries are spliced into the inner object, so the caller passes bare members without the
    // outer braces.
    void hint(std::string_view entries) {
        script(formatText(R"(opendialog`IconTip`1`{"activity": {"activity": {"content": {%s}}}})", entries));
    }

    static int page() { return control<Q8Tab>(name, 20).selectindex(); }
    // Seconds since 1970, for an hour in the device's time zone.
    static i64 timeAt(int hour) {
        // The other fields stay zero, and tm_year counts from 1900, so this is 1 January 2000.
        // mktime reads it as local time, and the page turns it back into a local minute of the
        // day: hour 20 gives minute 1200 in any time zone.
        std::tm day{};
        day.tm_year = 100;
        day.tm_mday = 1;
        day.tm_hour = hour;
        return std::mktime(&day);
    }
    static Texts column(std::string_view dialog, int list, int label) {
        Texts texts;
        // Reads one label from each row, in the order of the children. The cast is unchecked, so
        // the list may hold nothing but rows.
        control(dialog, list).eachControl([&](Q8Component& row) {
            texts.push_back(static_cast<Row&>(row).get<Q8Label>(label).text());
        });
        return texts;
    }
};

TEST_F(ActivityCentre, OpensWhereItsHintsSayUnlessItsFirstPageWasWishedFor) {
    // Data for a centre that is not open must not open it.
    tell(name, "5`{}");
    EXPECT_FALSE(Q8UIManager::getme().findDialog(name));
    // With these hints the landing passes through the limited-time tab and ends on the daily
    // tasks, hence two requests in that order and page 1.
    hint(R"("1": {"t2": "xshd", "st": 0}, "2": {"t2": "rchd", "st": 0})");
    EXPECT_THAT(sentByOpening(), ElementsAre("LimitActivities()", "DailyTaskClientOpen()"));
    EXPECT_EQ(page(), 1);
    EXPECT_FALSE(control(name, 22).hintPanel());

    tell(name, "hide");
    // Here the landing both passes and ends on the limited-time tab. Only this case reports the
    // hint as seen, which accounts for the TiShi_Set request, while the badge still shows.
    hint(R"("1": {"t2": "xshd", "st": 1})");
    EXPECT_THAT(sentByOpening(), ElementsAre("LimitActivities()", "TiShi_Set(activity,activity,xshd)"));
    EXPECT_EQ(page(), 0);
    EXPECT_TRUE(control(name, 22).hintPanel());

    // The hint now points to the daily tasks, but the shortcut has wished for the first page. That
    // wish outlasts the hiding, so the next opening asks for the limited-time activities alone.
    hint(R"("1": {"t2": "rchd", "st": 1})");
    tell("LimitedActShortCut", "");
    tell(name, "hide");
    EXPECT_THAT(sentByOpening(), ElementsAre("LimitActivities()"));
    EXPECT_EQ(page(), 0);
    tell(name, "8");
    EXPECT_FALSE(Q8UIManager::getme().findDialog(name));
}

TEST_F(ActivityCentre, ListsTodaysActivitiesByTheirTimesAndJoinsTheOneThatWasTouched) {
    const auto names = [] { return column(name, 209, 200); };
    openDialog(name);
    // Before the server's first answer the page lists the whole string table; the size is kept to
    // show later that an answer shortens the list.
    const std::size_t all = names().size();
    // The time comes as a string here and as a number below, and the states as an array here and
    // as an object below; both forms must work. Id 999 is not in the string table and gets no row.
    tell(name,
         formatText(R"(4`{"now": "%d", "state": [{"id": 5}, {"id": 3}, {"id": 12}, {"id": 13}, {"id": 999}]})", timeAt(20)));
    EXPECT_THAT(names(), ElementsAre("跨服战场", "全城夜战", "子夜寻宝", "伽蓝神殿"));
    // The server names 12 before 5, yet 5 is listed first: at 19:00 it is running, while 12 does
    // not begin until 20:00.
    const std::string evening = formatText(R"(4`{"now": %d, "state": {"1": {"id": 12}, "2": {"id": 5}}})", timeAt(19));
    tell(name, evening);
    EXPECT_THAT(names(), ElementsAre("伽蓝神殿", "全城夜战"));
    EXPECT_LT(names().size(), all);

    const auto row = [](std::size_t index) -> Row& {
        return dynamic_cast<Row&>(*control<Q8TouchSheet>(name, 209).getContents().children().at(index));
    };
    EXPECT_FALSE(row(1).get<Q8Button>(199).visible());
    // Touches the second row outside its join button, which selects activity 12. The same message
    // then rebuilds the rows, and the details must still be those of 12 rather than of the first
    // row.
    tap(row(1).get<Q8Label>(203));
    tell(name, evening);
    EXPECT_EQ(textOf(name, 210), "20:00-20:30") << "the chosen one stays";
    Q8Button& join = row(0).get<Q8Button>(199);
    // The finger goes down on the button but moves 100 away before it lifts, so this must not
    // count as a tap.
    EXPECT_THAT(sentBy([&] { drag(join.centreOnStage(), {0, -100}); }), ElementsAre()) << "the finger scrolls";
    EXPECT_THAT(sentBy([&] { tap(join); }), ElementsAre("LimitActivitiesJoin(5)"));
    EXPECT_FALSE(Q8UIManager::getme().findDialog(name));
}

TEST_F(ActivityCentre, AsksAgainWhenAnActivityBeginsWhileThePlayerSeesTheList) {
    // The values are sent as the state in the message: 0 for an end, 1 for a beginning.
    enum { ends, begins };
    const auto sentWhenOne = [this](int state) {
        return sentBy([&] { script(formatText(R"(opendialog`control`70`{"id": 5, "state": %d})", state)); });
    };
    me().setLevel(40);
    openDialog(name);
    pass(1s);
    EXPECT_THAT(sentWhenOne(begins), ElementsAre("LimitActivities()"));
    pass(1s);
    EXPECT_THAT(sentWhenOne(ends), IsEmpty()) << "the next row would move under the finger";
    // The daily tasks now cover the list, so a beginning no longer makes the page ask.
    tap(name, 21);
    pass(1s);
    EXPECT_THAT(sentWhenOne(begins), IsEmpty());
}

TEST_F(ActivityCentre, TheRowOfTheWorshipLeadsToATalkWithTheStatue) {
    openDialog(name);
    // At noon activity 7 is running, which is what makes its join button visible for the tap.
    tell(name, formatText(R"(4`{"now": %d, "state": [{"id": 7}]})", timeAt(12)));
    tap(dynamic_cast<Row&>(*control<Q8TouchSheet>(name, 209).getContents().children().at(0)).get<Q8Button>(199));
    EXPECT_TRUE(quests::Worship::getme().m_bNpcMsg_7002);
}

TEST_F(ActivityCentre, ADungeonReturnsToItsPlaceOnceTheServerTellsOfIt) {
    const auto names = [] { return column(name, 192, 155); };
    openDialog(name, {.page = "materials"});
    EXPECT_EQ(names().size(), 5u);
    // The ids come as a number and as a string, and 77 lies beyond the last dungeon. The rows
    // follow the ids, so 1 stands before 3 although it was sent second.
    tell(name, R"(6`{"1": {"id": 3, "curcnt": 0, "maxcnt": 1}, "2": {"id": "1", "curcnt": 0, "maxcnt": 1}, "3": {"id": 77}})");
    EXPECT_THAT(names(), ElementsAre("黑铁矿洞", "玄武祠"));
    // This message names only dungeon 2. It must appear between 1 and 3, and those two keep the
    // counts from the message before.
    tell(name, R"(6`{"1": {"id": 2, "curcnt": 1, "maxcnt": 2}})");
    EXPECT_THAT(names(), ElementsAre("黑铁矿洞", "落羽崖", "玄武祠"));
    EXPECT_THAT(column(name, 192, 156), ElementsAre("0/1", "1/2", "0/1"));
}

TEST_F(ActivityCentre, UnfinishedTasksStandFirstAndUntoldOnesDoNotShow) {
    openDialog(name, {.page = "activeness"});
    // Task 3 is sent first but is done at 2 of 2, so it goes last; task 1 at 9 of 10 still counts
    // as unfinished. The ids arrive out of order to show that the page does the sorting.
    tell(
        name,
        R"(7`{"value": 5, "maxvalue": 100, "wardtab": [], "tab": {"1": {"id": 3, "cur": 2, "max": 2}, "2": {"id": 5, "cur": 0, "max": 1},
                     "3": {"id": 1, "cur": 9, "max": 10}, "4": {"id": 4, "cur": 0, "max": 2}, "5": {"id": 2, "cur": 0, "max": 2}}})");
    EXPECT_THAT(column(name, 186, 172), ElementsAre("完成功勋任务(9/10)", "扫荡材料副本(0/2)", "挑战个人首领(0/2)",
                                                    "强化任意装备(0/1)", "参加限时活动(2/2)"));
}

TEST_F(ActivityCentre, TheCardJoinsItsActivityAndMostlyGoes) {
    constexpr auto card = "XianShiHuoDong";
    expectError("a text is missing ActiveDialog"); // the sample has no activities 6 and 10
    const struct {
        int activity;
        Texts requests;
        // Whether the card is still open after the player has joined.
        bool stays;
    } cases[] = {{4, {"JQBG_JINRU()"}, true},
                 {10, {"LimitActivitiesJoin(10)"}, true},
                 {12, {"YeZhanMoveToMap()"}, false},
                 {8, {"LimitActivitiesJoin(8)"}, false},
                 {7, {R"(xfxmove(CHECK,1003~62~82~"findpoint`1003`62`82`",1,1))", "LimitActivitiesJoin(7)"}, false}};
    for (const auto& one : cases) {
        tell(card, "1`" + toText(one.activity));
        answer();
        EXPECT_EQ(sentByTap(card, 46), one.requests);
        EXPECT_EQ(dialogIsShown(card), one.stays) << one.activity;
        // Only activity 7 starts the talk with the statue. It stands last in the list, so the
        // cases before it run while the flag is still unset.
        EXPECT_EQ(quests::Worship::getme().m_bNpcMsg_7002, one.activity == 7);
    }

    // Activity 6 sends the player to the centre: the card opens that dialog and hides itself
    // instead of joining anything.
    tell(card, "1`6");
    answer();
    tap(card, 46);
    EXPECT_TRUE(dialogIsShown(name) && !dialogIsShown(card));
}

TEST_F(ActivityCentre, SomeActivitiesHaveADialogInPlaceOfTheCard) {
    items::stItem jade = item(1, 398, 1);
    // The jade is put in the bag with room left and then filled up to 10 of 10, so that the dialog
    // in the last case has a full jade to show.
    jade.maxExp = 10;
    update(items::TYPE_BAG, jade);
    jade.curExp = 10;
    update(items::TYPE_BAG, jade);
    frame();
    // The number after the comma picks among the dialogs of activity 9; an argument without one,
    // such as "13", counts as index 0.
    const std::pair<std::string, std::string> cases[] = {{"9,1", "LczbOpenDialog"},
                                                         {"9,2", "GuildMiJing"},
                                                         {"9,0", "GuildShouhu"},
                                                         {"13", "KuaFuZhanChang"},
                                                         {"999", "SuperExpJade"}};
    for (const auto& [activity, dialog] : cases) {
        openDialog("XianShiHuoDong", {.argument = activity});
        EXPECT_TRUE(dialogIsShown(dialog)) << activity;
        // The card was asked for by name, but it must give way to the other dialog.
        EXPECT_FALSE(dialogIsShown("XianShiHuoDong"));
        pass(100ms);
    }
    EXPECT_EQ(requests().back(), "SendExpYuTodayCount()") << "the jade's terms are asked for";
}

TEST_F(ActivityCentre, TheShortcutOpensTheAnnouncedActivityOnceItBegins) {
    script("opendialog`control`192+0+25=1=1=main_meiribizuo=x+24=1=2=main_qifu=x");
    script("opendialog`control`19+25+24");
    // Icon 24 goes first because it must open nothing; in the other order the card from 25 would
    // still be on show when 24 is checked.
    for (const auto& [icon, opened] : {std::pair{24, false}, {25, true}}) {
        script(formatText(R"(opendialog`control`20`{"id": %d, "time": 0})", icon));
        tell("LimitedActShortCut", "");
        EXPECT_EQ(dialogIsShown("XianShiHuoDong"), opened);
    }
    EXPECT_EQ(textOf("XianShiHuoDong", 41), "泡点练功");
}

struct SidePanels : ActivityCentre {
    static constexpr auto ranking = "ActRankInfoDialog", boss = "BaiGuZhanJiangInfo", training = "PaoDianLianGong";
};

TEST_F(SidePanels, EveryFifthNightRankingIsShown) {
    Texts shown;
    // Eleven numbers cover two full groups of five and the start of a third: the panel changes at
    // 1, 6 and 11, and keeps its old score in between.
    for (int number = 1; number <= 11; ++number) {
        script(formatText("guildwar`15+0:[12区]<b>+%d", number));
        pass(20ms);
        shown.push_back(column(ranking, 15, 18).at(0));
    }
    // Builds the expected label text, colour included, since text() returns the mark-up as well.
    const auto score = [](int number) { return Ink{0xFF9900}(toText(number)); };
    EXPECT_THAT(shown, ElementsAre(score(1), score(1), score(1), score(1), score(1), score(6), score(6), score(6), score(6),
                                   score(6), score(11)));
    // The district in brackets is cut from the name, and the rest is escaped, so that "<b>" shows
    // as letters instead of turning the text bold.
    EXPECT_THAT(column(ranking, 15, 17), ElementsAre(Ink{0xFF9900}(escapeMarkup("<b>"))));
}

TEST_F(SidePanels, AShorterTownRankingLeavesNothingOfTheLast) {
    script("guildwar`16+1+2+a,1+b,2+c,3");
    // Two entries follow three, so a row left over from the first ranking would show up as a
    // third. The player's own row is green. 9999 stays as it is, while 10001 is rounded up to 2万.
    script("guildwar`16+120+3+[1区]我,9999+b,10001");
    pass(100ms);
    const Ink other{0xFF9900};
    EXPECT_THAT(column(ranking, 15, 17), ElementsAre(green("我"), other("b")));
    EXPECT_THAT(column(ranking, 15, 18), ElementsAre(green("9999"), other("2万")));
    EXPECT_EQ(textOf(ranking, 12) + '/' + textOf(ranking, 14), "120/3");
}

TEST_F(SidePanels, AFloorNamesTheMapLightsItsGatesAndIsLeftByItsOwnRequest) {
    // The plain map name is read first, because the floor is later added to it and must finally
    // vanish again.
    const std::string map = textOf("control", 328);
    tell(
        ranking,
        R"(1`{"CENG": 3, "Gate": 0, "TYPE": "HHMJ", "value": "7", "PHB": {"1": {"name": "a", "value": 5}, "2": {"name": "b", "value": 4}}})");
    EXPECT_EQ(textOf("control", 328), map + "3层");
    EXPECT_TRUE(GateMarks::getme().isShowMapGate);
    const struct {
        std::string type, title, request;
    } cases[] = {{"HHMJ", "排行榜 当前三层", "HHMJ_TuiChu()"}, {"HHSH", "积分排行", "HHSH_TuiChu()"}};
    // Both types use the same leave button, but each has its own title and its own request. The
    // tap alone sends nothing; the request goes out only after the player has confirmed.
    for (const auto& [type, title, request] : cases) {
        tell(ranking, formatText(R"(1`{"TYPE": "%s", "PHB": {"1": {"name": "a", "value": 5}}})", type));
        EXPECT_EQ(textOf(ranking, 25), title);
        EXPECT_EQ(column(ranking, 28, 17).size(), 1u);
        EXPECT_THAT(sentByTap(ranking, 21), IsEmpty());
        EXPECT_THAT(sentBy([] { alertdialogmanager::getme().ok(); }), ElementsAre(request));
        answer();
    }
    // The later messages carry no Gate field, and the marks that the first one switched on are off
    // again.
    EXPECT_FALSE(GateMarks::getme().isShowMapGate);
    // Loading another map must take the floor off the map's label.
    server.push(TestMap::record(TestMap::town));
    TestMap::finishLoading(*this);
    frame();
    EXPECT_EQ(textOf("control", 328), map);
}

TEST_F(SidePanels, TheBossBoardHasARowForEachFighter) {
    tell(boss, R"(1`{"state": 1, "mydamage": 19999, "myrank": "2", "1": {"name": "a", "damage": 5}})");
    // Place 2 is sent before place 1, and place 3 holds an empty string instead of an object, so
    // the board has two rows in the order 1, 2.
    tell(
        boss,
        R"(1`{"state": 1, "mydamage": 19999, "myrank": "2", "2": {"name": "b", "damage": 4}, "1": {"name": "a", "damage": 12345}, "3": ""})");
    EXPECT_THAT(column(boss, 15, 17), ElementsAre("a", "b"));
    // Damage is cut off, not rounded: 12345 gives 1.2万, and 19999 gives 1.9万 rather than 2万.
    EXPECT_THAT(column(boss, 15, 18), ElementsAre("1.2万", "4"));
    EXPECT_EQ(textOf(boss, 55), "1.9万");
    tap(boss, 35);
    EXPECT_TRUE(control(boss, 36).visible());
    // The label opened the description; a tap on the description itself closes it.
    tap(boss, 36);
    EXPECT_FALSE(control(boss, 36).visible());
    // Once the fight is over, the message stands in the name's label with its mark-up unchanged,
    // not escaped.
    tell(boss, R"(1`{"state": 0, "1": {"msg": "<u>x</u>", "num": 3}})");
    EXPECT_THAT(column(boss, 15, 17), ElementsAre("<u>x</u>"));
    // Three pieces of item 28 arrive in the bag, and the token count follows without a new message
    // about the boss.
    update(items::TYPE_BAG, item(1, 28, 1, 3));
    frame();
    EXPECT_EQ(textOf(boss, 12), "3");
}

TEST_F(SidePanels, OnlyAClaimableTrainingSpotTakesTaps) {
    // Four entries meet three spots, so the last one is left out. The third has its stata as the
    // string "0", which must be as claimable as the number.
    tell(
        training,
        R"(1`[{"index": 200, "yb": 0, "stata": 0}, {"index": 200, "yb": 50, "stata": 1}, {"index": 200, "yb": 9, "stata": "0"}, {}])");
    pass(400ms);
    EXPECT_EQ(textOf(training, 64) + textOf(training, 65), "免费花费50元宝");
    EXPECT_FALSE(control(training, 68).touchable);
    // The number in the request is that of the spot, counted from 1, and not the reward's index.
    EXPECT_THAT(sentByTap(training, 67), ElementsAre("Pd_lingQu(1)"));
    EXPECT_THAT(sentByTap(training, 69), ElementsAre("Pd_lingQu(3)"));
    // A shorter list must hide the spots that it no longer fills.
    tell(training, R"(1`[{"index": 200, "yb": 0, "stata": 0}])");
    EXPECT_FALSE(control(training, 69).visible());
}

}
}
