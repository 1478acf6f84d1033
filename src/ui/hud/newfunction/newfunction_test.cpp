/*
 * Runs the two popups for newly opened functions in a simulated game whose clock the tests move by
 * hand. Each test gives a popup a row, lets a set time pass and then checks such results as what
 * is shown, which guide has started, which requests went out or whether automatic play is held.
 * Many of the times lie just before or after the moment when a popup changes its state, so a
 * changed duration in the popups makes these tests fail.
 */
#include "game/combat/autoplay/AutoPlay.h"
#include "game/guide/Target.h"
#include "game/guide/guideManager.h"
#include "game/items/TestItems.h"
#include "game/map/TestMap.h"
#include "ui/hud/newfunction/NewfunctionIcon.h"

#include <gtest/gtest.h>

namespace hud {

namespace {

// Starting guide 301 makes the guide manager force it on the player. The rows name 302, so a test
// can tell which of the two is running.
constexpr int forcedGuide = 301, sampleGuide = 302;

// The rows are alike but for the id, so where two functions end differently, the id alone has
// decided it.
stNewFunction functionRow(int id) {
    stNewFunction row;
    row.id = id;
    row.img = "newfun_recycle";
    row.botocenter = true;
    row.guideid = sampleGuide;
    row.typestr = "button";
    row.comid = "17";
    return row;
}

}

TEST(NewFunction, FliesToItsControlAndStartsItsGuideOnce) {
    const stNewFunction row = functionRow(1);
    items::TestItems game;
    guide::guideManager& guide = guide::guideManager::getme();
    // The second round presents the same function again. CurGuideId goes back to -1 first, so that
    // a guide started twice would be noticed.
    for (const int started : {sampleGuide, -1}) {
        guide.CurGuideId = -1;
        NewfunctionIcon& popup = NewfunctionIcon::getme();
        popup.SetNewinfo(row);
        game.pass(3900ms);
        EXPECT_EQ(popup.centreOnStage(), (Point{683, 384}));
        EXPECT_TRUE(combat::AutoPlay::getme().isHeld());
        EXPECT_EQ(guide.CurGuideId, -1);

        // At 3900 ms the popup still rests in the middle. At 4600 ms its flight to the control is
        // over.
        game.pass(700ms);
        EXPECT_FALSE(popup.visible());
        EXPECT_EQ(popup.position(), guide::findControl({"", "button", "17"})->toGlobal({-popup.width() / 2, 0}));
        EXPECT_FALSE(combat::AutoPlay::getme().isHeld());
        EXPECT_FALSE(guide.isGuiding_newfun);
        EXPECT_EQ(guide.CurGuideId, started);
    }
}

TEST(NewFunction, AForcedGuideKeepsNoFirstHeroAway) {
    const stNewFunction row = functionRow(2);
    items::TestItems game;
    NewfunctionIcon::getme().SetNewinfo(row);
    game.pass(500ms);
    // The forced guide starts while the popup is still flying in. Function 2 must ask for the hero
    // all the same, once, and leave that guide running.
    guide::guideManager::getme().SetStudyByIDFromSever(forcedGuide);
    game.pass(4s);
    EXPECT_EQ(std::ranges::count(game.requests(), "firstGenHero()"), 1);
    EXPECT_TRUE(guide::guideManager::getme().isForcing());
}

TEST(NewFunction, EachFunctionEndsInItsOwnWay) {
    // An hour is later than every lookAt, so such a case gets no touch.
    constexpr Milliseconds never = 1h;
    const struct {
        int function;
        Milliseconds touchAt, lookAt;
        bool shows, guides;
        std::string request;
    } cases[] = {
        {1, 500ms, 3s, true, false}, // touched while it flies in
        {1, 1500ms, 2100ms, false, true},
        {5, never, 20s, true, false},
        {5, 15s, 16s, false, true},
        {2, never, 9900ms, true, false},
        {2, never, 11s, false, false},
        {4, never, 5s, false, true, "showSpecialRingPanel()"},
        {7, 500ms, 5s, false, true, "SendWing()"},
    };
    for (const auto& [function, touchAt, lookAt, shows, guides, request] : cases) {
        SCOPED_TRACE(formatText("function %d at %d ms", function, lookAt.count()));
        const stNewFunction row = functionRow(function);
        items::TestItems game;
        NewfunctionIcon::getme().SetNewinfo(row);
        // A touch is delivered before the step that begins at its time. It is found by equality,
        // so touchAt has to be a multiple of 100 ms.
        for (Milliseconds now = 0ms; now < lookAt; now += 100ms) {
            if (now == touchAt && function == 5) game.key(Key::back); // works like a touch
            else if (now == touchAt) game.tap(Point{683, 384});
            game.pass(100ms);
        }
        EXPECT_EQ(dialogIsShown("NewfunctionIcon"), shows);
        EXPECT_EQ(guide::guideManager::getme().CurGuideId == sampleGuide, guides);
        const std::vector<std::string> sent = game.requests();
        EXPECT_EQ(std::ranges::count(sent, request), request.empty() ? 0 : 1);
    }
}

TEST(NewFunction, ALostLineDelaysOnlyTheScreensThatTheServerOpens) {
    for (const auto& [function, request] : {std::pair{4, "showSpecialRingPanel()"}, {7, "SendWing()"}}) {
        const stNewFunction row = functionRow(function);
        items::TestItems game;
        NewfunctionIcon::getme().SetNewinfo(row);
        game.pass(3s);
        // The line is lost at 3 s, while the popup shows, and is still down at 5 s, when the popup
        // has ended. The request has to wait for the new connection and then go out once.
        game.server.close();
        game.pass(2s);
        EXPECT_FALSE(dialogIsShown("NewfunctionIcon") || combat::AutoPlay::getme().isHeld());
        game.comeBack();
        EXPECT_EQ(std::ranges::count(game.requests(), request), 1);
    }
}

TEST(NewFunction, PausesTheHuntNoLongerWhereItWaitsForATouch) {
    const stNewFunction row = functionRow(5);
    items::TestItems game;
    combat::AutoPlay& autoPlay = combat::AutoPlay::getme();
    autoPlay.SetAutoAttack(true);
    NewfunctionIcon::getme().SetNewinfo(row);
    // At 3900 ms the hunt is held; at 4100 ms it is free, although the popup still waits. The
    // player's own setting stays on in both rounds.
    for (const bool isHeld : {true, false}) {
        game.pass(isHeld ? 3900ms : 200ms);
        EXPECT_EQ(autoPlay.isHeld(), isHeld);
        EXPECT_TRUE(autoPlay.m_boAutoHoot() && dialogIsShown("NewfunctionIcon"));
    }
}

TEST(NewFunction, PresentsNoHeroToAPlayerWhoHasOneAndLetsTheQuestsGoOn) {
    constexpr int heroFunction = 2;
    const stNewFunction row = functionRow(heroFunction);
    for (const int heroJob : {0, 3}) {
        items::TestItems game;
        Scope scope;
        bool questsGoOn = false;
        scope.listen(guide::guideManager::getme().functionPresented, [&] { questsGoOn = true; });
        NewfunctionIcon::getme().SetNewinfo(row);
        // The job is set after the popup has started, so the popup has to read it later than in
        // SetNewinfo().
        game.me().currentHeroJob = heroJob;
        game.pass(11s);
        EXPECT_EQ(dialogIsShown("HeroOpenDialog"), heroJob == 0);
        EXPECT_EQ(questsGoOn, heroJob != 0);
    }
}

TEST(NewFunction, TheHerosEndsBesideItsControlAlsoOnAnotherMap) {
    const stNewFunction row = functionRow(20);
    items::TestItems game;
    NewFunction_hero& popup = NewFunction_hero::getme();
    popup.SetNewinfo_hero(row);
    game.pass(900ms);
    EXPECT_EQ(popup.position(), (Point{623, 203}));
    // The other map arrives at 900 ms, before the popup has ended. At 1600 ms it must lie 57 to
    // the right of the control's right edge.
    game.server.push(TestMap::record(TestMap::field, {12, 50}, game.me().id()));
    game.pass(700ms);
    const Q8Component& button = *guide::findControl({"", "button", "17"});
    EXPECT_EQ(popup.position(), button.toGlobal({button.width() + 57, 0}));
    EXPECT_FALSE(popup.visible());
}

TEST(NewFunction, TheHerosIconIsRenewedAlsoWhereItsWindowEndsThePopup) {
    constexpr int heroIcon = 610, levelOfMeridians = 50, levelOfWings = 60;
    const stNewFunction row = functionRow(20);
    for (const bool byIcon : {false, true}) {
        items::TestItems game;
        game.subject = guide::hudDialog;
        game.me().currentHeroJob = 1;
        // Only at level 50 does the icon show before the popup starts. The rounds thus cover an
        // icon that changes and one that first appears.
        if (byIcon) game.me().currentHeroLvl = levelOfMeridians;
        game.script(R"(opendialog`control`250`{"1": 0, "2": 0})");
        EXPECT_EQ(game.control(heroIcon).visible(), byIcon);

        game.me().currentHeroLvl = levelOfWings;
        NewFunction_hero::getme().SetNewinfo_hero(row);
        game.pass(500ms);
        // Both ways end the popup early, but only the tap on the icon also sends HeroIconClick(1).
        if (byIcon) game.tap(heroIcon);
        else openDialog("HeroDialog");
        EXPECT_FALSE(dialogIsShown("NewFunction_hero"));
        EXPECT_TRUE(game.control(heroIcon).visible());
        EXPECT_EQ(game.control(heroIcon).getImageURL(), "yxtu3");
        const std::vector<std::string> sent = game.requests();
        EXPECT_EQ(std::ranges::count(sent, "HeroIconClick(1)"), byIcon);
    }
}

}
