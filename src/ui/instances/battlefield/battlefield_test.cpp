/*
 * Plays the battlefield's dialogs through a test client: scripts and records arrive from the
 * server, buttons are tapped and time passes. The checks look at the requests sent and at what the
 * dialogs show. Tests of the queue and the ranking start from `InTheLobby`, which opens the lobby
 * by script; the other two open their dialogs themselves. `server.forget()` separates the stages
 * of a test, so that each list of requests covers one stage.
 */
#include "app/TestClient.h"
#include "engine/component/Q8ListBox.h"
#include "game/map/TestMap.h"
#include "ui/instances/battlefield/KuaFuZhanChang.h"

#include <gmock/gmock.h>

using namespace instances;
using testing::ElementsAre;

namespace {

struct InTheLobby : TestClient {
    InTheLobby() { script("opendialog`KuaFuZhanChang`0"); }
    void press(int button) {
        tap("KuaFuZhanChang", button);
        pass(100ms);
    }
    // Places run on across pages and the points fall with them: the last of ten players on page 5
    // has place 10 * 4 + 9 = 49 and 100 - 49 = 51 points.
    void sendPage(u8 page, int players) {
        stKuaFuTopMsg reply{.btRankType = stTopMsg::RANK_TYPE_ZCFAME, .nNowPage = page};
        for (int i = 0; i < players; ++i) {
            const int place = 10 * (page - 1) + i;
            reply.TopInfos.push_back({.szName = "<b>", .nNowRankNum = place, .dwFame = 100 - place});
        }
        server.push(reply);
    }
    static std::vector<std::string> column(int label) {
        std::vector<std::string> texts;
        KuaFuZhanChang::getme().get<Q8ListBox>(25).eachControl([&](Q8Component& control) {
            // The list may hold controls that aren't rows; the cast passes over them.
            if (Row* row = dynamic_cast<Row*>(&control)) texts.push_back(row->get<Q8Label>(label).text());
        });
        return texts;
    }
};

}

TEST(Battlefield, AQueueEndsByTheClockByAMatchOrAfterAsking) {
    InTheLobby game;
    game.press(6);
    // 62 seconds outlast the queue, which then withdraws by itself.
    game.pass(62s);
    EXPECT_THAT(game.requests(), ElementsAre("Cross_SignUp()", "Cross_Calcel_SignUp()"));

    game.server.forget();
    // The server ends the queue while the question about leaving is open, once without a match and
    // once with one. The question must vanish both times.
    for (const int matched : {0, 1}) {
        game.press(6);
        game.press(27);
        game.script("opendialog`KuaFuZhanChang`2," + toText(matched));
        game.frame();
        EXPECT_FALSE(alertdialogmanager::getme().dialog()) << "there is nothing left to give up";
        EXPECT_EQ(dialogIsShown("KuaFuZhanChangJinggao"), matched == 1);
        game.answer();
    }
    // A clock still running after the match would add a withdrawal to the requests here.
    game.pass(62s);
    game.tap("KuaFuZhanChangJinggao", 5);
    EXPECT_THAT(game.requests(), ElementsAre("Cross_SignUp()", "Cross_SignUp()"));

    game.server.forget();
    game.press(6);
    game.press(27);
    // A refused question keeps the queue. Going back then asks anew, and only the consent below
    // sends the withdrawal and closes the lobby.
    alertdialogmanager::getme().cancel();
    EXPECT_TRUE(KuaFuZhanChang::getme().back());
    game.pass(100ms);
    EXPECT_THAT(game.requests(), ElementsAre("Cross_SignUp()"));
    alertdialogmanager::getme().ok();
    EXPECT_THAT(game.requests(), ElementsAre("Cross_SignUp()", "Cross_Calcel_SignUp()"));
    EXPECT_FALSE(dialogIsShown("KuaFuZhanChang"));
}

TEST(Battlefield, TheQueueBeginsOnlyWithASignUp) {
    InTheLobby game;
    game.dealWithAll();
    game.press(6);
    game.press(26); // a hasty second tap
    EXPECT_TRUE(BattlefieldQueue::getme().queued());
    game.script("opendialog`KuaFuZhanChang`2,0"); // the echo of the ping behind the request is late
    game.pass(400ms);
    game.press(6);
    EXPECT_TRUE(BattlefieldQueue::getme().queued());
    // Two sign-ups and no withdrawal: the hasty tap on the leaving button did nothing, and code 2
    // ended the first queue so that a second could begin.
    EXPECT_THAT(game.requests(), ElementsAre("Cross_SignUp()", "Cross_SignUp()"));
}

// With the connection closed, neither the tap to join nor the tap to leave may change the local
// state, since the server hears of neither.
TEST(Battlefield, ALostLineNeitherQueuesNorWithdraws) {
    for (const bool queued : {false, true}) {
        InTheLobby game;
        if (queued) game.press(6);
        game.server.close();
        game.press(queued ? 26 : 6);
        EXPECT_EQ(BattlefieldQueue::getme().queued(), queued);
    }
}

TEST(Battlefield, TheLobbyStaysWhileTheQueueCannotBeLeft) {
    InTheLobby game;
    game.press(6);
    game.press(27);
    game.server.close();
    alertdialogmanager::getme().ok();
    // The consent couldn't be sent, so the player still counts as queued and must keep the lobby
    // that shows it.
    EXPECT_TRUE(dialogIsShown("KuaFuZhanChang") && BattlefieldQueue::getme().queued());
}

TEST(Battlefield, AQueueOutlivesTheLobbyAndEndsInTheBattle) {
    // On an ordinary map the queue goes on and its clock withdraws once. Arriving on map 4400 ends
    // it without a withdrawal.
    for (const auto& [map, withdrawals] : {std::pair{TestMap::field, 1}, {4400, 0}}) {
        InTheLobby game;
        game.press(6);
        InitGameStageDecoder arrival = TestMap::record(TestMap::town);
        arrival.location.mapid = map;
        game.server.push(arrival);
        TestMap::finishLoading(game);
        game.pass(1s);
        // The change of map removes the lobby, so the reopened one must take its buttons from the
        // queue's own state: 26 while queued, 6 otherwise.
        EXPECT_FALSE(Q8UIManager::getme().findDialog("KuaFuZhanChang"));
        game.script("opendialog`KuaFuZhanChang`0");
        EXPECT_EQ(KuaFuZhanChang::getme().get<Q8Button>(26).isOnScreen(), withdrawals == 1);
        game.pass(62s);
        EXPECT_EQ(std::ranges::count(game.requests(), "Cross_Calcel_SignUp()"), withdrawals);
        EXPECT_TRUE(KuaFuZhanChang::getme().get<Q8Button>(6).isOnScreen());
    }
}

TEST(Battlefield, TheTiersQuoteTheTenthAndTheFiftieth) {
    InTheLobby game;
    game.press(7);
    const auto asked = game.server.sent<stKuaFuTopMsg>();
    ASSERT_EQ(asked.size(), 2u);
    // Requests count pages from 0: 4 holds the fiftieth player and is asked for first, 0 holds the
    // tenth.
    EXPECT_EQ(asked[0].nPage, 4);
    EXPECT_EQ(asked[1].nPage, 0);

    game.sendPage(1, 4);
    // Four players give four rows, and the fourth quotes a tenth player who doesn't exist.
    EXPECT_THAT(game.column(18), ElementsAre("100", "99", "98", "——"));
    EXPECT_EQ(game.column(17).front(), escapeMarkup("<b>"));
    // Page 5 goes first because only page 1 redraws the list. The rows then quote 100 - 9 = 91 and
    // 100 - 49 = 51.
    game.sendPage(5, 10);
    game.sendPage(1, 10);
    EXPECT_THAT(game.column(18), ElementsAre("100", "99", "98", "91", "51", ""));
    for (const auto& [place, shown] : {std::pair<u16, std::string>{49, "第49名"}, {50, "未上榜"}, {65535, "未上榜"}}) {
        game.server.push(stMyRankReturn{.rankType = stTopMsg::RANK_TYPE_ZCFAME, .nowRank = place});
        EXPECT_EQ(KuaFuZhanChang::getme().get<Q8Label>(22).text(), shown);
    }
}

TEST(Battlefield, ThePanelTakesNoTapsWhileThePlayerWaitsToRevive) {
    TestClient game;
    game.script("opendialog`KuaFuZhanChangXinxi`0");
    // Tells whether a tap on the leaving button brings up its question, and cancels the question
    // so that the next call starts without one.
    const auto mayLeave = [&] {
        game.tap(game.control("KuaFuZhanChangXinxi", 16));
        game.pass(100ms);
        const bool asks = alertdialogmanager::getme().shown() != nullptr;
        if (asks) alertdialogmanager::getme().cancel();
        return asks;
    };
    game.script("opendialog`KuaFuZhanChangFuhuo`1+2");
    // The second code replaces the first count: after 3 seconds the wait of 2 would be over, but
    // the one of 4 isn't.
    game.script("opendialog`KuaFuZhanChangFuhuo`1+4");
    game.pass(3s);
    EXPECT_FALSE(mayLeave());
    game.pass(1s);
    EXPECT_TRUE(mayLeave());
    game.script("opendialog`KuaFuZhanChangFuhuo`1+9");
    // Code 2 ends the wait of 9 seconds at once.
    game.script("opendialog`KuaFuZhanChangFuhuo`2");
    EXPECT_TRUE(mayLeave());
}

TEST(Battlefield, AResultIsClaimedOnce) {
    TestClient game;
    const std::function<void()> ends[] = {[&] { game.tap("KuaFuZhanChangJieshu", 8); }, [&] { game.key(Key::back); },
                                          [&] { game.server.push(TestMap::record(TestMap::field)); }}; // a change of map
    for (const auto& [end, had, left] : {std::tuple{&ends[0], 2, "1次"}, {&ends[1], 3, "奖励衰减"}, {&ends[2], 5, "奖励衰减"}}) {
        game.server.forget();
        // Status 4 lies outside the known outcomes, two of the three items are empty, and the
        // experience doesn't fit in 32 bits. The dialog has to open all the same.
        game.script(
            formatText(R"(opendialog`KuaFuZhanChangJieshu`1`{"addexp": 5000015000, "point": 9, "status": 4, "rewardcnt": %d,
                                  "itemtab": [null, {}, {"index": 200, "num": 1}]})",
                       had));
        EXPECT_EQ(game.textOf("KuaFuZhanChangJieshu", 5), left);
        const auto& experience = dynamic_cast<itembox&>(*game.control("KuaFuZhanChangJieshu", 2).children().back());
        EXPECT_EQ(experience.getStitem().dwCount, 5'000'015'000);
        game.pass(10s);
        (*end)();
        EXPECT_FALSE(alertdialogmanager::getme().shown());
        // 10 + 21 seconds pass the limit of 30, so a count that wasn't stopped would claim again.
        game.pass(21s);
        EXPECT_EQ(std::ranges::count(game.requests(), "GetCrossReward()"), 1);
        EXPECT_FALSE(dialogIsShown("KuaFuZhanChangJieshu"));
    }
}
