#include "app/TestClient.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/items/purse.h"
#include "game/script/LuaScript.h"

#include <gtest/gtest.h>

namespace events {
namespace {

TEST(FirstTopUp, OtherScreensOpenItInTheStateThatTheServerHasTold) {
    const struct {
        std::vector<std::string> told;
        bool claimable;
    } cases[] = {{{}, false}, {{"10001"}, true}, {{"10001", R"(10003`{"shouchong": 1})"}, false}};
    for (const auto& one : cases) {
        TestClient game;
        for (const std::string& command : one.told) game.script("opendialog`control`" + command);
        openDialog("FirstAndDailyTopUp");
        EXPECT_EQ(dialogOnScreen("FirstAndDailyTopUp")->find(17)->visible(), one.claimable);
        EXPECT_EQ(dialogOnScreen("FirstAndDailyTopUp")->find(16)->visible(), !one.claimable);
    }
}

TEST(EventIcons, AreRefusedWithoutAConnectionWhereTheWindowWaitsForItsData) {
    TestClient game;
    for (const auto& [window, request] :
         {std::pair{"MeiRiChongZhi", "MeiRiChongZhiOpen()"}, {"WonderfulActDialog", "JingCaiSendShow()"}}) {
        game.server.close();
        LuaScript::getme().script(formatText("opendialog`%s`0", window));
        game.frame();
        EXPECT_EQ(shownNotice(), "正在重新连接,请稍后再试") << window;
        game.comeBack();
        EXPECT_EQ(std::ranges::count(game.requests(), request), 0);
        game.pass(3s);
    }
}

TEST(EventWindows, AreLeftBehindTheTopUpByDataThatComeLate) {
    for (const auto& [window, data] : {std::pair{"MeiRiChongZhi", R"(1`{"rmb": 0})"},
                                       {"WonderfulActDialog", R"(1`{"txt": "8"})"},
                                       {"YunRewardHallDialog", "11+1"}}) {
        TestClient game;
        openDialog(window);
        openDialog("ChargeDialog");
        game.script(formatText("opendialog`%s`%s", window, data));
        game.pass(100ms);
        EXPECT_EQ(Q8UIManager::shownDialogs(Layer::dialogs).back()->DialogName(), "ChargeDialog") << window;
    }
}

TEST(TopUpPrompt, TakesItsOpenersWordsOnlyOnce) {
    TestClient game;
    const std::string hint = "a <b>ring</b>";
    const struct {
        bool hasCharged;
        const char* dialog;
        int label;
        std::string shown, usual;
    } cases[] = {{true, "chongzhidialog", 3, hint, text("chargeHintStr", 1)},
                 {false, "weichongzhidialog", 4, escapeMarkup(hint), escapeMarkup(text("weichongzhitip", 1))}};
    for (const auto& one : cases) {
        for (const std::string& words : {hint, ""s}) {
            items::showChargeInvoke(one.hasCharged, words);
            game.pass(100ms);
            EXPECT_EQ(dialogOnScreen(one.dialog)->find<Q8Label>(one.label)->text(), words.empty() ? one.usual : one.shown);
        }
        game.script(formatText("opendialog`%s`1", one.dialog));
        game.pass(100ms);
        game.tap(one.dialog, 5);
        EXPECT_TRUE(dialogIsShown("ChargeDialog"));
        EXPECT_FALSE(Q8UIManager::getme().findDialog(one.dialog));
        closeDialog("ChargeDialog");
        game.pass(100ms);
    }
}

}
}
