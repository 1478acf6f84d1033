#include "app/TestClient.h"
#include "engine/component/Ink.h"
#include "game/combat/autoplay/AutoPlay.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Climbing : TestClient {
    Climbing() {
        subject = "ChuangTianGuanXinXi";
        send("show");
    }
    void send(const std::string& codeAndData) { script("opendialog`ChuangTianGuanXinXi`" + codeAndData); }
};

}

TEST(ClimbingTrial, TheSweepTakesItsPriceInIngots) {
    TestClient game;
    game.script(R"(opendialog`ChuangTianGuan`1`{"TZCeng": 12, "MAXCeng": 12, "NEEDZSLV": 2, "NEEDLV": 80, "SHOWITEM": [],
                   "YIJIAN_NEEDYB": 50, "YIJIAN_ISSHOW": 1})");
    game.pass(500ms);
    game.subject = "ChuangTianGuan";
    EXPECT_EQ(game.textOf(24), "已通关全部层数");
    EXPECT_EQ(game.textOf(25), "2转 80级");
    for (const u32 ingots : {49, 50}) {
        MainPlayer::getme().m_dwMoney = ingots;
        game.tap(23);
        game.pass(100ms);
    }
    EXPECT_EQ(shownNotice(), "元宝不足");
    EXPECT_THAT(game.requests(), ElementsAre("CTG_OneKey()"));
}

TEST(ClimbingTrial, EachTapBuysOneMorePotion) {
    Climbing game;
    game.tap(48);
    for (int potion = 0; potion < 3; ++potion) {
        game.pass(400ms);
        game.tap(44);
    }
    EXPECT_EQ(game.requests(), std::vector(3, "CTG_GouMai(13)"s));
}

TEST(ClimbingTrial, TheNextFloorIsAskedForOnceAndNeverAfterLeaving) {
    Climbing game;
    game.send(R"(10`{"CURCENG": 12, "JiangLi": [], "DJS": 60, "MIAOSHANG": 5000015000, "KILLCNT": 1, "MAXCNT": 1})");
    EXPECT_EQ(game.textOf(39), "1.8万");
    EXPECT_EQ(game.textOf(42), "500001.5万");
    EXPECT_TRUE(game.control(32).visible());
    game.send("11");
    game.pass(8s);
    EXPECT_EQ(game.textOf(51), green("已结束"));

    game.send("11");
    game.send(R"(10`{"CURCENG": 13, "JiangLi": [], "DJS": 60, "MIAOSHANG": 0, "KILLCNT": 0, "MAXCNT": 1})");
    game.pass(1s);
    EXPECT_FALSE(game.control(33).visible()) << "the next floor has begun without the count, after a lost connection";
    game.pass(7s);

    game.send("11");
    game.tap(16);
    game.pass(8s);
    game.send("11");
    game.send("12");
    game.pass(8s);
    EXPECT_THAT(game.requests(), ElementsAre("CTG_JinRuNext()", "CTG_TuiChu()", "CTG_TuiChu()"));
}

TEST(ClimbingTrial, EachNextFloorIsAskedForIfItsDataComeBeforeTheOrder) {
    Climbing game;
    const auto tell = [&](int floor, int kills) {
        game.send(formatText(R"(10`{"CURCENG": %d, "JiangLi": [], "DJS": 60, "MIAOSHANG": 0, "KILLCNT": %d, "MAXCNT": 1})", floor,
                             kills));
    };
    for (const int floor : {12, 13, 14}) {
        tell(floor, 1);
        game.send("11");
        tell(floor + 1, 0);
        game.pass(8s);
    }
    EXPECT_EQ(game.requests(), std::vector(3, "CTG_JinRuNext()"s));
}

TEST(ClimbingTrial, TheDelayedHuntOnlySwitchesOn) {
    Climbing game;
    combat::AutoPlay& modes = combat::AutoPlay::getme();
    for (const bool begunMeanwhile : {true, false}) {
        if (modes.m_boAutoHoot()) modes.SetAutoAttack();
        game.send("13");
        EXPECT_FALSE(modes.m_boAutoHoot());
        if (begunMeanwhile) modes.SetAutoAttack(true);
        game.pass(1100ms);
        EXPECT_TRUE(modes.m_boAutoHoot()) << begunMeanwhile;
    }
}
