#include "app/TestClient.h"
#include "game/creatures/TestCreatures.h"
#include "game/guide/guideManager.h"
#include "game/quests/TestQuests.h"
#include "ui/instances/valley/DravelGu.h"
#include "ui/instances/valley/valleyEntries.h"

#include <gtest/gtest.h>

using namespace instances;

namespace {

struct InTheValley : TestClient {
    InTheValley() {
        subject = "DravelGu";
        stage.StageHeight = 1024; // a tablet's
        enter(gamemap::DVG_MapId);
        for (const CreatureId id : {1036, 1037}) {
            auto post = TestCreatures::monster(id, {int(id) - 1018, 10}, 140000);
            post.feature.common.Feature.dress = 40;
            server.push(post);
        }
        pass(100ms);
    }
    void enter(int map) {
        server.push(InitGameStageDecoder{.location = {map, 20, 12}, .dwTmpId = 1, .dwMapFileID = TestMap::cave});
        TestMap::finishLoading(*this);
        server.push(AvaterStageReadyEncoder{});
        pass(1s);
    }
    void send(const std::string& codeAndData) { script("opendialog`DravelGu`" + codeAndData); }
    void press(int id) {
        tap(id);
        pass(100ms);
    }
    void touchPost(CreatureId id) {
        PlayerController::getme().touchDown({}, id);
        pass(100ms);
    }
    std::string sent() { // what was sent since the last call
        std::string all;
        for (const std::string& request : requests()) all += request;
        server.forget();
        return all;
    }
};

}

TEST(Valley, PutsTheChosenGuardOnTheTouchedPost) {
    InTheValley game;
    EXPECT_NE(game.sent().find("NewPlayerBubble(250"), std::string::npos);
    game.touchPost(1036);
    EXPECT_EQ(shownNotice(), "请选择防御塔");
    game.press(39);
    game.touchPost(1036);
    game.touchPost(1037);
    EXPECT_EQ(game.sent(), "DVG_JiHuo(3,1036)DVG_JiHuo(3,1037)");
    EXPECT_EQ(MainPlayer::getme().selected(), nullptr);
}

TEST(Valley, TheTutorialTakesOnlyWhatItPointsAt) {
    InTheValley game;
    game.sent();
    for (int again = 0; again < 2; ++again) game.script("opendialog`guideManager`250");
    for (const int id : {38, 39, 40, 41, 54}) game.press(id);
    game.touchPost(1037);
    EXPECT_EQ(game.textOf(119), "点击选择电守卫");

    for (const int id : {37, 38, 54}) game.press(id);
    game.touchPost(1036);
    EXPECT_EQ(game.sent(), "");
    EXPECT_FALSE(game.control(103).visible());

    game.touchPost(1037);
    EXPECT_EQ(game.sent(), "DVG_JiHuo(1,1037)");
    EXPECT_EQ(guide::guideManager::getme().CurGuideId, 101);
    EXPECT_FALSE(game.control(121).visible());
}

TEST(Valley, OffersTheFastFinishOnceALongRunHasBegun) {
    const struct {
        int wave, waves;
        std::string request;
    } cases[] = {{1, 10, "DVG_FinishInfo()"}, {0, 10, "DVG_BEGIN_SG()"}, {1, 9, "DVG_BEGIN_SG()"}};
    InTheValley game;
    game.sent();
    for (const auto& c : cases) {
        game.send(formatText(R"(10`{"CURCNT_DVG": 0, "MAXCNT_DVG": 6, "CUR_BOSHU": %d, "MAX_BOSHU": %d, "GET_JINGYAN": 0,
                                    "LOSE_JINGYAN": 0, "DJS": 0})",
                             c.wave, c.waves));
        game.answer();
        game.press(41);
        EXPECT_EQ(game.sent(), c.request);
        EXPECT_EQ(game.textOf(70), green("已结束"));
    }
    game.send(R"(1`{"percent": 0.555, "exp": 5000000000, "subexp": 70, "gold": 500, "viplvl": 1})");
    EXPECT_NE(game.textOf(131).find("56%<br><br>"), std::string::npos);
    EXPECT_NE(game.textOf(131).find("5000000000+70"), std::string::npos);
}

TEST(Valley, BuysWhatItShows) {
    InTheValley game;
    game.sent();
    EXPECT_LT(game.control(76).centreOnStage().y, stageHeight());
    game.press(76);
    game.send(R"(20`{"1": 0, "2": 30})");
    for (const int id : {93, 92, 92}) game.press(id);
    EXPECT_EQ(game.textOf(95), "90");
    game.press(97);
    EXPECT_EQ(game.sent(), "DVG_GouMai_clientopen(20063)DVG_GouMai_SHOUWEI(20063,2,3)");

    game.send(R"(20`{"1": 3000000000, "2": 0})");
    for (int i = 0; i < 120; ++i) game.control<Q8Button>(92).callclick();
    EXPECT_EQ(game.textOf(91), "99");
    EXPECT_EQ(game.textOf(95), "297000000000");
    game.dealWithAll();
    for (const int id : {77, 78}) game.press(id);
    game.send(R"(20`{"1": 10, "2": 0})"); // the price of the first item, which arrives late
    EXPECT_FALSE(game.control(81).visible());

    for (const int id : {100, 77, 79}) game.press(id);
    EXPECT_EQ(
        game.sent(),
        "DVG_GouMai_clientopen(20064)DVG_GouMai_clientopen(20065)DVG_GouMai_SHOUWEI(20064,2,1)DVG_GouMai_SHOUWEI(20066,1,1)");
}

TEST(Valley, AsksToLeaveOnceAfterTheEnd) {
    enum Meanwhile { waits, collects, changesMap, isTidiedAway };
    for (const Meanwhile meanwhile : {waits, collects, changesMap, isTidiedAway}) {
        InTheValley game;
        game.pass(10s);
        game.send("11");
        game.pass(1500ms);
        EXPECT_EQ(game.textOf(113), "领奖4s");
        if (meanwhile == collects) game.press(113);
        if (meanwhile >= changesMap) game.enter(TestMap::cave);
        if (meanwhile == isTidiedAway) game.script("opendialog");
        EXPECT_EQ(dialogIsShown("DravelGu"), meanwhile == waits);
        game.pass(6s);
        EXPECT_EQ(std::ranges::count(game.requests(), "DVG_TuiChu()"), 1) << meanwhile;
        EXPECT_FALSE(dialogIsShown("DravelGu"));
    }
}

TEST(Valley, Code30CreatesNothing) {
    TestClient game;
    game.script(R"(opendialog`DravelGu`30`{"isQuest": 1, "GET_JINGYAN": 5})");
    EXPECT_EQ(DravelGu::live(), nullptr);
}

TEST(ValleyResult, GuidesToTheSecondOfTwoFreeRows) {
    for (const std::string third : {"", R"(, "3": {"needrmb": 30})"}) {
        TestClient game;
        game.script(R"(opendialog`DravelGuJieShu`1`{"isQuest": 1, "GET_JINGYAN": 2000000000, "LOSE_EXP": 0,
                       "LingQuNeed": {"2": {"needrmb": 20}, "1": {"needrmb": 0})" +
                    third + "}}");
        game.pass(1s);
        Q8Panel& pointer = DravelGuJieShu::getme().get<Q8Panel>(52);
        Row* row = pointer.within<Row>();
        ASSERT_TRUE(row);
        EXPECT_EQ(std::ranges::count_if(row->parent()->children(), &DisplayObject::visible), 2);
        EXPECT_EQ(row->get<Q8Label>(39).text(), "双倍经验");
        EXPECT_EQ(row->get<Q8Label>(47).text(), "4000000000");
        EXPECT_EQ(row->get<Q8Label>(56).text(), "免费");
        game.server.close();
        game.tap(row->get<Q8Button>(44).centreOnStage());
        EXPECT_TRUE(pointer.isOnScreen());
        game.comeBack();
        game.server.forget();
        game.pass(doubleTapTime);
        game.tap(row->get<Q8Button>(44).centreOnStage());
        EXPECT_EQ(game.requests(), std::vector{"DVG_LingQu_JingYan(2)"s});
        EXPECT_FALSE(pointer.isOnScreen());
    }
}

TEST(ValleyResult, IsStillThereAfterATalk) {
    TestClient game;
    game.script(R"(opendialog`DravelGuJieShu`1`{"isQuest": 0, "GET_JINGYAN": 1, "LOSE_EXP": 0, "LingQuNeed": {}})");
    game.script(R"(opendialog`DravelGuDialog`1`{"DVG_OPENLV": 40, "DVG_MAXCNT": 2, "DVG_CNT": 2})");
    game.pass(1s);
    EXPECT_TRUE(dialogIsShown("DravelGuJieShu"));
}

TEST(ValleyResult, AClaimLeadsOnOnlyInTheValleysCompletedQuest) {
    const struct {
        int quest, status;
        std::string asked;
    } cases[] = {{782, quests::QUESTCOMPLETED, "Go()"}, {782, quests::QUESTDOING, ""}, {781, quests::QUESTCOMPLETED, ""}};
    for (const auto& c : cases) {
        quests::TestQuests game;
        game.give(game.quest(c.quest, quests::MAINQUEST_ID, c.status));
        game.script(R"(opendialog`DravelGuJieShu`1`{"isQuest": 1, "GET_JINGYAN": 1, "LOSE_EXP": 0, "LingQuNeed": {}})");
        game.pass(3s);
        game.asked();
        game.script("opendialog`DravelGuJieShu`2");
        EXPECT_EQ(DravelGuJieShu::live(), nullptr);
        EXPECT_EQ(game.asked(), c.asked) << c.quest << ' ' << c.status;
    }
}
