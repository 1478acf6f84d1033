/*
 * Plays the tower's dialogs through a test client: scripts act as the server's messages and taps
 * as the player. The checks read the requests that were sent and what the controls show. Tests of
 * the main dialog start from AtTheTower, which opens it with code 0; those of the floor panel and
 * the advice dialog open their own.
 */
#include "engine/config/BdfManager.h"
#include "game/guide/guideManager.h"
#include "game/items/TestItems.h"
#include "game/social/rankRecords.h"
#include "ui/instances/tower/ShiLianTaxinxi.h"

#include <gmock/gmock.h>

using namespace instances;
using testing::ElementsAre;

namespace {

struct AtTheTower : TestClient {
    AtTheTower() {
        subject = "ShiLianTaDialog";
        send("0");
    }

    void send(const std::string& codeAndData) {
        script("opendialog`ShiLianTaDialog`" + codeAndData);
        pass(100ms);
    }
    // Floors before `current` have three stars. `floorWithABox` has a box to claim.
    void sendStanding(int current, int floorWithABox = 0, int secondChaptersStarBox = 0) {
        // With `current` 17, floors 1 to 16 have three stars and the others none. "box" is 1 on
        // the one floor with a box to claim and -1 elsewhere; the default 0 matches no floor.
        std::string floors;
        for (int floor = 1; floor <= 30; ++floor)
            floors += formatText(R"(%s{"name": "层", "star": %d, "box": %d, "item": [{"index": 200}]})", floor > 1 ? "," : "",
                                 floor < current ? 3 : 0, floor == floorWithABox ? 1 : -1);
        // In "bj", 2 is a box already claimed, 1 one that can be claimed and 0 one not yet earned.
        // The first chapter's 9-star box is therefore claimed in every test that uses this.
        send(formatText(R"(1`{"ceng": %d, "curcnt": 1, "totalcnt": 5, "state": [%s],
                              "star": [{"1": {"star": 9, "bj": 2}, "2": {"star": 15, "bj": 0}},
                                       {"1": {"star": 9, "bj": %d}, "2": {"star": 15, "bj": 0}}]})",
                        current, floors, secondChaptersStarBox));
    }
    void press(int button) {
        tap(button);
        // Waits out the double-tap time, so that two presses in a row count as two single taps.
        pass(doubleTapTime);
    }
    void pressOnTheMap(Point at) {
        tap(control(4).toGlobal(at));
        pass(100ms);
    }
};

}

TEST(TrialTower, TheChallengeEntersTheFloorWhoseDetailsShow) {
    constexpr Point thirdNode{290, 338};
    AtTheTower game;
    game.sendStanding(0);
    EXPECT_FALSE(game.control(28).enabled());
    game.press(89);
    game.pressOnTheMap(thirdNode);
    // A repeated standing must keep the chosen floor: the details of floor 3 are asked for again,
    // and the next challenge still enters 3.
    game.sendStanding(0); // as the server does after a claim
    game.press(89);
    // Button 29 drops the choice, so the details and the challenge return to floor 1.
    game.press(29);
    game.press(89);
    EXPECT_THAT(game.requests(), ElementsAre("ChuMoClientOpen()", "ChuMoCengOpen(1)", "ChuMoEnter(1)", "ChuMoCengOpen(3)",
                                             "ChuMoCengOpen(3)", "ChuMoEnter(3)", "ChuMoCengOpen(1)", "ChuMoEnter(1)"));
}

TEST(TrialTower, TheHintLeadsToABoxUntilItIsClaimed) {
    constexpr Point secondBox{224, 232};
    AtTheTower game;
    // A chapter has five floors, so floor 12 is the second of chapter 3 while the current floor 17
    // lies in chapter 4. The hint has to point back to a chapter that isn't shown.
    game.sendStanding(17, 12);
    EXPECT_EQ(game.textOf(137), "第3章有奖励可领");
    game.press(138);
    EXPECT_EQ(game.control(26).getImageURL(), "zs3");
    EXPECT_FALSE(game.control(136).visible());
    game.pressOnTheMap(secondBox);
    EXPECT_EQ(game.textOf(77), text("shilianta", 12));
    // While the connection is closed the claim can't go out, so the box must stay open for another
    // try. The same press succeeds once the server is open again.
    game.server.close();
    game.press(93);
    EXPECT_TRUE(game.control(90).visible()) << "nothing was claimed";
    game.server.open();
    game.press(93);
    EXPECT_EQ(game.textOf(77), text("shilianta", 17)) << "the floor that the challenge enters";
    EXPECT_EQ(game.requests().back(), "ChuMoGetBoxItem(12)");
    EXPECT_FALSE(game.control(90).visible());

    game.press(29);
    // The same standing brings the hint back because the box is still unclaimed in it; only a
    // standing without the box removes it.
    game.sendStanding(17, 12);
    EXPECT_TRUE(game.control(136).visible());
    game.sendStanding(17);
    EXPECT_FALSE(game.control(136).visible());
}

TEST(TrialTower, AStarBoxSaysWhyItCannotBeClaimed) {
    AtTheTower game;
    // Floors 1 to 3 give 9 stars. That reaches the 9-star box, which is already claimed, but not
    // the one for 15, so the two boxes are refused for different reasons.
    game.sendStanding(4);
    EXPECT_EQ(game.control(36).getImageURL(), "xxx");
    EXPECT_EQ(game.control(40).getImageURL(), "xxxd");
    for (const auto& [button, asked, reason] : {std::tuple{130, "ChuMoStarBoxTips(1,9)", "您已经领取过该奖励了"},
                                                {131, "ChuMoStarBoxTips(1,15)", "获得15星后可获得奖励"}}) {
        game.press(button);
        EXPECT_EQ(game.requests().back(), asked);
        game.send(R"(4`{"item": [{"index": 200}]})");
        EXPECT_EQ(game.textOf(129), reason);
        EXPECT_FALSE(game.control(93).visible());
    }
}

TEST(TrialTower, AStarBoxIsClaimedForTheChapterInWhichItWasTapped) {
    AtTheTower game;
    // Floor 9 lies in chapter 2, whose floors 6 to 8 already give the 9 stars for the box.
    game.sendStanding(9, 0, 1);
    game.press(130);
    // Turns back to chapter 1 before the answer arrives. The claim must still name chapter 2,
    // where the box was tapped.
    game.press(28);
    game.send(R"(4`{"item": [{"index": 200}]})");
    game.press(93);
    EXPECT_EQ(game.requests().back(), "ChuMoGetStarBox(2,9)");
}

TEST(TrialTower, TheMapAndAClearedFloorResumeOnlyTheirOwnGuides) {
    AtTheTower game;
    guide::guideManager& guide = guide::guideManager::getme();
    // 75 and 80 lie just outside the two pairs and must not be resumed by either message; the
    // pairs must not resume each other's guides.
    for (const int pending : {75, 76, 77, 78, 79, 80}) {
        const auto resumes = [&](const std::string& message) {
            // Resets the current guide, so that one resumed by the previous message can't pass for
            // a new one.
            guide.CurGuideId = -1;
            guide.SpecialGudeId = pending;
            game.script("opendialog`" + message);
            return guide.CurGuideId == pending;
        };
        EXPECT_EQ(resumes("ShiLianTaDialog`1"), pending == 76 || pending == 77) << pending;
        EXPECT_EQ(resumes("ShiLianTaxinxi`2"), pending == 78 || pending == 79) << pending;
    }
}

TEST(TrialTower, EachPlaceLandsInItsOwnRanking) {
    AtTheTower game;
    // The name contains markup that has to be shown as plain text, and a score of 125 seconds
    // reads as 2 minutes 5 seconds.
    game.send(R"(2`{"ranktype": 31, "item": [], "times": 0, "rank": {"1": {"name": "<b>甲", "score": 125}}})");
    EXPECT_EQ(game.server.sent<stMyRankRequest>().back().btType, 31);
    EXPECT_EQ(game.textOf(54), escapeMarkup("<b>甲"));
    EXPECT_EQ(game.textOf(56), "2分5秒");
    EXPECT_EQ(game.textOf(72), "未通关");
    game.server.push(stMyRankReturn{.rankType = 31, .nowRank = 99});
    game.server.push(stMyRankReturn{.rankType = 55, .nowRank = 100});
    // Type 32 belongs to neither ranking on show, so its place 1 must not overwrite the others.
    // Place 99 is written out, while 100 becomes "100+".
    game.server.push(stMyRankReturn{.rankType = 32, .nowRank = 1});
    EXPECT_EQ(game.textOf(73), "第99名");
    EXPECT_EQ(game.textOf(118), "100+");
}

TEST(TrialTower, AFloorsStarsGoDarkForGoodAndAClearedFloorIsLeftUnasked) {
    TestClient game;
    const auto send = [&](int seconds, int kills) {
        game.script(formatText(
            R"(opendialog`ShiLianTaxinxi`1`{"item": [], "sec": %d, "totalsec": 180, "tiaojian": "杀", "curcnt": %d, "totalcnt": 3})",
            seconds, kills));
    };
    const auto litStars = [] {
        return std::ranges::count_if(std::array{39, 40, 41},
                                     [](int id) { return ShiLianTaxinxi::getme().get<Q8Panel>(id).getImageURL() == "xxx"; });
    };
    game.script("opendialog`ShiLianTaxinxi`0");
    // After 1.1 seconds 100 are left, which still keeps all three stars; one second later, at 99,
    // the first goes dark.
    send(101, 0);
    game.pass(1100ms);
    EXPECT_EQ(litStars(), 3);
    game.pass(1s);
    EXPECT_EQ(litStars(), 2);
    // All 3 kills are done, so the clock must not run: two seconds later the label still shows 170
    // seconds. The lost star stays dark although 170 is above its limit.
    send(170, 3);
    game.pass(2s);
    EXPECT_EQ(litStars(), 2);
    EXPECT_EQ(ShiLianTaxinxi::getme().get<Q8Label>(38).text(), "2分50秒");
    game.tap("ShiLianTaxinxi", 33);
    EXPECT_THAT(game.requests(), ElementsAre("ChuMoLeave()"));
}

TEST(TrialTower, ANewFloorReplacesTheRewardsAndTheClearedMark) {
    TestClient game;
    ShiLianTaxinxi& panel = ShiLianTaxinxi::getme();
    const auto send = [&](const std::string& rewards) {
        game.script(
            R"(opendialog`ShiLianTaxinxi`1`{"sec": 9, "totalsec": 9, "tiaojian": "", "curcnt": 0, "totalcnt": 3, "item": )" +
            rewards + "}");
    };
    send(R"([{"index": 200}, {"index": 398}])");
    game.script("opendialog`ShiLianTaxinxi`2");
    EXPECT_TRUE(panel.get<Q8Panel>(25).visible());
    // One reward follows two, so the second cell has to disappear along with the old item.
    send(R"([{"index": 617}])");
    EXPECT_FALSE(panel.get<Q8Panel>(25).visible());
    std::vector<int> shown;
    panel.get<Q8Panel>(15).eachControl([&](Q8Component& control) {
        // Counts visible cells only, since a cell left from the longer list may still exist while
        // hidden.
        if (itembox* cell = dynamic_cast<itembox*>(&control); cell && cell->visible())
            shown.push_back(cell->getStitem().dwBaseID);
    });
    EXPECT_THAT(shown, ElementsAre(617));
}

TEST(TrialTower, AdviceOpensItsDialogFromItsLevelOn) {
    items::TestItems game; // level 10
    game.script("opendialog`ShiLianTaFail`0");
    game.pass(100ms);
    const auto tapLink = [&](float group, float link) {
        // Follows the spacing of the dialog's rows, 110 between links and 35 between groups: link
        // 1 of group 2 is tapped at (250, 87) inside panel 5.
        game.tap(game.control("ShiLianTaFail", 5).toGlobal({140 + 110 * link, 17 + 35 * group}));
        game.pass(100ms);
    };
    tapLink(2, 1);
    EXPECT_EQ(shownNotice(), "您的等级不足，赶紧升级去吧");
    EXPECT_FALSE(dialogIsShown("CompoundDialog"));
    tapLink(2, 0);
    EXPECT_TRUE(dialogIsShown("CLFB"));
    closeDialog("CLFB");
    EXPECT_TRUE(dialogIsShown("ShiLianTaFail"));
    // The level rises while the dialog is open, so the tap must go by the present level. This link
    // travels, and setting out closes the dialog.
    game.me().setLevel(40);
    tapLink(0, 1);
    EXPECT_FALSE(dialogIsShown("ShiLianTaFail")) << "he sets out";
}
