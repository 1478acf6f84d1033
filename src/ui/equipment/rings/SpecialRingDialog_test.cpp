/*
 * Plays the server and the player for the special ring screens: the tests feed in messages, tap
 * controls and count the requests that go out. They cover which ring gets selected, when badges
 * light up and go out, how long automatic play is held, and how the notice leads to the ring list.
 * Panels are found by 999 plus the ring's number, the id that the dialog gives them.
 */
#include "ui/equipment/rings/SpecialRingDialog.h"

#include "engine/component/Q8UIManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/guide/guideManager.h"
#include "game/items/TestItems.h"
#include "game/map/TestMap.h"

#include <gtest/gtest.h>

namespace equipment {
namespace {

struct RingScreens : testing::Test, items::TestItems {
    static constexpr int ringPicture = 40, activateButton = 12;

    void openRingList() {
        script("opendialog`SpecialRingDialog`0");
        pass(50ms);
    }
    void tapRing(int number) { tap("SpecialRingDialog", 999 + number); }
    // Needs an open dialog that lists this ring, because the result of `find` is dereferenced
    // unchecked.
    static SpecialRingPanel& panelOf(int number) { return *SpecialRingDialog::getme().find<SpecialRingPanel>(999 + number); }
    // Counts exact matches in the whole record, so the numbers add up within a test until
    // `server.forget()` clears it.
    auto sent(const std::string& request) const { return std::ranges::count(requests(), request); }
    static bool isPlayHeld() { return combat::AutoPlay::getme().isHeld(); }
};

TEST_F(RingScreens, SelectsTheLastActiveRingAlsoInTheNextDialog) {
    const std::string states = R"(opendialog`SpecialRingDialog`1`{"1": 2, "2": 2, "3": 1})";
    script(states);
    // States alone must not bring up the dialog.
    EXPECT_FALSE(SpecialRingDialog::live());
    openRingList();
    script(states);
    closeDialog("SpecialRingDialog");
    openRingList();
    EXPECT_EQ(sent("SpecialRingPanel()"), 2);
    EXPECT_TRUE(panelOf(2).selection.visible());

    // Ring 3 is ready (1), so its button sends the order. Ring 4 has no state: its button is
    // hidden, but a tap on the picture still sends the order.
    tapRing(3);
    tap("SpecialRingDialog", activateButton);
    tapRing(4);
    EXPECT_FALSE(SpecialRingDialog::getme().get<Q8Button>(activateButton).visible());
    tap("SpecialRingDialog", ringPicture);
    EXPECT_EQ(sent("activeSpecialRing(3)"), 1);
    EXPECT_EQ(sent("activeSpecialRing(4)"), 1);
    script(states);
    EXPECT_TRUE(panelOf(4).selection.visible()) << "the player has chosen it";
}

TEST(SpecialRings, AreListedBeforeThePlayersOwnAppearanceHasCome) {
    // Starts from a bare client instead of the fixture. The panel of ring 1 must exist all the
    // same.
    TestClient game;
    game.script("opendialog`SpecialRingDialog`0");
    EXPECT_TRUE(game.dialog("SpecialRingDialog").find(999 + teleportRing));
}

TEST_F(RingScreens, OnlyTheLastRingsAcknowledgeTheirDots) {
    script(R"(opendialog`IconTip`1`{"tejie": {"tejie": {"content": [{"t2": "fh", "st": 1}, {"t2": "sl", "st": 1}]}}})");
    openRingList();
    EXPECT_TRUE(panelOf(6).badgeHolder.visible());
    tapRing(2);
    tapRing(6);
    EXPECT_EQ(sent("TiShi_Set(tejie,tejie,sl)"), 0);
    EXPECT_EQ(sent("TiShi_Set(tejie,tejie,fh)"), 1);
    // An empty list has to put the badge out, unlike a list with only entries of state 0.
    script(R"(opendialog`IconTip`1`{"tejie": {"tejie": {"content": {}}}})");
    EXPECT_FALSE(panelOf(6).badgeHolder.visible());
}

TEST_F(RingScreens, ACountOfNothingPutsTheDotOut) {
    const auto hint = [&](int state, int count) {
        script(formatText(R"(opendialog`IconTip`1`{"tejie": {"tejie": {"content": [{"t2": "sl", "st": %d, "co": %d}]}}})", state,
                          count));
    };
    openRingList();
    // Each step builds on the one before, so their order matters. State 0 keeps what was there:
    // lit after a count of 3, dark after a count of 0. State 1 lights the dot even with a count of
    // 0.
    const struct {
        int state, count;
        bool shows;
    } steps[] = {{2, 3, true}, {0, 0, true}, {2, 0, false}, {0, 0, false}, {1, 0, true}};
    for (const auto& [state, count, shows] : steps) {
        hint(state, count);
        EXPECT_EQ(panelOf(2).badgeHolder.visible(), shows) << state << ", " << count;
    }
}

TEST_F(RingScreens, HoldsPlayAndActivatesOnClosingUntilTheTeleportRingIsActive) {
    guide::guideManager::getme().CurGuideId = ringGuide;
    openRingList();
    EXPECT_TRUE(isPlayHeld());
    closeDialog("SpecialRingDialog");
    EXPECT_FALSE(isPlayHeld());
    EXPECT_EQ(sent("activeSpecialRing(1)"), 1);

    openRingList();
    // After this message the teleport ring counts as active: the hold ends with the dialog still
    // open, and the second closing adds no order.
    script("opendialog`control`10000+1");
    EXPECT_FALSE(isPlayHeld());
    closeDialog("SpecialRingDialog");
    EXPECT_EQ(sent("activeSpecialRing(1)"), 1);
}

TEST_F(RingScreens, ClosingActivatesTheTeleportRingAlsoWithoutALine) {
    for (const bool byPlayer : {true, false}) {
        guide::guideManager::getme().CurGuideId = ringGuide;
        openRingList();
        // The order can't go out at the moment of closing, so it has to be kept until `comeBack`.
        // Forgetting the earlier requests lets each round expect exactly one.
        server.close();
        server.forget();
        if (byPlayer) closeDialog("SpecialRingDialog");
        else TestMap::enter(*this, TestMap::field);
        EXPECT_FALSE(SpecialRingDialog::live());
        comeBack();
        EXPECT_EQ(sent("activeSpecialRing(1)"), 1) << byPlayer;
        dealWithAll();
    }
}

TEST_F(RingScreens, TheNoticeGoesOnOnceByTimeTapOrBackKey) {
    for (int round = 1; const std::string_view by : {"time", "tap", "back"}) {
        script("opendialog`SpecialRingOpenDialog`show");
        // Half a second short of the countdown of five seconds, so the notice is still there and
        // holds play.
        pass(4500ms);
        EXPECT_TRUE(isPlayHeld());
        EXPECT_FALSE(SpecialRingDialog::live());
        if (by == "tap") tap("SpecialRingOpenDialog", 3);
        if (by == "back") dialog("SpecialRingOpenDialog").back();
        // Brings the total to 6.5 seconds, enough for the countdown and the flight of 200 ms.
        // After a tap or the back key it also passes the old countdown, so a second `goOn` would
        // show up as one request too many.
        pass(2s);
        EXPECT_FALSE(dialogIsShown("SpecialRingOpenDialog"));
        EXPECT_TRUE(dialogIsShown("SpecialRingDialog"));
        EXPECT_EQ(sent("NewPlayerBubble(19,1,0)"), round++);
        closeDialog("SpecialRingDialog");
    }
}

}
}
