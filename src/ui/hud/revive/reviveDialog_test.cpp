/*
 * Plays the server's part towards the revival dialog: the tests send it codes, let time pass, tap
 * its buttons, and check the controls shown and the requests sent. Dead supplies the helpers and
 * joins them to the simulated game. Much depends on time, because countdowns send requests by
 * themselves and the dialog ignores taps right after it appears; a test that taps therefore lets
 * some time pass first.
 */
#include "engine/component/Q8UIManager.h"
#include "game/hud/Hud.h"
#include "game/hud/Revival.h"
#include "game/items/TestItems.h"
#include "game/login/Session.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "ui/hud/revive/reviveDialog.h"

#include <gmock/gmock.h>

namespace hud {

namespace {

struct Dead : items::TestItems {
    using Requests = std::vector<std::string>;

    void code(const std::string& rest) { script("opendialog`reviveDialog`" + rest); }
    // The fields follow a comma, so at least one has to be given. The killer and item 101 are
    // always included.
    void form(int number, const std::string& fields) {
        code(formatText(R"(%d`{"KillerName": "狼", "NeedItem": {"index": 101}, %s})", number, fields));
    }
    Dead() { subject = "reviveDialog"; }
    // Asks whether a control is on the screen, not just whether it is visible itself, so a button
    // in a hidden panel doesn't count.
    std::vector<int> shownOf(std::vector<int> ids) {
        std::erase_if(ids, [this](int id) { return !control(id).isOnScreen(); });
        return ids;
    }
    static void enterDungeon() {
        gamemap::getme().m_nMapID = 4101;
        Hud::getme().special_mapUI_Fun();
    }
    // Keeps only the requests for a revival and forgets all the others, so that the next call
    // reports just what was sent after this one.
    Requests askedWithin(Milliseconds time) {
        pass(time);
        Requests all = requests();
        std::erase_if(all, [](const std::string& one) { return !one.starts_with("FuHuo") && !one.starts_with("Own"); });
        server.forget();
        return all;
    }
};

struct ReviveDialog : testing::Test, Dead {};

}

TEST_F(ReviveDialog, EachFormShowsItsControls) {
    // A cost of 0 hides label 8, and a bare "1" matches no form and leaves both buttons. Form 4 of
    // code 1 doesn't look at the items, so it shows label 20 as the layout has it.
    const std::pair<std::string, std::vector<int>> cases[] = {
        {"1+狼+10+5+1", {5, 6, 8}},
        {"1+狼+10+0+1", {5, 6}},
        {"1+狼+10+5+2", {6}},
        {"1+狼+10+5+3", {5, 8}},
        {"1", {5, 6}},
        {"1+狼+10+5+4", {15, 17, 20}},
        {R"(3`{"DJS": 5, "NeedItem": {"index": 101}})", {15, 17, 20}},
        {R"(3`{"DJS": 5, "NeedItem": {"index": 102}})", {15, 17, 21}},
        {R"(4`{"DJS": 5, "TYPE": "LCZB", "NeedItem": {"index": 101}})", {24, 27, 29}},
        {R"(4`{"DJS": 5, "TYPE": "X", "NeedItem": {"index": 102}})", {24, 29, 31}},
    };
    give({item(1, potion, 0, 2)});
    for (const auto& [command, expected] : cases) {
        code(command);
        EXPECT_EQ(shownOf({5, 6, 8, 15, 17, 20, 21, 24, 27, 29, 31}), expected) << command;
        code("2");
        // The second code 2 finds no dialog, as after a revival that the player didn't need it
        // for. It must not open one.
        code("2");
        EXPECT_FALSE(reviveDialog::live());
    }
}

TEST_F(ReviveDialog, TheCountdownsEndAsTheirFormsSay) {
    const std::string usual = "FuHuoQianDuan(1)";
    // In 3.5 s, a countdown from 2 asks at 2 s and 3 s. One from 0 ends after one second, so it
    // asks at 1 s, 2 s and 3 s.
    const std::pair<std::string, Requests> cases[] = {
        {"1+狼+2+0+2", {usual, usual}},
        {"1+狼+0+0+2", {usual, usual, usual}},
        {"1+狼+2+0+4", {}},
        {R"(3`{"DJS": 2, "FUNC": "Own"})", {usual, usual}},
        {R"(3`{"DJS": 0})", {}},
        {R"(4`{"DJS": 2, "FUNC": "Own"})", {"Own(1)"}},
        {R"(4`{"DJS": 2, "FUNC": ""})", {}},
    };
    for (const auto& [command, expected] : cases) {
        // It is already asking when the tested form arrives. If that form didn't stop it, its
        // requests would appear among the expected ones.
        code("1+狼+1+0+2"); // a form that requests the revival every second
        askedWithin(1500ms);
        code(command);
        EXPECT_EQ(askedWithin(3500ms), expected) << command;
        code("2");
        EXPECT_EQ(askedWithin(2s), Requests{}) << command;
    }
}

TEST_F(ReviveDialog, TheSiegesRevivalIsAskedForAlsoAfterALostLine) {
    for (const bool isAskedInVain : {false, true}) { // true: a first request is sent, but never answered
        // In the first round the countdown ends while the line is down; in the second the request
        // went out before. Either way, one request must follow the new connection.
        code(R"(4`{"DJS": 2, "FUNC": "Own"})");
        if (isAskedInVain) askedWithin(3s);
        server.close();
        EXPECT_EQ(askedWithin(3s), Requests{});
        comeBack();
        EXPECT_EQ(askedWithin(3s), Requests{"Own(1)"});
        dealWithAll();
    }
}

TEST_F(ReviveDialog, InThePalaceAVipWaitsLessAndNobodyCanPay) {
    constexpr u32 vipLevel5 = 1 << 11;
    gamemap::getme().m_szMapName = "Halvard皇宫";
    me().changeVipLvl(vipLevel5);
    form(4, R"("DJS": 30, "TYPE": "LCZB", "GongShou": "守方")");
    EXPECT_EQ(textOf(29), "23");
    EXPECT_THAT(textOf(30), testing::HasSubstr("守方"));
    EXPECT_THAT(shownOf({24, 26, 27, 31}), testing::IsEmpty());
    // This is longer than the shortened 23 seconds but shorter than the full 30, which would still
    // show 5.
    pass(25s);
    EXPECT_EQ(textOf(29), "0");
}

TEST_F(ReviveDialog, TheServersOwnRequestServesOneTap) {
    form(3, R"("DJS": 0, "FUNC": "Own")");
    // Lets the dialog accept taps again, since it drops those that come right after it appears.
    pass(1s);
    tap(17);
    tap(15);
    EXPECT_EQ(askedWithin(100ms), (Requests{"Own(2)", "FuHuoQianDuan(1)"}));
}

TEST_F(ReviveDialog, ATapPaysOnlyOnceHeHasRestedOrGoneOnForTwoSeconds) {
    // At 200 ms the tenth tap is the first to count, at 500 ms the fourth; both come at 2 s. A
    // pause of 700 ms is rest enough for the very first tap.
    for (const auto& [rhythm, paidAfter] : {std::pair{200ms, 2000ms}, {500ms, 2000ms}, {700ms, 700ms}}) {
        code("1+狼+10+5+1");
        Milliseconds passed{};
        while (requests().empty() && passed < 5s) {
            pass(rhythm);
            passed += rhythm;
            tap(5);
        }
        EXPECT_EQ(passed, paidAfter);
        answer();
        code("2");
        server.forget();
    }
}

TEST_F(ReviveDialog, TapsBesideItAreNoRest) {
    code("1+狼+10+5+1");
    // The button is tapped at 1200 ms. Had the taps beside it not counted, that would have been
    // rest enough, and the request would have gone out.
    for (int taps = 0; taps < 3; ++taps) pass(300ms), tap(Point{20, 400});
    pass(300ms);
    tap(5);
    EXPECT_TRUE(requests().empty());
}

TEST_F(ReviveDialog, AButtonLeavesTheInstanceButForThePaidOneAndTheContest) {
    // Each case holds the button, whether the contest is on, and whether the player stays. The
    // free button leaves the instance outside the contest, but not during it.
    const std::tuple<int, bool, bool> cases[] = {{6, false, false}, {5, false, true}, {6, true, true}};
    for (const auto& [button, inContest, staysInside] : cases) {
        enterDungeon();
        gamemap::getme().m_nMapID = 9999; // a map that isn't in any table
        Revival::getme().lczb = inContest;
        code("1+狼+10+5+1");
        pass(1s);
        tap(button);
        code("2");
        EXPECT_EQ(Hud::getme().isCopy(), staysInside) << button;
        EXPECT_FALSE(Revival::getme().lczb);
    }
}

TEST_F(ReviveDialog, ASilentReloginClosesItOnlyForTheLiving) {
    for (const bool stillDead : {true, false}) {
        code("1+狼+1+0+2");
        TcpSock::getme().close();
        // The countdown ends while the line is down, and nothing may be sent then.
        EXPECT_EQ(askedWithin(2s), Requests{});
        server.open();
        TestMap::relogin();

        auto sameMap = TestMap::record(gamemap::getme().m_nMapID, me().cell(), me().id());
        sameMap.lifestate = stillDead;
        server.push(sameMap);
        TestMap::finishLoading(*this);
        EXPECT_EQ(dialogIsShown("reviveDialog"), stillDead);
    }
}

TEST_F(ReviveDialog, TheKillersNameIsNoMarkup) {
    // The name reaches the text in three ways: the common message, the line with the map's name
    // from the table, and the line of the JSON forms.
    const std::pair<std::string, int> cases[] = {{"1+<b>+5+0+1", 4}, {"1+<b>+5+0+4", 14}, {R"(3`{"KillerName": "<b>"})", 14}};
    for (const auto& [command, id] : cases) {
        code(command);
        EXPECT_THAT(textOf(id), testing::HasSubstr(escapeMarkup("<b>"))) << command;
        code("2");
    }
}

}
