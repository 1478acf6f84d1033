/*
 * Drives the timed-quest dialogs from outside: a test sends the script or packet that the server
 * would send, lets time pass, taps controls by id, and then checks texts, visibility and the
 * requests that went out. The fixture's senders build the scripts, so a test states only the
 * numbers that matter to it. Time moves through `pass` and `frame`, which makes the order of
 * sending and waiting part of each case.
 */
#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Q8UIManager.h"
#include "game/guide/guideManager.h"
#include "game/hud/Hud.h"
#include "game/items/TestItems.h"
#include "game/quests/records.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct TimedQuests : testing::Test, items::TestItems {
    static constexpr int token = 28;

    struct Goal {
        int done, claimed = 0;
    };
    // Keys count up from 1 and each goal needs 3, so {3, 1} is complete and claimed, {2} is
    // unfinished and {4} is more than complete.
    void sendBoard(const std::vector<Goal>& goals, int endTime = 60) {
        std::string entries;
        for (int key = 1; const Goal& goal : goals) {
            if (key > 1) entries += ',';
            entries += formatText(R"("%d": {"name": "目标", "jindu": {"1": %d, "2": 3}, "jl": {"1": {"index": 101, "num": 1}},
                                     "lingqu": %d, "plane": "opendialog|BossSkip|1|30"})",
                                  key++, goal.done, goal.claimed);
        }
        script(formatText(R"(opendialog`XianShiQuest`1`{"xianshi": {%s}, "endTime": %d, "dang": 1})", entries, endTime));
    }
    static std::vector<Q8Component*> goalButtons() { // the visible ones, in the board's order
        std::vector<Q8Component*> buttons;
        // Asks whether button 7 is on screen, not whether its cell exists, because a claimed goal
        // keeps its place without a button to tap.
        dialog("XianShiQuest").get<Q8Panel>(4).eachControl([&](Q8Component& cell) {
            if (cell.getComponent(7)->isOnScreen()) buttons.push_back(cell.getComponent(7));
        });
        return buttons;
    }

    void sendHandIn(int count, std::string_view rewards = R"({"1": {"index": 101, "num": 2}})") {
        script(formatText(R"(opendialog`ChuMoDialog`1`{"count": %d, "maxcount": 5,
                             "jiangli": {"JiangLi": %s, "needItem": {"1": {"num": 3}}}})",
                          count, rewards));
        // Lets the dialog finish sliding in before a test taps it.
        pass(300ms);
    }
    void sendBoss(const std::string& state) { script("opendialog`ChuMoXinXiDialog`1`" + state); }
    static std::string boss() { return textOf("ChuMoXinXiDialog", 7); }
};

}

TEST_F(TimedQuests, TheBoardClaimsCompleteGoalsAndLeadsToTheOthers) {
    openDialog("XianShiQuest");
    sendBoard({{3, 1}, {2}, {4}, {3}, {0}});
    Q8Dialog& board = dialog("XianShiQuest");
    EXPECT_EQ(board.get<Q8ProgressBar>(55).value(), 3); // a goal whose reward is claimed counts too
    EXPECT_FALSE(board.get<Q8Panel>(64).visible());
    EXPECT_TRUE(board.get<Q8Panel>(63).visible());

    const std::vector<Q8Component*> buttons = goalButtons();
    // Five goals give four buttons, since the first is claimed. So buttons[0] belongs to goal 2,
    // which leads to its `plane`, and buttons[1] to goal 3, which claims with its key.
    ASSERT_EQ(buttons.size(), 4u);
    tap(*buttons[1]);
    EXPECT_THAT(requests(), ElementsAre("SendPlane_XSQ()", "Lingqu_XSQ(3)"));
    tap(*buttons[0]);
    EXPECT_TRUE(dialogIsShown("BossSkip"));
    EXPECT_FALSE(board.visible());
}

TEST_F(TimedQuests, TheBoardShowsOnlyTheNewestData) {
    openDialog("XianShiQuest");
    // One goal more than the board has places for: the ninth is left out.
    sendBoard(std::vector<Goal>(9, {3}));
    EXPECT_EQ(goalButtons().size(), 8u);
    sendBoard({{0}}, 600);
    EXPECT_EQ(goalButtons().size(), 1u);
    EXPECT_EQ(dialog("XianShiQuest").get<Q8ProgressBar>(55).value(), 0);
    // Of 600 seconds two whole ones have gone after 2.5, which leaves 598, or 9 minutes 58.
    pass(2500ms);
    EXPECT_EQ(textOf("XianShiQuest", 51), "00:09:58");
    // With no time left the label has to stay at zero and not count on below it.
    sendBoard({}, 0);
    pass(2s);
    EXPECT_EQ(textOf("XianShiQuest", 51), "00:00:00");
}

TEST_F(TimedQuests, TheHandInStaysOpenUntilThePlayerEntersTheLair) {
    sendHandIn(5);
    EXPECT_EQ(textOf("ChuMoDialog", 12), "5/5");
    EXPECT_FALSE(dialog("ChuMoDialog").get<Q8Panel>(50).visible());
    give({item(1, token, 0, 9)});
    frame();
    EXPECT_EQ(textOf("ChuMoDialog", 53), "9");
    tap("ChuMoDialog", 57);
    pass(400ms);
    // The list of requests below holds a single hand-in, so this second tap sends nothing.
    tap("ChuMoDialog", 57); // again, before the answer
    // A count above the maximum of 5 replaces the "5/5" form with a sentence. An empty reward list
    // must not close the dialog either.
    sendHandIn(6, "{}");
    EXPECT_EQ(textOf("ChuMoDialog", 12), "当日没有可上交次数");
    tap("ChuMoDialog", 42);
    pass(300ms);
    EXPECT_THAT(requests(), ElementsAre("RiChang_shangjiao_ChuMo(3)", "QuestMove(brommelVault)"));
    EXPECT_EQ(Q8UIManager::getme().findDialog("ChuMoDialog"), nullptr);
}

TEST_F(TimedQuests, TheHandInKeepsTheWordsOfAVisitMadeWhileItSlidesOut) {
    sendHandIn(0);
    tap("ChuMoDialog", 43);
    // Comes straight after the tap, before the 300 ms in which the dialog slides out. The next
    // opening must still show these words.
    server.push(TalkWithNPCDecoder{.str = "<n id='302' text='妖气日盛'/>"});
    pass(300ms);
    sendHandIn(0);
    EXPECT_THAT(textOf("ChuMoDialog", 8), testing::HasSubstr("妖气日盛"));
}

TEST_F(TimedQuests, TheHandInGoesWithALineThatBreaksBehindIt) {
    sendHandIn(0);
    // The same relogin has two results: before button 55 is tapped the dialog stays, and after it
    // the dialog goes.
    TestMap::relogin();
    pass(300ms);
    EXPECT_TRUE(dialogIsShown("ChuMoDialog"));
    tap("ChuMoDialog", 55);
    TestMap::relogin();
    pass(300ms);
    EXPECT_FALSE(dialogIsShown("ChuMoDialog"));
}

TEST_F(TimedQuests, TheExtraRewardShowsFromVipLevel4) {
    for (const int level : {3, 4}) {
        // Level 3 gives bit 9 and level 4 gives bit 10, the two sides of the limit.
        me().changeVipLvl(1u << (level + 6));
        sendHandIn(0);
        EXPECT_EQ(dialog("ChuMoDialog").get<Q8Panel>(64).visible(), level == 4);
    }
}

TEST_F(TimedQuests, Guide43KeepsTheHandInAwayUntilItEnds) {
    static stGuideStep step; // must outlive the guide
    step.id = 43;
    step.guidetype = 1;
    step.dialog = "XianShiQuest";
    step.compType = "panel";
    step.compIndex = "4";
    guide::guideManager& guide = guide::guideManager::getme();
    guide.guidedata = {&step, 1};
    // The step points to panel 4 of this dialog, so the dialog is opened before the guide starts.
    openDialog("XianShiQuest");
    guide.SetStudyByIDFromSever(step.id);
    // The first round sends the hand-in while the guide runs, the second after it has ended. Only
    // the second may show the dialog.
    for (const bool ended : {false, true}) {
        if (ended) guide.closeForceGuide();
        sendHandIn(0);
        EXPECT_EQ(dialogIsShown("ChuMoDialog"), ended);
    }
}

TEST_F(TimedQuests, TheBossCountdownFollowsTheNewestWord) {
    sendBoss("0,90");
    // Replaces the 90 seconds. After 1.5 seconds 3 has become 2, and after 3.5 the time is over
    // and the text changes.
    sendBoss("0,3");
    pass(1500ms);
    EXPECT_EQ(boss(), "00:00:02");
    pass(2s);
    EXPECT_EQ(boss(), "可击败");

    sendBoss("0,90");
    // This word carries no time. If the countdown of 90 seconds went on, it would write over the
    // text within the next two seconds.
    sendBoss("1");
    pass(2s);
    EXPECT_EQ(boss(), "可击败");
}

TEST_F(TimedQuests, TheLairsPanelGivesTheTrackerBack) {
    // A function and not a stored value, because the state is read again after each step.
    const auto trackerShows = [] { return hud::Hud::getme().shown().questArea; };
    sendBoss("1");
    EXPECT_FALSE(trackerShows());
    tap("ChuMoXinXiDialog", 16);
    EXPECT_TRUE(trackerShows());

    sendBoss("1");
    // The second way out bypasses button 16, so giving the tracker back must not depend on that
    // button's handler.
    closeDialog("ChuMoXinXiDialog"); // as a map change does
    frame();
    EXPECT_TRUE(trackerShows());
}

TEST_F(TimedQuests, TheFirstTokenResumesAPendingGuide) {
    guide::guideManager::getme().SpecialGudeId = 42;
    sendBoss("1");
    EXPECT_THAT(requests(), IsEmpty());
    // The bag goes from no token to one. This change sends the request for the waiting guide,
    // while showing the panel alone sent nothing.
    give({item(1, token, 0)});
    frame();
    EXPECT_THAT(requests(), ElementsAre(testing::HasSubstr("42")));
}
