#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/hud/Hud.h"

#include <gtest/gtest.h>

namespace {

struct InfoPanelCase {
    std::string dialog;
    int foldButton = 5, body = 1;
    enum { left, right } arrowWhileOpen = left;
    bool slides = false; // the body slides off the screen instead of being hidden
    bool hidesTracker = true;
    int leaveButton; // 0: the panel has none
    bool asksInABox = false;
    int confirmButton = 0; // the "yes" button, if the panel itself asks whether to leave
    std::string request;
    std::string data; // "CODE`DATA", for a panel that needs data before it can be left
};

const InfoPanelCase infoPanels[] = {
    {.dialog = "GuildMiJingXinxi",
     .foldButton = 4,
     .arrowWhileOpen = InfoPanelCase::right,
     .hidesTracker = false,
     .leaveButton = 20,
     .request = "HHMJ_TuiChu()"},
    {.dialog = "ShiMuMiGongXinXi", .leaveButton = 38, .asksInABox = true, .request = "MazeLeave()"},
    {.dialog = "ShenWeiCopyDialog",
     .arrowWhileOpen = InfoPanelCase::right,
     .hidesTracker = false,
     .leaveButton = 16,
     .request = "MoYuLeave()"},
    {.dialog = "DravelGu",
     .foldButton = 59,
     .body = 52,
     .arrowWhileOpen = InfoPanelCase::right,
     .leaveButton = 54,
     .confirmButton = 104,
     .request = "DVG_TuiChu()"},

    {.dialog = "ActRankInfoDialog",
     .foldButton = 4,
     .hidesTracker = false,
     .leaveButton = 21,
     .asksInABox = true,
     .request = "HHSH_TuiChu()",
     .data = R"(1`{"TYPE": "HHSH", "PHB": {}})"},
    {.dialog = "BaiGuZhanJiangInfo", .foldButton = 4, .leaveButton = 21, .request = "ChuMoBOSS_Leave()"},

    {.dialog = "YeZhanAshvelXinXi", .foldButton = 4, .slides = true, .leaveButton = 21, .request = "YeZhanLeave()"},
    {.dialog = "JiQingBiGuanXinXi",
     .arrowWhileOpen = InfoPanelCase::right,
     .leaveButton = 42,
     .request = R"(xfxmove(CHECK,1001~61~52~"findpoint`1001`61`52",0,1))"},
    {.dialog = "JiaLanShenDianXinXi", .leaveButton = 33, .request = "JLSD_exit()"},

    {.dialog = "MyBossInfo",
     .arrowWhileOpen = InfoPanelCase::right,
     .leaveButton = 33,
     .asksInABox = true,
     .request = "GeRenBoss_Leave()"},
    {.dialog = "BossInfo", .foldButton = 2, .body = 7, .hidesTracker = false, .leaveButton = 0},
    {.dialog = "DiXiaGongDianTip", .foldButton = 2, .leaveButton = 11, .asksInABox = true, .request = "DXGD_Leave()"},
    {.dialog = "SuoYaoTaXinxi",
     .hidesTracker = false,
     .leaveButton = 16,
     .request = R"(xfxmove(CHECK,1001~61~52~"findpoint`1001`61`52",1,1))"},
    {.dialog = "ShiJieBossXinXi", .arrowWhileOpen = InfoPanelCase::right, .leaveButton = 16, .request = "WorldBoss_Leave()"},
    {.dialog = "ShiKongLieHenInfo",
     .arrowWhileOpen = InfoPanelCase::right,
     .leaveButton = 16,
     .asksInABox = true,
     .request = "FB_ShiKongLieHen_TuiChu()"},

    {.dialog = "ShiLianTaxinxi",
     .arrowWhileOpen = InfoPanelCase::right,
     .hidesTracker = false,
     .leaveButton = 33,
     .asksInABox = true,
     .request = "ChuMoLeave()"},
    {.dialog = "ChuangTianGuanXinXi", .hidesTracker = false, .leaveButton = 16, .request = "CTG_TuiChu()"},
    {.dialog = "KuaFuZhanChangXinxi",
     .arrowWhileOpen = InfoPanelCase::right,
     .hidesTracker = false,
     .leaveButton = 16,
     .asksInABox = true,
     .request = "Cross_Leave(0)"},
};

Q8Dialog& openPanel(TestClient& game, const InfoPanelCase& panel) {
    openDialog(panel.dialog);
    if (!panel.data.empty()) game.script("opendialog`" + panel.dialog + "`" + panel.data);
    game.pass(100ms);
    return *Q8UIManager::getme().creategetmeDialog(panel.dialog);
}

}

TEST(InfoPanels, FoldAndGiveTheTrackerBack) {
    TestClient game;
    const auto trackerShows = [] { return hud::Hud::getme().shown().questArea; };
    for (const InfoPanelCase& c : infoPanels) {
        SCOPED_TRACE(c.dialog);
        Q8Dialog& panel = openPanel(game, c);
        EXPECT_EQ(trackerShows(), !c.hidesTracker);
        EXPECT_NE(panel.get<Q8Button>(c.foldButton).getImageURL(), "");
        for (const bool open : {false, true}) {
            game.tap(c.dialog, c.foldButton);
            game.pass(400ms);
            const bool pointsLeft = open == (c.arrowWhileOpen == InfoPanelCase::left);
            const Q8Panel& body = panel.get<Q8Panel>(c.body);
            EXPECT_EQ(body.visible(), open || c.slides);
            if (c.slides) { EXPECT_EQ(body.x(), open ? 0 : -body.width()); }
            EXPECT_GT(panel.get<Q8Button>(c.foldButton).centreOnStage().x, 0);
            EXPECT_EQ(panel.get<Q8Button>(c.foldButton).getImageURL(), pointsLeft ? "main_lTaskBtn" : "main_rTaskBtn");
        }
        panel.Close();
        game.pass(100ms);
        EXPECT_TRUE(trackerShows());
    }
}

TEST(InfoPanels, ComeBelowAnOpenWindow) {
    TestClient game;
    openDialog("bag");
    const auto inFront = [] { return Q8UIManager::shownDialogs(Layer::dialogs).back()->DialogName(); };
    for (const InfoPanelCase& c : infoPanels) {
        openPanel(game, c);
        EXPECT_EQ(inFront(), "bag") << c.dialog;
    }
    game.script("opendialog`BossSkip`1`30");
    EXPECT_EQ(inFront(), "BossSkip") << "it warns of a transfer";
}

TEST(InfoPanels, LeaveAtOnceOrAfterAsking) {
    TestClient game;
    for (const InfoPanelCase& c : infoPanels) {
        if (c.leaveButton == 0) continue;
        SCOPED_TRACE(c.dialog);
        openPanel(game, c);
        game.pass(doubleTapTime);
        std::vector<std::string> expected = game.requests();
        game.tap(c.dialog, c.leaveButton);
        game.pass(100ms);
        EXPECT_EQ(alertdialogmanager::getme().shown() != nullptr, c.asksInABox);
        if (c.asksInABox || c.confirmButton != 0) { EXPECT_EQ(game.requests(), expected); }
        if (c.asksInABox) alertdialogmanager::getme().ok();
        if (c.confirmButton != 0) game.tap(c.dialog, c.confirmButton);
        game.pass(100ms);

        expected.push_back(c.request);
        EXPECT_EQ(game.requests(), expected);
        closeDialog(c.dialog);
        game.script("xfxreturn"); // answers a teleport request, so that another panel can send the same one
    }
}

// If the player wins while he is asked whether to leave, the question closes.
TEST(InfoPanels, AVictoryTakesBackTheQuestionFromBefore) {
    const auto rift = [](const char* isDead) {
        constexpr auto monster = R"({"monsterid": 601, "moncnt": 1, "maxcnt": 2})";
        return formatText(R"(10`{"MON_CNT_TAB": {"1": %s, "2": %s}, "DJS": 60, "BOSS_ISDIE": "%s"})", monster, monster, isDead);
    };
    const struct {
        std::string dialog;
        int leaveButton;
        std::string running, won;
        bool asksAfterwards = true;
    } cases[] = {
        {"FBInfoDialog", 16, R"(10,{"KILLCNT": 1, "MAXCNT": 9, "ntype": 1})", "11", false},
        {"MyBossInfo", 33, R"(1`{"monid": 601, "flag": 1})", R"(1`{"monid": 601, "flag": 0})"},
        {"ShiKongLieHenInfo", 16, rift("0"), rift("1")},
        {"ShiMuMiGongXinXi", 38, R"(2`{"DJS": 60, "iskill": "0"})", R"(2`{"DJS": 60, "iskill": "1"})"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.dialog);
        TestClient game;
        const auto asksWhen = [&](const std::string& data) {
            game.script("opendialog`" + c.dialog + '`' + data);
            game.pass(100ms);
            return alertdialogmanager::getme().shown() != nullptr;
        };
        asksWhen(c.running);
        game.tap(c.dialog, c.leaveButton);
        EXPECT_TRUE(asksWhen(c.running));
        EXPECT_FALSE(asksWhen(c.won));
        if (!c.asksAfterwards) continue;
        game.tap(c.dialog, c.leaveButton);
        EXPECT_TRUE(asksWhen(c.won));
    }
}
