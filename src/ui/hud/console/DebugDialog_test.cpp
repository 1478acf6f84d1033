/*
 * Tests the console through its real controls: texts are typed, buttons tapped, and the lines sent
 * to the server or the resulting state compared. AtTheConsole opens the dialog and offers the
 * steps that the tests share. The first three tests use the test itself as the peer and check what
 * is sent or changed locally. The last one runs against the sample server and checks that the
 * commands take effect.
 */
#include "game/creatures/MainPlayer.h"
#include "ui/hud/console/DebugDialog.h"

#include "app/TestClient.h"
#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8UIManager.h"
#include "game/hud/GmTools.h"
#include "game/hud/chatRecords.h"
#include "game/items/ItemStore.h"
#include "game/map/gamemap.h"

#include <gmock/gmock.h>

namespace hud {

namespace {

struct AtTheConsole : TestClient {
    enum Tab { searchTab, roleTab, serverTab, clientTab };
    explicit AtTheConsole(Peer peer = theTest) : TestClient(PROG_GAME, peer) {
        subject = "DebugDialog";
        openDialog(subject);
    }

    // Inputs not named keep their text from earlier calls. The record of sent messages is cleared
    // before the tap, so that said() doesn't report older ones.
    void press(Tab tab, int id, const std::map<int, std::string>& inputs = {}) {
        constexpr int tabs = 202;
        control<Q8Tab>(tabs).setSelectIndex(tab);
        for (const auto& [input, text] : inputs) control<Q8Edit>(input).setText(text);
        server.forget();
        pass(100ms);
        tap(id);
    }
    // Lists the chat lines before the requests, whatever order they were sent in.
    std::vector<std::string> said() const {
        std::vector<std::string> all;
        for (const auto& line : server.sent<ChatMessageEnDecoder>()) all.push_back(line.szChatMsg);
        for (const std::string& text : requests()) all.push_back(text);
        return all;
    }
};

}

TEST(DebugDialog, AButtonSendsItsCommandUnlessAnInputIsMissing) {
    using enum AtTheConsole::Tab;
    // The cases share one console, so their order matters. Item 101 stays typed for the case with
    // "3x", and x = 5 from the first move completes the second. The taps on 15 and 17 untick types
    // 0 and 4, which leaves 2 and 3 for the gold.
    const struct {
        AtTheConsole::Tab tab;
        int button;
        std::map<int, std::string> inputs;
        std::vector<std::string> said;
    } cases[] = {
        {searchTab, 11, {}, {}},
        {searchTab, 11, {{6, " 10 1"}}, {"@makeitem baseid=101 count=1"}},
        {searchTab, 11, {{7, "3x"}}, {"@makeitem baseid=101 count=0"}},
        {searchTab, 65, {{61, "1"}, {64, "5"}}, {"@makemon id=1 count=5"}},
        {searchTab, 34, {{32, "5"}}, {"@move mapid=1001"}},
        {searchTab, 34, {{28, "1002"}, {33, "6"}}, {"@move mapid=1002", R"(xfxmove(CHECK,1002~5~6~"findpoint`1002`5`6",1,1))"}},
        {roleTab, 15, {}, {}},
        {roleTab, 17, {}, {}},
        {roleTab, 19, {{43, "1000"}}, {"@gold gold=1000 type=2", "@gold gold=1000 type=3"}},
        {roleTab, 52, {{55, "7, 1"}}, {"@dolua call=\"__a__zengjia_quest2(1,7, 1)\""}},
        {serverTab, 95, {}, {}},
        {serverTab, 95, {{74, "2026-1-2"}}, {"GM_Change_Date(2026-1-2)"}},
    };
    AtTheConsole game;
    for (const auto& c : cases) {
        game.press(c.tab, c.button, c.inputs);
        EXPECT_EQ(game.said(), c.said) << "case " << &c - cases;
    }
}

TEST(DebugDialog, AQueryIsPlainTextAndATapTakesTheId) {
    AtTheConsole game;
    Q8ListBox& maps = game.control<Q8ListBox>(45);
    // As regular expressions, the first would match everything and the second would be malformed.
    // As plain text neither occurs in a map's name.
    for (const char* pattern : {".*", "("}) {
        game.press(game.searchTab, 46, {{44, pattern}});
        EXPECT_EQ(maps.extent().y, 0) << pattern;
    }
    game.press(game.searchTab, 46, {{44, "落 霞"}});
    game.pass(100ms);
    // Aims 10 below the list's upper edge, at its first row: with a height of 200 the point is 90
    // above the centre.
    game.tap(maps.centreOnStage() - Point{0, maps.height() / 2 - 10});
    EXPECT_EQ(game.control<Q8Edit>(28).text(), "1002");

    game.press(game.searchTab, 46, {{44, "1003"}}); // removes the row that is selected
    game.pass(100ms);
    EXPECT_EQ(maps.extent().y, 32);
}

TEST(DebugDialog, TheQuestSwitchAndTheFrameTimesOutlastTheConsole) {
    AtTheConsole game;
    const stMotionInfo& timings = stMotionInfo::getMotion(stMotionInfo::HUMAN_IDX);
    // Kept as numbers, because `timings` is a reference and shows the edited times later.
    const int attack = timings.fight.total(), spell = timings.spell1.total();
    game.press(game.roleTab, 136);
    // The first picture starts at 0, so its input equals boundaries[0]. Typing 500 more lengthens
    // the whole animation by 500.
    game.press(game.clientTab, 120, {{107, toText(timings.fight.boundaries[0] + 500)}});
    game.press(game.clientTab, 128, {{122, toText(timings.spell1.boundaries[0] + 70)}});
    closeDialog("DebugDialog");
    game.pass(100ms);

    openDialog("DebugDialog");
    EXPECT_TRUE(game.control<Q8CheckBox>(136).selected());
    EXPECT_FALSE(GmTools::getme().stopsAutoQuest()) << "the player is no game master";
    EXPECT_EQ(timings.fight.total(), attack + 500);
    EXPECT_EQ(timings.spell1.total(), spell + 70);
    game.press(game.clientTab, 119);
    EXPECT_EQ(timings.fight.total(), attack);
    // The reset must also write the restored time back into the input.
    EXPECT_EQ(game.control<Q8Edit>(107).text(), toText(timings.fight.boundaries[0]));
}

TEST(DebugDialog, TheSampleServerObeysItsFirstRole) {
    AtTheConsole game{TestClient::sampleServer};
    const MainPlayer& me = MainPlayer::getme();
    EXPECT_GT(me.m_btGmType, 0);
    // The amounts before the commands, because the test compares gains and not fixed totals.
    const u32 money = me.m_dwMoney;
    const int potions = items::ItemStore::getme().getItemCount(104);
    game.press(game.roleTab, 21, {{20, "55"}});
    game.press(game.roleTab, 19, {{43, "1000"}});
    game.press(game.searchTab, 11, {{6, "104"}, {7, "3"}});
    game.press(game.searchTab, 34, {{28, "1003"}, {32, "12"}, {33, "27"}});
    // The move was sent last and needs a loaded map and a walk to the cell, so the results are
    // checked after the arrival.
    game.passUntil([&] {
        return gamemap::getme().m_nMapID == 1003 && gamemap::getme().boisready && me.cell() == MapCell{12, 27};
    });
    EXPECT_EQ(me.level(), 55);
    EXPECT_EQ(me.m_dwMoney, money + 1000);
    EXPECT_EQ(items::ItemStore::getme().getItemCount(104), potions + 3);
}

}
