#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/PlayerController.h"
#include "game/hud/Hud.h"
#include "game/map/TestMap.h"

#include <gtest/gtest.h>

#include <ranges>

namespace {

struct EntryCase {
    std::string dialog;
    std::string data = "1"; // "CODE`DATA", which shows the dialog
    int enterButton = 42;
    std::string request;
    bool hidesOnWalkingAway = false;
    bool closesWhenHidden = false;
};

const EntryCase entries[] = {
    {.dialog = "GuildShouhu", .enterButton = 8, .request = "HHSH_JinRu()", .closesWhenHidden = true},
    {.dialog = "GuildMiJing", .enterButton = 8, .request = "HHMJ_JinRu()", .closesWhenHidden = true},
    {.dialog = "ShiMuMiGong",
     .data = R"(1`{"rank": 1, "bj": 1, "itemtab": {}})",
     .enterButton = 56,
     .request = "MazeMoveToBoss()",
     .hidesOnWalkingAway = true},
    {.dialog = "ShenWeiMoYu", .data = R"(1`{"item": []})", .request = "MoYuMoveToMap()"},
    {.dialog = "ShenWeiShiZhe", .data = R"(1`{"CurCnt": 0, "MaxCnt": 1, "num": 3})", .request = "MoYuMoveToNextFloor()"},
    {.dialog = "DravelGuDialog",
     .data = R"(1`{"DVG_OPENLV": 40, "DVG_MAXCNT": 2, "DVG_CNT": 2})",
     .enterButton = 22,
     .request = "DVG_JinRu()"},
    {.dialog = "DravelGuJieShu",
     .data = R"(1`{"GET_JINGYAN": 1, "LOSE_EXP": 0, "LingQuNeed": {"3": {"needrmb": 999}}})",
     .enterButton = 44,
     .request = "DVG_LingQu_JingYan(3)",
     .closesWhenHidden = true},

    {.dialog = "JiQingBiguan", .request = "JQBG_JINRU()"},
    {.dialog = "JiaLanShenDian", .request = "JLSD_jinru()"},
    {.dialog = "JinZhuFuben", .request = "JLSD_jinru()"},

    {.dialog = "SuoYaoTa", .data = "1`0", .enterButton = 6, .request = "SYT_Enter()", .closesWhenHidden = true},
    {.dialog = "BossCopy",
     .data = "2",
     .enterButton = 6,
     .request = "DXGD_Enter()(1)",
     .hidesOnWalkingAway = true,
     .closesWhenHidden = true},

    {.dialog = "ChuangTianGuan",
     .data =
         R"(1`{"TZCeng": 1, "MAXCeng": 9, "NEEDZSLV": 0, "NEEDLV": 1, "SHOWITEM": [], "YIJIAN_NEEDYB": 0, "YIJIAN_ISSHOW": 0})",
     .enterButton = 11,
     .request = "CTG_JinRu()",
     .hidesOnWalkingAway = true},
};

void openEntry(TestClient& game, const EntryCase& entry) {
    game.sounds.effects.clear();
    game.script("opendialog`" + entry.dialog + "`" + entry.data);
    game.pass(1s);
    EXPECT_TRUE(dialogIsShown(entry.dialog));
    EXPECT_TRUE(hud::Hud::getme().showBGPanel) << "the main quest would lead the player away from it";
    EXPECT_EQ(std::ranges::count(std::views::keys(game.sounds.effects), "sound_sys_dialog"), 1);
}

}

TEST(Entries, SendTheirRequest) {
    TestClient game;
    for (const EntryCase& c : entries) {
        SCOPED_TRACE(c.dialog);
        openEntry(game, c);
        std::vector<std::string> expected = game.requests();
        expected.push_back(c.request);
        game.tap(c.dialog, c.enterButton);
        game.script("opendialog`" + c.dialog + "`hide");
        game.pass(500ms);
        EXPECT_EQ(game.requests(), expected);
        EXPECT_EQ(Q8UIManager::getme().findDialog(c.dialog) == nullptr, c.closesWhenHidden);
    }
}

TEST(Entries, OnlyThoseAtAnNpcHideSixCellsAway) {
    TestClient game{PROG_GAME, TestClient::sampleServer};
    closeDialog("welcomedialog");
    const auto walkEastOfTheSquare = [&](int cells) {
        const MapCell goal{30 + cells, 30};
        PlayerController::getme().goTo({TestMap::town, goal});
        game.passUntil([&] { return MainPlayer::getme().cell() == goal; });
        game.pass(1s);
    };
    for (const EntryCase& c : entries) {
        SCOPED_TRACE(c.dialog);
        walkEastOfTheSquare(0);
        openEntry(game, c);
        walkEastOfTheSquare(5);
        EXPECT_TRUE(dialogIsShown(c.dialog));
        walkEastOfTheSquare(6);
        EXPECT_EQ(dialogIsShown(c.dialog), !c.hidesOnWalkingAway);
        closeDialog(c.dialog);
    }
}
