/*
 * Tests the merge dialog from the outside: messages and taps go in, and the orders sent and the
 * controls' texts, places and visibility are checked. Most cases open a tab first and then tell
 * the message that the tab's page handles. Time is moved on with `pass`, so countdowns run without
 * real waiting in the test's own code.
 */
#include "app/TestClient.h"
#include "engine/component/Q8UIManager.h"
#include "game/creatures/MainPlayer.h"

#include <gmock/gmock.h>

namespace events {
namespace {

using testing::ElementsAre;

struct Merge : testing::Test, TestClient {
    static constexpr auto name = "HeQuHuoDong";

    Merge() { subject = name; }
    // `message` is the code, followed by a backtick and the JSON if there is any. The 100 ms that
    // pass here count towards the times in the cases below.
    void tell(std::string_view message) {
        script(formatText("opendialog`HeQuHuoDong`%s", message));
        pass(100ms);
    }
    void open(int tab) {
        tell("0");
        tap(tab);
    }
};

TEST_F(Merge, OnlyItsFirstCodeCreatesItAndItAsksForThePacksOnce) {
    tell(R"(4`{"4": true})");
    // Code 4 alone leaves the dialog uncreated, so that news of open tabs doesn't bring it up.
    EXPECT_FALSE(Q8UIManager::getme().findDialog(name));
    tell("0");
    EXPECT_THAT(requests(), ElementsAre("HeQuBianQiangOpen()"));
}

TEST_F(Merge, TheOpenTabsHaveFixedPlaces) {
    tell("0");
    // In the second case the contest (2) and the spenders (5) are closed. The bosses' tab moves up
    // to 167, but the shop's stays at 327, as only the contest's gap is closed.
    const struct {
        const char* open;
        std::vector<int> tabs;
        std::vector<float> places;
    } cases[] = {{R"({"1": 1, "2": true, "3": true, "4": true, "5": true, "6": true})",
                  {147, 2, 9, 86, 160, 176},
                  {10, 86, 163, 243, 323, 403}},
                 {R"({"1": 1, "2": false, "3": true, "4": true, "6": true})", {147, 2, 86, 176}, {10, 86, 167, 327}}};
    for (const auto& one : cases) {
        tell(formatText("4`%s", one.open));
        std::vector<int> tabs;
        std::vector<float> places;
        for (const int tab : {147, 2, 9, 86, 160, 176}) {
            if (!control(tab).visible()) continue;
            tabs.push_back(tab);
            places.push_back(control(tab).y());
        }
        EXPECT_EQ(tabs, one.tabs);
        EXPECT_EQ(places, one.places);
    }
    tell(R"(4`{"1": true})");
    EXPECT_EQ(requests().back(), "HeQuLoginOpen()"); // the packs' tab has closed, so the first open tab is chosen
}

TEST_F(Merge, TheMysteryShopSellsNothingBetweenItsOldWaresAndTheNew) {
    constexpr int shopTab = 176, buy = 185;
    open(shopTab);
    // Tells of one ware with `seconds` until the change, waits, taps its button and returns the
    // orders sent since the message.
    const auto askedAfter = [this](int seconds, Milliseconds wait = 5s) {
        tell(formatText(R"(8`{"shengyu": 99, "shuaxin": %d, "tab": {"1": {"index": 200, "num": 1, "flag": 0, "need": "1"}}})",
                        seconds));
        server.forget();
        pass(wait);
        tap(buy);
        return requests();
    };
    // About 1.6 of the 3 seconds have passed and the ware is still sold. In the next line, after
    // about 2.6, it no longer is.
    EXPECT_THAT(askedAfter(3, 1500ms), ElementsAre("_ShenMi_Buy(1,1)"));
    EXPECT_THAT(askedAfter(3, 2500ms), ElementsAre());
    EXPECT_THAT(askedAfter(1, 100ms), ElementsAre());
    EXPECT_THAT(askedAfter(2, 2200ms), ElementsAre()) << "the server may still tell the old ones";
    // The calls share one dialog, so their order matters. A 0 makes the shop ask again here, but
    // two calls later, when the shop has already asked, it brings wares that can be bought.
    EXPECT_THAT(askedAfter(0), ElementsAre("ShenMi_Open()")) << "he has tapped the tab just then";
    EXPECT_THAT(askedAfter(2), ElementsAre("ShenMi_Open()"));
    EXPECT_THAT(askedAfter(0), ElementsAre("_ShenMi_Buy(1,1)"));
    tell(R"(8`{"shengyu": 99, "shuaxin": 2, "tab": {}})");
    tap(147);
    // Comes after the tap, so that the request of the packs' tab isn't counted.
    server.forget();
    pass(5s);
    EXPECT_THAT(requests(), ElementsAre()) << "another tab shows";
}

TEST_F(Merge, ACountOfNothingIsShownForASecond) {
    open(2);
    tell(R"(1`{"leftsec": 0})");
    // Only the 100 ms of `tell` have passed, less than the one second that `EventClock` gives a
    // start at 0.
    EXPECT_EQ(textOf(8), "剩余时间：0天0小时0分0秒");
    pass(1s);
    EXPECT_EQ(textOf(8), "已结束");
}

TEST_F(Merge, OnlyAReachedJointRewardIsClaimed) {
    open(9);
    tap(33);
    // Only the second and fourth can be claimed, with `bj` 1 as a number and as text; 2 and 0
    // can't.
    tell(R"(3`{"score": 1, "item": [], "rank": {}, "join": [{"jifen": 1, "bj": 2, "item": []}, {"jifen": 2, "bj": 1, "item": []},
                                                            {"jifen": 3, "bj": 0, "item": []}, {"jifen": 4, "bj": "1", "item": []}]})");
    // Opening the dialog and its tabs has sent requests already, so only those after this count
    // are compared.
    const std::size_t earlier = requests().size();
    for (const int button : {73, 77, 81, 85})
        if (control(button).visible()) tap(control(button));
    const std::vector<std::string> all = requests();
    EXPECT_THAT(std::vector(all.begin() + std::ptrdiff_t(earlier), all.end()),
                ElementsAre("HeQuJiFenJoinGet(2)", "HeQuJiFenJoinGet(4)"));
}

TEST_F(Merge, TheContestShowsThePlayersZoneAndPlace) {
    open(9);
    // The player's zone is second in the list, which shows that it is picked by `pzone` and not by
    // its place.
    tell(R"(2`{"leftsec": 9, "pzone": 7, "bj1": 0, "bj2": 0, "item1": [], "item2": [],
        "1": {"zone": 5, "name": "a", "jifen": 1, "max": 9}, "2": {"zone": 7, "name": "b", "jifen": 2, "max": 9},
        "3": {"zone": 8, "name": "c", "jifen": 3, "max": 9}})");
    const auto texts = [this](std::initializer_list<int> labels) {
        std::vector<std::string> all;
        for (const int label : labels) all.push_back(textOf(label));
        return all;
    };
    EXPECT_THAT(texts({19, 20, 24, 27, 25, 28, 26, 29}), ElementsAre("b区", "2/9", "a区", "1/9", "c区", "3/9", "", ""));

    tap(33);
    // The first name isn't the player's, so he is unranked. The second is his own at 12, beyond
    // the three places shown.
    for (const auto& [ranked, place] : {std::pair{"x", "未上榜"}, {MainPlayer::getme().name().c_str(), "12"}}) {
        tell(formatText(
            R"(3`{"score": 4, "item": [], "join": [], "rank": {"1": {"name": "<b>", "score": 5}, "12": {"name": "%s", "score": 4}}})",
            ranked));
        EXPECT_THAT(texts({48, 56, 51, 64}), ElementsAre("&lt;b&gt;", "5", "", place));
    }

    // The players' section was open before, so this checks that coming back starts at the zones
    // again.
    tap(147);
    tap(9);
    EXPECT_EQ(requests().back(), "HeQuJiFenOpen(1)");
    EXPECT_TRUE(control(19).isOnScreen());
}

}
}
