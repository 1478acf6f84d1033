#include "app/TestClient.h"
#include "engine/component/Ink.h"
#include "engine/component/Rows.h"
#include "game/combat/autoplay/Looting.h"
#include "game/creatures/TestCreatures.h"
#include "game/hud/Hud.h"
#include "game/instances/SecretRealm.h"
#include "game/items/stItem.h"
#include "game/map/TestMap.h"

#include <gmock/gmock.h>

namespace {

struct Bosses : testing::Test, TestClient {
    using Texts = std::vector<std::string>;

    Q8Dialog& tell(const std::string& dialog, const std::string& message) {
        script("opendialog`" + dialog + "`" + message);
        pass(400ms);
        return *Q8UIManager::getme().creategetmeDialog(dialog);
    }
    void press(std::string_view dialog, int id) {
        tap(dialog, id);
        pass(100ms);
    }
    static std::vector<Row*> rowsIn(Q8Dialog& dialog, int list) {
        std::vector<Row*> all;
        dialog.get<Q8Component>(list).eachControl([&](Q8Component& row) { all.push_back(&dynamic_cast<Row&>(row)); });
        return all;
    }
    static Texts column(Q8Dialog& dialog, int list, int label) {
        Texts all;
        for (Row* row : rowsIn(dialog, list)) all.push_back(row->get<Q8Label>(label).text());
        return all;
    }
};

}

TEST_F(Bosses, ThePersonalBossLeadsOutOnceWhenBeatenAndLooted) {
    for (const int flag : {1, 0, 0}) {
        tell("MyBossInfo", formatText(R"(1`{"monid": 601, "flag": "%d", "item": []})", flag));
        combat::Looting::getme().nothingLeftToPick();
        pass(100ms);
        EXPECT_EQ(requests(), flag == 1 ? Texts{} : Texts{"NewPlayerBubble(100,1,0)"});
    }
}

TEST_F(Bosses, AHomesRowHuntsItsBossUntilThePanelCloses) {
    Q8Dialog& panel = tell("BossInfo", R"(1`{"0": {}, "x": 1, "2": {"name": "乙", "lefttime": 2, "mapid": 1001, "x": 33, "y": 30},
                                              "1": {"name": "甲", "lefttime": 0, "mapid": 1001, "x": 1, "y": 1}})");
    EXPECT_EQ(column(panel, 3, 6), (Texts{green("可击杀"), red("00:00:02")}));
    EXPECT_EQ(panel.get<Q8Panel>(7).height(), 54);

    const Texts& hunted = combat::AutoPlay::getme().m_sFindMonster();
    tap(*rowsIn(panel, 3).at(1));
    EXPECT_EQ(hunted, Texts{"乙"});
    EXPECT_EQ(MapRoute::getme().pathDestination().value().cell, (MapCell{33, 30}));
    pass(20s);
    server.push(TestCreatures::monster(7, MainPlayer::getme().cell() + MapCell{1, 0}, 1, "乙")); // it returns as he waits
    pass(1s);
    EXPECT_FALSE(server.sent<AvatorMagicEncoder>().empty());

    server.push(CretLifestateChangeDecoder{.dwTempID = 7, .curLifeState = 1});
    server.push(TestCreatures::monster(8, MainPlayer::getme().cell() + MapCell{1, 0}));
    PlayerController::getme().touchDown({}, 8);
    pass(1s);
    server.forget();
    pass(3s);
    EXPECT_FALSE(server.sent<AvatorMagicEncoder>().empty()) << "he fights another monster after it";
    panel.Close();
    EXPECT_EQ(hunted, Texts{});
}

TEST_F(Bosses, ThePalaceListsTheSoonestFirstAndReplacesItsList) {
    Q8Dialog& panel = tell("DiXiaGongDianTip", R"(1`[{"monid": 1, "cd": 300}, {"monid": 2, "cd": 2}])");
    pass(2s);
    EXPECT_EQ(column(panel, 10, 6), (Texts{green("已刷新"), red("04:58")}));
    tell("DiXiaGongDianTip", R"(1`[{"monid": 1, "cd": 60}])");
    EXPECT_EQ(column(panel, 10, 6), Texts{red("01:00")});
}

TEST_F(Bosses, EachTypeOfGatekeeperHasItsRequest) {
    for (const auto& [type, button] : {std::pair{"1", 25}, {"1", 26}, {"2", 6}, {"3", 6}}) {
        tell("BossCopy", type);
        press("BossCopy", button);
    }
    EXPECT_EQ(requests(), (Texts{"BZJ_Enter()(1)", "BZJ_Enter()(2)", "DXGD_Enter()(1)", "BZJ_Enter()(2)"}));
}

TEST_F(Bosses, TheTowersEventAndItsBossesKeepTheirOwnTimes) {
    Q8Dialog& tower = tell("SuoYaoTa", "1`5");
    const auto timeOfFirstFloor = [&](std::size_t row) { return column(tower, 23, 29).at(row); };
    for (int i = 0; i < 5; ++i) tell("SuoYaoTa", R"(2`{"1": {"time": 60}})");
    EXPECT_EQ(column(tower, 23, 25).front(), "塔顶");
    EXPECT_NE(timeOfFirstFloor(1).find("00:01:00"), std::string::npos);

    pass(2s);
    EXPECT_TRUE(tower.get<Q8Button>(22).visible());
    pass(1s);
    EXPECT_FALSE(tower.get<Q8Button>(22).visible());
    EXPECT_EQ(column(tower, 23, 25).back(), "塔顶");
    EXPECT_NE(timeOfFirstFloor(0).find("00:00:57"), std::string::npos);
}

TEST_F(Bosses, TheDamageBoardShowsNamesAsPlainTextAndMarksTheOwn) {
    Q8Dialog& panel = tell("ShiJieBossXinXi", R"(2`{"mydamage": 900, "rank": "<br>+5000000000+云无涯+900+"})");
    const Ink others{0xEADF9D};
    EXPECT_EQ(column(panel, 32, 35), (Texts{others(escapeMarkup("<br>")), green("云无涯")}));
    EXPECT_NE(column(panel, 32, 52).front().find("500000"), std::string::npos);
}

TEST_F(Bosses, OnlyEliteAndRiftLevelsAreRememberedAndTheRiftNeedsFiveRebirths) {
    Q8Dialog& realms = tell("SelmMiJing", "1");
    const std::string needs = R"(,{"NeedZSLV": 1, "NeedItem": {"1": {"index": 617, "num": 3}}, "ShowPlane": []})";
    dealWithAll();
    press("SelmMiJing", 3);
    tap(*rowsIn(realms, 73).at(1));
    tell("SelmMiJing", "20" + needs); // a late answer about the first level
    press("SelmMiJing", 91);
    dealWithAll();
    tell("SelmMiJing", "20" + needs);
    press("SelmMiJing", 91);
    press("SelmMiJing", 2);
    pass(doubleTapTime);
    press("SelmMiJing", 75);
    press("SelmMiJing", 4);
    dealWithAll();
    tell("SelmMiJing", "30" + needs);
    MainPlayer::getme().m_nRLevel = 4;
    press("SelmMiJing", 105);
    EXPECT_EQ(shownNotice(), "转生等级不足，5转之后开启");
    EXPECT_EQ(instances::SecretRealm::getme().mjlv, "2");

    MainPlayer::getme().m_nRLevel = 5;
    press("SelmMiJing", 105);
    EXPECT_EQ(instances::SecretRealm::getme().mjlv, "1");
    EXPECT_EQ(requests(),
              (Texts{"FB_JingYingMiJing_clientopen(1)", "FB_JingYingMiJing_clientopen(2)", "FB_JingYingMiJing_JinRu(2)",
                     "SLMJ_Enter(1)", "FB_ShiKongLieHen_clientopen(1)", "FB_ShiKongLieHen_JinRu(1)"}));
}

TEST_F(Bosses, TheRiftIsLeftByTheLevelEnteredOrElseByItsMap) {
    server.push(InitGameStageDecoder{.location = {4113, 14, 24}, .dwTmpId = 1, .dwMapFileID = TestMap::cave});
    TestMap::finishLoading(*this);
    server.push(AvaterStageReadyEncoder{});
    pass(1s);
    for (const auto& [entered, left] : {std::pair{"", "3"}, {"5", "5"}}) {
        instances::SecretRealm::getme().mjlv = entered;
        openDialog("ShiKongLieHenInfo");
        pass(doubleTapTime);
        server.forget();
        press("ShiKongLieHenInfo", 16);
        alertdialogmanager::getme().ok();
        EXPECT_EQ(requests(), Texts{formatText("FB_ShiKongLieHen_TuiChu(%s)", left)});
    }
}

TEST_F(Bosses, TheRealmsDataReplaceTheOldAndLeaveTheTrackerBehind) {
    const std::string stone = R"({"index": 617, "num": 3})";
    Q8Dialog& realms = tell("SelmMiJing", "1");
    tell("SelmMiJing", formatText(R"(20,{"NeedZSLV": 1, "NeedItem": {"1": %s, "7": %s}, "ShowPlane": null})", stone, stone));
    EXPECT_EQ(realms.get<Q8Label>(114).text(), "(3/0)");
    EXPECT_TRUE(realms.get<Q8Panel>(83).visible());
    tell("SelmMiJing", formatText(R"(20,{"NeedZSLV": 1, "NeedItem": {"1": %s}, "ShowPlane": []})", stone));
    EXPECT_EQ(realms.get<Q8Label>(114).text(), "");

    tell("SelmMiJing", formatText(R"(30,{"NeedItem": {"1": %s}, "ShowPlane": {"1": %s}})", stone, stone));
    EXPECT_FALSE(hud::Hud::getme().shown().questArea);
    EXPECT_THAT(realms.get<Q8Label>(100).text(), testing::HasSubstr("拥有<font color='#33ff00'>0<"));
    const stItemRecord bought = items::stItem{.i64ItemID = {1}, .dwBaseID = 617, .dwCount = 3}.record();
    server.push(BagItemUpdateDecoder{items::TYPE_BAG, bought});
    pass(100ms);
    EXPECT_THAT(realms.get<Q8Label>(100).text(), testing::HasSubstr("拥有<font color='#33ff00'>3<"));
    realms.hide();
    EXPECT_TRUE(hud::Hud::getme().shown().questArea);
}
