/*
 * Plays the server's script commands to the siege's windows and checks the requests, texts and
 * pages that result. The fixture opens no window itself: each test does so by a command, usually
 * through `tellEvent`, because the way in is part of what is tested. A level or a state of the
 * siege is set by sending the matching message again.
 */
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Q8UIManager.h"
#include "engine/component/Rows.h"
#include "game/guild/TestGuild.h"
#include "game/hud/Revival.h"
#include "game/script/LuaScript.h"
#include "ui/guild/siege/Lcbattledialog.h"

#include <gmock/gmock.h>

namespace guild {

namespace {

struct Siege : testing::Test, TestGuild {
    Siege() { subject = "Lcbattledialog"; }

    const std::string cityRequest = "xfxmove(CHECK,1002~67~68~'findpoint`1002`67`68',1,1)";

    // The guild's name contains angle brackets on purpose, to show that the window escapes markup.
    // A `time` of 2 means that the siege is on.
    void tellEvent(int time) {
        script(formatText(R"(opendialog`Lcbattledialog`1,{"NEXTDATE": "20270517", "GuildName": "<甲>", "nTime": %d})", time));
        frame();
    }
    void reachLevel(int level) {
        PlayerIntoViewDecoder look = TestCreatures::player(me().id(), me().cell(), "我");
        look.lvl = decltype(look.lvl)(level);
        hear(look);
    }
};

}

TEST_F(Siege, ItsButtonSignsUpOrTravelsFromTheEventsLevelOn) {
    reachLevel(4);
    script("opendialog`hvddialog");
    EXPECT_EQ(shownNotice(), "达到5级才能参加龙城争霸");
    EXPECT_FALSE(Q8UIManager::getme().findDialog(subject));
    // News of the event opens the window even at level 4, where the entrance has just refused. The
    // button has to check the level again and sends nothing.
    tellEvent(1);
    tap(17);
    EXPECT_THAT(requests(), testing::IsEmpty());
    EXPECT_EQ(textOf(15), "下次龙城争霸05月17日20:00~21:00");
    EXPECT_EQ(textOf(13), escapeMarkup("<甲>"));

    reachLevel(5);
    script("opendialog`hvddialog");
    tap(17);
    pass(400ms);
    tap(17); // again, before the answer
    EXPECT_EQ(LuaScript::getme().answerAt, Point{}) << "the next request would have its answer here";
    tellEvent(2);
    answer();
    tap(17);
    script("xfxreturn");
    pass(1s);
    script("opendialog`LczbOpenDialog`1");
    // Two hasty taps make one sign-up. The city is requested twice, once by the button during the
    // siege and once by the announcement, which needs no tap.
    EXPECT_THAT(requests(), testing::ElementsAre("LCZB_clientopen()", "LCZB_BaoMing()", cityRequest, cityRequest));
}

TEST_F(Siege, EachListOfGuildsReplacesTheLastAndAnyTouchHidesTheRules) {
    tellEvent(1);
    script(R"(opendialog`Lcbattledialog`2,{"GuildList": {"1": "旧"}})");
    // The keys come out of order and must be shown by number, in two columns: 甲 first, 乙 to its
    // right and 丙 below. Three names in all prove that the earlier list is gone.
    script(R"(opendialog`Lcbattledialog`2,{"GuildList": {"3": "丙", "1": "甲", "2": "乙"}})");
    const auto names = control<Q8TouchSheet>(67).getContents().children();
    ASSERT_EQ(names.size(), 3u);
    EXPECT_EQ(names[1]->position(), (Point{300, 4}));
    EXPECT_EQ(names[2]->position(), (Point{60, 40}));
    EXPECT_EQ(dynamic_cast<Q8Label&>(*names[2]).text(), "丙");

    // The second touch on button 94 must leave the rules hidden, which fails if the touch hides
    // them and the tap then toggles them back. Button 17 stands for any place outside the rules
    // button.
    for (const auto& [button, showsRules] : {std::pair{94, true}, {94, false}, {94, true}, {17, false}}) {
        tap(button);
        EXPECT_EQ(control(42).visible(), showsRules);
    }
}

// Fresh news updates a siege window that is already open, but must not raise it above the window
// the player has opened since.
TEST_F(Siege, NewsOfTheEventLeaveTheTopUpInFront) {
    tellEvent(1);
    openDialog("ChargeDialog");
    tellEvent(2);
    EXPECT_EQ(Q8UIManager::shownDialogs(Layer::dialogs).back()->DialogName(), "ChargeDialog");
}

// With both hints the rewards page opens and the event's hint stays unacknowledged. A hint on the
// event alone keeps page 0 and is acknowledged.
TEST_F(Siege, TheWindowOpensOnItsHint) {
    const struct {
        std::string hints;
        int page;
        bool acknowledges;
    } cases[]{{R"("1": {"t2": "hvd", "st": 1}, "2": {"t2": "jl", "st": 2})", 1, false},
              {"", 0, false},
              {R"("1": {"t2": "hvd", "st": 1})", 0, true}};
    for (const auto& [hints, page, acknowledges] : cases) {
        script(R"(opendialog`IconTip`1`{"hvd": {"hvd": {"content": {)" + hints + "}}}}");
        tellEvent(1);
        EXPECT_EQ(control<Q8Tab>(5).selectindex(), page) << hints;
        // The rewards panel is filled on the first visit to its page, so it must still be empty
        // whenever the window opened on page 0.
        EXPECT_EQ(control<Q8Panel>(89).children().empty(), page == 0) << hints;
        EXPECT_EQ(std::ranges::count(requests(), "TiShi_Set(hvd,hvd,hvd)") > 0, acknowledges) << hints;
        script("opendialog`Lcbattledialog`hide");
        frame();
        EXPECT_FALSE(Q8UIManager::getme().findDialog(subject));
    }
}

TEST_F(Siege, ThePanelRanksByPlaceAndShowsThePagesOwnScore) {
    script(R"(opendialog`LcbattleInfoDialog`1`{"mytab": {"score": 3}, "myguildtab": {"score": 80},
        "ranktab": {"10": {"name": "丙", "score": 1}, "2": {"name": "乙", "score": 5}}})");
    frame();
    Q8Dialog& panel = dialog("LcbattleInfoDialog");
    const auto rows = [&panel] { return panel.get<Q8TouchSheet>(15).getContents().children(); };
    // Place 10 has to come last although its key is sent first and would also precede "2" as text.
    EXPECT_EQ(dynamic_cast<Row&>(*rows().back()).get<Q8Label>(41).text(), "10");
    EXPECT_EQ(panel.get<Q8Label>(33).text(), "3");
    EXPECT_TRUE(hud::Revival::getme().lczb);
    tap("LcbattleInfoDialog", 4);
    EXPECT_EQ(panel.get<Q8Label>(33).text(), "80");

    // This message lacks the player's score and ranking, so the score returns to "0" and the rows
    // vanish. The guilds' tab is still selected, hence the 90.
    script(R"(opendialog`LcbattleInfoDialog`1`{"myguildtab": {"score": 90}})");
    EXPECT_EQ(panel.get<Q8Label>(33).text(), "90");
    EXPECT_EQ(panel.get<Q8Label>(11).text(), "0");
    EXPECT_FALSE(dynamic_cast<Row*>(rows().empty() ? nullptr : rows().back()));
}

}
