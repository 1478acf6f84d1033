/*
 * Tests the window of the opening events through its messages, taps and requests. The fixture
 * plays the server: open shows the window and lists its tabs, send delivers the data of a page,
 * and news gives the requests to compare. Several tests call dealWithAll between steps, because a
 * page treats data differently while a request is still unanswered.
 */
#include "engine/component/Q8UIManager.h"
#include "game/script/orders.h"
#include "game/social/rankRecords.h"
#include "ui/events/TestEvent.h"
#include "ui/events/opening/KaiFuHuoDong.h"

namespace events {

namespace {

struct OpeningEvents : TestEvent {
    OpeningEvents() : TestEvent("KaiFuHuoDong") {}

    void open(std::initializer_list<int> tabs) {
        send("0");
        list(tabs);
    }
    // Puts two entries before the wanted ones: a closed tab, which must be skipped, and the id 99,
    // which none of the tests expects to see as a tab. Ids come both as numbers and as text.
    void list(std::initializer_list<int> tabs) {
        std::string listed;
        for (const int tab : tabs) listed += formatText(R"(%s{"id": "%d", "state": 1})", listed.empty() ? "" : ", ", tab);
        send(R"(1`{"General": [{"id": 9, "state": 0}, {"id": 99, "state": 1}, )" + listed + "]}");
    }
    void hint(const std::string& entries) {
        game.script(formatText(R"(opendialog`IconTip`1`{"xinfu": {"xinfu": {"content": [%s]}}})", entries));
    }
};

}

TEST_F(OpeningEvents, BeginAtTheFirstTabUnlessAHintLeadsElsewhere) {
    // The list alone must not bring up the window; that takes code 0 or 555.
    send("1`{}");
    EXPECT_FALSE(dialogOnScreen(name));
    const struct {
        std::string hints;
        // What follows the three requests that each opening sends. In the second case the hint
        // xfjj is dropped, since its tab 10 is not open; in the last one hsjj with st 0 goes
        // before lcjb with st 1.
        Texts requests;
    } cases[] = {
        {"", {}},
        {R"({"t2": "thlb", "st": 1}, {"t2": "xfjj", "st": 2, "co": 1})", {"TiShi_Set(xinfu,xinfu,thlb)"}},
        {R"({"t2": "thlb", "st": 1}, {"t2": "lcjb", "st": 1})", {"LongChengClientOpen()", "TiShi_Set(xinfu,xinfu,lcjb)"}},
        {R"({"t2": "lcjb", "st": 1}, {"t2": "hsjj", "st": 0})", {"JingJiClientOpen(6)"}},
    };
    for (const auto& [hints, requests] : cases) {
        hint(hints);
        open({1, 3, 9});
        Texts all{"XinFuClientOpen()", "TeHuiClientOpen(1)", "TeHuiClick()"};
        all.insert(all.end(), requests.begin(), requests.end());
        EXPECT_EQ(news(), all) << hints;
        // The next case has to begin with a fresh opening.
        dialogOnScreen(name)->Close();
    }
}

TEST_F(OpeningEvents, KeepTheirTabWhenTheyAskAgainForWhatALostOrderHasChanged) {
    open({1, 10});
    tap(76);
    game.dealWithAll();
    // This order is still unanswered when the connection closes, which is what makes the window
    // ask again.
    order("Buy");
    game.server.close();
    game.comeBack();
    // The first list answers that question and keeps tab 76. The second one is ordinary news and
    // goes back to the first tab.
    for (const bool stays : {true, false}) {
        list({1, 10});
        EXPECT_EQ(get<Q8TabButton>(76).selected(), stays);
        game.dealWithAll();
    }
}

TEST_F(OpeningEvents, FillTheirFirstTabThoughOtherWindowsAreAskingAgain) {
    openDialog("vipDialog"); // asks
    game.pass(100ms);
    game.dealWithAll();
    // Opens the window after each of two lost connections, as the first opening and a later one
    // could differ.
    for (const char* opening : {"the first", "the second"}) {
        order("Buy");
        game.server.close();
        game.comeBack();
        open({1, 10});
        EXPECT_EQ(news().back(), "TeHuiClick()") << opening;
        dialogOnScreen(name)->hide();
        game.dealWithAll();
    }
}

TEST_F(OpeningEvents, AGiftIsTheOneThatWasChosenWhateverItsIdIs) {
    const auto tell = [this](int gift) {
        send(formatText(R"(2`{"id": %d, "yuanbao": 1, "bj": 0, "item": [{"index": 200}]})", gift));
    };
    open({1});
    tell(4);
    tap(190);
    tell(3);
    game.dealWithAll();
    news();
    // The second tap comes 400 ms after the first and must not buy again: the requests below hold
    // one TeHuiBuy.
    for (int impatient = 0; impatient < 2; ++impatient) {
        tap(13);
        game.pass(400ms);
    }
    tap(191);
    EXPECT_EQ(news(), (Texts{"TeHuiBuy(3)", "TeHuiClientOpen(3)"}));
    tell(3); // the server's answer to the purchase
    // The answer is about the gift bought before, not the one just tapped, so buying stays
    // disabled.
    EXPECT_FALSE(get(13).enabled());
    game.dealWithAll();
    tell(1);
    // The mark stands at the tapped button 191 although the gift that arrived has the id 1.
    EXPECT_EQ(get(193).position(), get(191).position());
    tap(13);
    EXPECT_EQ(news().back(), "TeHuiBuy(1)");
}

TEST_F(OpeningEvents, ABossGroupIsHuntedOrClaimed) {
    const std::string groups =
        R"(3`{"leftsec": 60, "1": {"bj": 1, "boss": {"1": {"bossid": 601, "bj": 1}, "2": {"bossid": 602, "bj": 1}}, "item": {}},
              "2": {"bj": 0, "boss": {"1": {"bossid": 603, "bj": 0}, "3": {"bossid": 1, "bj": 0}}, "item": {}}, "4": {}})";
    open({2});
    tap(24);
    EXPECT_TRUE(dialogOnScreen(name)) << "there may be something to claim";
    send(groups);
    // Empties the list, so that the first request found below is one made after the groups were
    // known.
    news();
    tap(24);
    EXPECT_FALSE(get(18).visible());
    tap(19);
    send(groups); // the server's answer to a claim
    EXPECT_FALSE(get(19).visible());
    int shown = 0;
    get(68).eachControl([&shown](const Q8Component& boss) { shown += boss.visible(); });
    // Counts the bosses that are visible, as controls left over from another group may still exist
    // but must be hidden.
    EXPECT_EQ(shown, 1);
    tap(24);
    EXPECT_EQ(news().front(), "QuanMingBossGet(1)");
    // With nothing left to claim, the same button leaves for the hunt, and this window closes.
    EXPECT_FALSE(dialogOnScreen(name));
    EXPECT_TRUE(dialogOnScreen("BossJiZhan"));
}

TEST_F(OpeningEvents, TheRacesShareAPanelThatNoOtherTabShows) {
    open({4, 10});
    send(R"(5`{"leftsec": 1, "id": 1, "flag": 1, "item": []})");
    EXPECT_FALSE(get(184).visible());
    // The time left was one second, so the race ends here and the clock is replaced.
    game.pass(1s);
    EXPECT_TRUE(get(184).visible());
    EXPECT_FALSE(get(34).visible());

    tap(76);
    // Data for a race may still arrive after the player has left for another tab; it must not
    // bring the panel back.
    send(R"(5`{"leftsec": 1, "id": 1, "flag": 0, "item": []})");
    EXPECT_FALSE(get(33).visible());
}

TEST_F(OpeningEvents, ALateRaceDoesNotShowUnderAnothersTab) {
    game.dealWithAll();
    open({4, 5});
    tap(32);
    tap(46);
    const auto tell = [this](int race) {
        send(formatText(R"(5`{"leftsec": 9, "id": %d, "item": [{"index": 1, "bj": 1, "item": []}]})", race));
    };
    // Race 1 answers late, while race 2 is awaited, so it is skipped and the tap on its goal below
    // finds nothing to claim.
    tell(1);
    EXPECT_THROW(tap(44), std::exception);
    game.dealWithAll();
    tell(2);
    tap(44);
    EXPECT_EQ(news().back(), "JingJiGet(2,1)");
    // Turning to another race removes the goals at once, before any answer.
    tap(32);
    EXPECT_THROW(tap(44), std::exception);
}

TEST_F(OpeningEvents, AChosenDayStaysUntilTheTabIsTappedAgainAndAClaimIsForTheDayShown) {
    const std::string data =
        R"(6`{"leftsec": -1, "str": "", "opendays": 5, "item": [], "rank": [], "join": [{"lv": "", "bj": 1, "item": []}]})";
    open({10});
    send(data);
    game.dealWithAll();
    news();
    tap(144);
    game.pass(500ms);
    // Button 82 is day 3. The goals of day 5 disappear with this tap.
    tap(82);
    send(data); // the answer to the claim
    EXPECT_THROW(tap(144), std::exception);
    game.dealWithAll();
    // Fills day 3 although opendays is 5, because the player chose that day.
    send(data);
    tap(144);
    // Tapping the tab again gives up the choice, so the next data is for day 5.
    tap(76);
    game.dealWithAll();
    send(data);
    tap(144);
    EXPECT_EQ(news(), (Texts{"KaiFuJingJiGet(5,1)", "KaiFuJingJiOpen(3)", "KaiFuJingJiGet(3,1)", "KaiFuJingJiOpen(0)",
                             "KaiFuJingJiGet(5,1)"}));
    EXPECT_EQ(get<Q8Label>(79).text(), "永久");
    // Button 85 is day 6, which has not begun.
    EXPECT_FALSE(get(85).enabled());

    constexpr int sealRanking = 18;
    // Day 5 uses ranking 18. The answer for ranking 15 must leave the 99 in place, and 100 is the
    // first place that counts as unlisted.
    for (const auto& [type, place, shown] : {std::tuple{sealRanking, 99, "99"}, {15, 1, "99"}, {sealRanking, 100, "未上榜"}}) {
        game.server.push(stMyRankReturn{.rankType = u8(type), .nowRank = u16(place)});
        game.pass(100ms);
        EXPECT_EQ(get<Q8Label>(166).text(), shown);
    }

    for (const char* claim : {"KaiFuJingJiGet(5,1)", "KaiFuJingJiGet(6,1)"}) { // after midnight: the claim's answer, then news
        send(R"(6`{"opendays": 6, "item": [], "rank": [], "join": [{"bj": 1, "item": []}]})");
        game.dealWithAll();
        tap(144);
        game.dealWithAll();
        EXPECT_EQ(news(), Texts{claim});
    }
}

TEST_F(OpeningEvents, ARankedPlayersNameHasAMenu) {
    open({10});
    const std::string data =
        R"(6`{"leftsec": 0, "str": "", "opendays": 5, "item": [], "join": [], "rank": [{"name": "<b>甲", "score": "9"},
                 {"name": "虚位以待", "score": "未上榜"}, {"name": "乙", "score": "7", "flag": 1}]})";
    send(data);
    EXPECT_EQ(get<Q8Label>(116).text(), "&lt;b&gt;甲");
    // Row 133 is the fourth place, and the list has three.
    EXPECT_FALSE(get(133).visible());
    // Another name moves the menu, the same name again closes it, and the vacant place 125 closes
    // it too.
    for (const auto& [tapped, opens] : {std::pair{116, true}, {130, true}, {130, false}, {116, true}, {125, false}}) {
        tap(tapped);
        EXPECT_EQ(get(167).visible(), opens) << tapped;
    }
    tap(116);
    send(data);
    EXPECT_FALSE(get(167).visible()); // the menu has closed: another player may now have that place
}

TEST_F(OpeningEvents, TheTreasuresClockHidesAtItsEnd) {
    open({12});
    // 90001 seconds are 86400 + 3600 + 1, hence one day, one hour and one second. An end that the
    // server reports as 0 stays readable.
    const std::tuple<int, std::string, bool> steps[] = {{-1, "活动时间:" + red("未开启"), true},
                                                        {90001, "活动时间:" + green("1天1小时0分1秒"), true},
                                                        {0, "本期夺宝活动已结束，请领取详情奖励", true}};
    for (const auto& [seconds, words, shown] : steps) {
        send(formatText(R"(10`{"leftsec": %d, "lvl": 1, "yuanbao": 0, "rank": []})", seconds));
        EXPECT_EQ(get<Q8Label>(227).text(), words);
        EXPECT_EQ(get(227).visible(), shown);
    }
    send(R"(10`{"leftsec": 1, "lvl": 1, "yuanbao": 0, "rank": []})");
    // Here the clock runs out while the window is open, and then it hides.
    game.pass(1s);
    EXPECT_FALSE(get(227).visible());
}

TEST_F(OpeningEvents, ThePublishersPageOpensOnceItsAddressIsKnown) {
    open({13});
    // No address has come yet, so this tap must open nothing.
    tap(187);
    EXPECT_TRUE(game.window.browsed.empty());
    send(R"(8`{"Website": "http://a.test/p"})");
    tap(187);
    ASSERT_EQ(game.window.browsed.size(), 1u);
    // Compares the beginning alone, as further parameters may follow.
    EXPECT_TRUE(game.window.browsed[0].starts_with("http://a.test/p?channelId="));
}

}
