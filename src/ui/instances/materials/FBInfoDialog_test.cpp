#include "app/TestClient.h"
#include "engine/component/Ink.h"
#include "engine/component/Q8Animation.h"
#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/Hud.h"
#include "game/instances/SecretRealm.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct InDungeon : TestClient {
    static constexpr const char* name = "FBInfoDialog";

    void run(int kind, std::string_view sign = "", int seconds = 60) {
        script(formatText(R"(opendialog`FBInfoDialog`10,{"KILLCNT": 1, "MAXCNT": 9, "JiangLi": {"2": {"index": 101, "num": 1},
                             "4": {"index": 102, "num": 1}}, "DJS": %d, "TYPE": "%s", "linquneed": {"2": 100}, "ntype": %d})",
                          seconds, sign, kind));
    }
    void code(const std::string& number) { script("opendialog`FBInfoDialog`" + number); }
    InDungeon() { subject = name; }
    std::string timeLeft() { return textOf(14); }
};

constexpr int dungeon = 4101;

void arriveOn(int map) {
    gamemap::getme().m_nMapID = map;
    hud::Hud::getme().special_mapUI_Fun();
}

}

TEST(FBInfoDialog, CountsTheNewestTimeDownToZero) {
    InDungeon game;
    game.run(1);
    EXPECT_FALSE(hud::Hud::getme().iconsOpen);
    game.run(1, "", 5);
    game.pass(6s);
    EXPECT_EQ(game.timeLeft(), "00:00:00");

    game.run(1);
    game.code("3+7");
    game.pass(2s);
    EXPECT_EQ(game.timeLeft(), "00:01:00");
    EXPECT_TRUE(game.control(23).isOnScreen());

    hud::Hud::getme().setUpAnew();
    MapLoader::getme().entered(TestMap::record(dungeon));
    openDialog(game.name, {.page = "running"}); // as the HUD does in the next dungeon
    EXPECT_TRUE(game.control(16).isOnScreen());
}

TEST(FBInfoDialog, ColoursTheDoubleClaimByTheUsualPrice) {
    const struct {
        u32 ingots;
        bool isPrivileged, isGreen;
    } cases[] = {{120, false, true}, {119, false, false}, {84, true, true}, {83, true, false}};
    InDungeon game;
    MainPlayer& player = MainPlayer::getme();
    for (const auto& c : cases) {
        player.m_dwMoney = c.ingots;
        if (c.isPrivileged) player.m_BuffMap[803 + player.nJob()] = {};
        game.run(1);
        game.code("11");
        EXPECT_THAT(game.textOf(22), HasSubstr((c.isGreen ? green : red)("100元宝"))) << c.ingots;
        EXPECT_EQ(game.control<Q8Animation>(39).running(), c.isGreen) << c.ingots;
    }
    game.tap(game.name, 22); // the claim is sent even if its price is red
    EXPECT_THAT(game.requests(), ElementsAre("CLFuben_LingJiang(2)"));
}

// The player was dead when his team won.
TEST(FBInfoDialog, ARevivedPlayerCanStillClaimTheReward) {
    InDungeon game;
    arriveOn(dungeon);
    game.run(1);
    game.code("11");
    hud::Hud::getme().setUpAnew();
    game.tap(game.name, 21);
    game.pass(500ms);
    game.tap(game.name, 21); // before the answer arrives
    EXPECT_THAT(game.requests(), ElementsAre("CLFuben_LingJiang(1)"));
}

TEST(FBInfoDialog, ARunWithoutTimeAndRewardsCanBeLeft) {
    InDungeon game;
    game.code(R"(10,{"KILLCNT": 1, "MAXCNT": 9, "ntype": 1})");
    game.code("1");
    game.tap(game.name, 23);
    EXPECT_THAT(game.requests(), ElementsAre("CaiLiaoFuBenLikai()"));
}

TEST(FBInfoDialog, OffersMultiplesUntilItIsFoldedOrTheRewardIsClaimed) {
    InDungeon game;
    game.run(2);
    game.code("11");
    game.tap(game.name, 22);
    game.tap(game.name, 37);
    game.dealWithAll();
    game.tap(game.name, 5);
    game.tap(game.name, 5);
    EXPECT_FALSE(game.control(29).visible());
    game.tap(game.name, 21);
    EXPECT_THAT(game.requests(), ElementsAre("CLFuben_LingJiang(5)", "CLFuben_LingJiang(1)"));
    game.tap(game.name, 22);
    game.code("1");
    EXPECT_FALSE(game.control(29).visible());
}

TEST(FBInfoDialog, LeavesByItsKindOrSign) {
    const struct {
        int kind;
        std::string sign, mjlv;
        std::vector<std::string> sent;
    } cases[] = {{2, "JYMJ", "", {"CaiLiaoFuBenLikai()"}},
                 {0, "JYMJ", "", {"FB_JingYingMiJing_TuiChu(2)"}},
                 {0, "JYMJ", "1", {"FB_JingYingMiJing_TuiChu(1)"}},
                 {0, "", "", {}}};
    for (const auto& c : cases) {
        InDungeon game;
        arriveOn(dungeon);
        gamemap::getme().m_nMapID = 4119;
        instances::SecretRealm::getme().mjlv = c.mjlv;
        game.run(c.kind, c.sign);
        game.tap(game.name, 16);
        EXPECT_THAT(game.requests(), testing::IsEmpty());
        alertdialogmanager::getme().ok();
        EXPECT_EQ(game.requests(), c.sent);
        EXPECT_FALSE(dialogIsShown(game.name));
        EXPECT_FALSE(hud::Hud::getme().isCopy());
    }
}

TEST(FBInfoDialog, LeavingFreesTheHudForAMapWithoutARow) {
    constexpr int mapWithoutRow = 4711;
    InDungeon game;
    const hud::Hud& hud = hud::Hud::getme();
    arriveOn(dungeon);
    game.run(1);
    game.code("1");
    ASSERT_FALSE(hud.shown().questArea);

    game.tap(game.name, 23);
    EXPECT_FALSE(dialogIsShown(game.name));
    arriveOn(mapWithoutRow);
    EXPECT_TRUE(hud.shown().questArea);
}
