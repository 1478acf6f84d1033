/*
 * Plays touches on a test scene and checks how the main player answers: where he walks, whom he
 * targets and which NPC he speaks to. A test first places creatures, then sends touches through
 * the stage to WorldTouch, lets frames or time pass, and reads his cell, his target, the ground
 * mark or the messages sent. The pauses between touches are part of what is tested, because
 * WorldTouch ignores a quick second finger for 500 ms and takes a second tap within 5 s of its
 * warning as an order to stop.
 */
#include "engine/component/Q8JoyStick.h"
#include "engine/component/doubleTap.h"
#include "game/scene/TestScene.h"
#include "game/scene/WorldTouch.h"

#include <gtest/gtest.h>

namespace {

struct Fingers : TestScene, testing::Test {
    static constexpr MapCell north{0, -3};

    // A control that takes touches, in the lower left corner.
    Box button{200, 200, Colour{}};
    // The middle of the button, which covers x 0 to 200 and y 500 to 700. The joystick test lays
    // its stick over the same area, so this point hits the stick there.
    static constexpr Point onButton{100, 600};
    Fingers() {
        button.setPosition(0, 500);
        stage.OverUIRoot.addChild(button);
    }

    BaseCreature& meet(const auto& record) {
        BaseCreature& creature = see(record);
        settle();
        return creature;
    }
    // The mark stays a child of the sprite while it is hidden, so its visibility tells whether a
    // place is marked.
    static bool marked() { return MapView::getme().m_SafeAniSprite.children().at(0)->visible(); }
};

TEST_F(Fingers, ATapOnTheGroundIsMarkedAndWalkedTo) {
    tap(onStage(start + north));
    frame();
    EXPECT_TRUE(me().isMoving());
    EXPECT_TRUE(marked());
    pass(3s);
    EXPECT_EQ(me().cell(), start + north);
    EXPECT_FALSE(marked());
}

// The finger rests two cells north and never moves. Each drawing turns its place on the stage into
// a map cell again, so the goal runs ahead as the view follows him. If the cell were fixed at the
// first touch, he would stop at start.y - 2 and miss the expected start.y - 4.
TEST_F(Fingers, AHeldFingerLeadsOnAsTheMapMovesUnderIt) {
    touch(Touch::began, onStage(start + MapCell{0, -2}));
    pass(3s);
    EXPECT_LE(me().cell().y, start.y - 4);
}

TEST_F(Fingers, WhatHitsAScreenWalksNobodyEvenIfItClosesUnderTheFinger) {
    tap(onButton);
    auto list = std::make_unique<Box>(1366, 768, Colour{});
    stage.LoadMapUI.addChild(*list);
    const Scope scope;
    // The screen is destroyed while its own touch is being handled, so the touch may have no
    // target left when WorldTouch gets it. `lostTarget` must then keep the touch from reaching the
    // ground behind.
    scope.listen(list->touched, [&](const Touch&) { list.reset(); });
    tap(onStage(start + north));
    pass(100ms);
    EXPECT_EQ(me().newCell(), start);
}

TEST_F(Fingers, ATapPicksUnderItsOwnThumbAndAPlayerFirst) {
    BaseCreature& wolf = meet(monster(20, start + north + MapCell{0, 1}));
    touch(Touch::began, onButton, 1);
    tap(onStage(wolf));
    EXPECT_EQ(me().hitTarget(), nullptr) << "a second finger right after the first is a slip";
    // Lifting the ignored finger has reset `deafUntil`, so this tap counts without waiting out the
    // 500 ms, although the thumb is still down.
    tap(onStage(wolf));
    EXPECT_EQ(me().hitTarget(), &wolf);

    BaseCreature& passer = meet(player(2, start + north));
    tap(onStage(passer));
    EXPECT_EQ(me().hitTarget(), &passer);
    passer.OnLifeState({.curLifeState = 1});
    // Long enough that the next tap isn't taken for the second half of a double tap, which would
    // be dropped because it hits another creature than the first.
    pass(1s);
    tap(onStage(passer));
    EXPECT_EQ(me().hitTarget(), &wolf);

    auto pet = monster(21, start + north + MapCell{0, 2});
    pet.feature.dwMasterTmpID = ownId;
    meet(pet);
    tap(onStage(wolf));
    EXPECT_EQ(me().hitTarget(), &wolf) << "his pet stands before it";
}

// The same touches as with the button, but a thumb on a Q8JoyStick doesn't set `deafUntil`, so the
// very next finger already picks the wolf.
TEST_F(Fingers, ATapCountsRightAfterTheThumbIsOnTheJoystick) {
    Q8JoyStick stick;
    stick.setSize(200, 200);
    stick.setPosition(0, 500);
    stage.OverUIRoot.addChild(stick);
    const BaseCreature& wolf = meet(monster(20, start + north));
    touch(Touch::began, onButton, 1);
    tap(onStage(wolf));
    EXPECT_EQ(me().hitTarget(), &wolf);
}

TEST_F(Fingers, ADoubleTapIsMeantForWhatItsFirstTapHit) {
    BaseCreature& wolf = meet(monster(20, start + north));
    const Point at = onStage(wolf);
    const auto moveTo = [&](MapCell cell) {
        wolf.place(cell, 4);
        pass(100ms);
    };
    tap(at);
    moveTo(start + MapCell{4, -3});
    // The first tap hit creature 20 and this one finds only ground at the same point. The two
    // differ, so it is dropped and the wolf stays the target. After a second's pause, the same tap
    // counts as a new one and clears the target.
    tap(at);
    EXPECT_EQ(me().hitTarget(), &wolf) << "it has walked off in between";
    pass(1s);
    tap(at);
    EXPECT_EQ(me().hitTarget(), nullptr);

    // The last tap sent him three cells north. He must arrive before the next point is computed,
    // or the view would still be moving under it.
    pass(3s);
    const Point ground = onStage(start + MapCell{-3, -3});
    tap(ground);
    moveTo(start + MapCell{-3, -3});
    tap(ground);
    EXPECT_EQ(me().hitTarget(), nullptr) << "it has come in between";
}

TEST_F(Fingers, AnAnswerCostsNoTapOnTheMapBehindAClosedMenu) {
    BaseCreature& wolf = meet(monster(20, start + north));
    const Point at = onStage(wolf);
    // Stands for a first tap on a menu that covered the wolf: its area reaches 50 to each side of
    // the point and 20 above and below it.
    isStraySecondTap("the menu's button", at, {at.x - 50, at.y - 20, 100, 40});
    {
        // Lives only to the end of the block, so dropSecondTap() runs during its life and
        // dropTapBehindAnswer() after it.
        const Window::Hearing tapped{window};
        dropSecondTap();
    }
    pass(doubleTapTime);
    dropTapBehindAnswer();
    tap(at);
    EXPECT_EQ(me().hitTarget(), &wolf);
}

TEST_F(Fingers, AnNpcIsSpokenToOnlyByAFingerThatIsLiftedOnIt) {
    const Point npcAt = onStage(meet(npc(10, start + north)));
    // A cancelled touch, one lifted 200 away and thus beyond the slack of 15, and one lifted in
    // place. Only the last may speak to the NPC, so it has to come last: each round begins by
    // checking that nothing has been sent yet.
    const std::pair<Touch::Phase, Point> endings[] = {
        {Touch::cancelled, npcAt}, {Touch::ended, npcAt + Point{200, 0}}, {Touch::ended, npcAt}};
    for (const auto& [phase, at] : endings) {
        EXPECT_TRUE(server.sent<VisitNPCEncoder>().empty());
        touch(Touch::began, npcAt);
        touch(phase, at);
    }
    EXPECT_EQ(server.sent<VisitNPCEncoder>().size(), 1u);
    EXPECT_EQ(me().newCell(), start);

    const Point farAt = onStage(meet(npc(11, start + MapCell{6, 0})));
    touch(Touch::began, farAt);
    pass(300ms);
    touch(Touch::ended, farAt);
    EXPECT_EQ(server.sent<VisitNPCEncoder>().size(), 2u) << "he has begun to walk there, so the NPC has left the finger";
}

TEST_F(Fingers, AWalkEndsAtTheSecondTapOnly) {
    const MapRoute::Destination far{TestMap::town, start + MapCell{0, -8}}, aside{TestMap::town, start + MapCell{-2, -1}};
    controller().goTo(far);
    tap(onStage(aside.cell));
    EXPECT_EQ(MapRoute::getme().pathDestination(), far);
    EXPECT_NE(shownNotice().find("再次点击地面取消当前动作"), std::string::npos);
    // Both taps hit the ground, so the check for stray second taps lets this one through. It falls
    // within the 5 s of the warning, so it ends the old walk and starts its own.
    tap(onStage(aside.cell));
    EXPECT_EQ(MapRoute::getme().pathDestination(), aside);
}

TEST_F(Fingers, ATapBeforeHeStandsOnTheMapCountsOnceHeDoes) {
    const MapCell gate{9, 50}, goal = gate + MapCell{0, -3};
    const struct {
        const char* name;
        std::function<void()> before, after; // `after`: the map shows, but the character isn't on it yet
        bool warns;
    } cases[] = {{"at rest", [] {}, [] {}, false},
                 {"through gates",
                  [] {
                      controller().goTo({TestMap::cave, {12, 27}});
                  },
                  [] {}, true},
                 {"to an NPC behind gates", [] { controller().goToNpc(1); }, [] {}, true},
                 {"a walk that waits for the map too", [] {},
                  [=] {
                      controller().goTo({TestMap::field, gate + MapCell{3, 0}});
                  },
                  true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        enter(TestMap::town, start);
        c.before();
        server.push(TestMap::record(TestMap::field, gate));
        TestMap::finishLoading(*this);
        c.after();
        // Where a warning is due, the first tap only shows it and leaves no mark, which the second
        // round checks. The 400 ms between them are well within the warning's 5 s.
        for (int taps = 0; taps < (c.warns ? 2 : 1); ++taps) {
            EXPECT_FALSE(marked());
            tap(onStage(goal));
            pass(400ms);
        }
        EXPECT_EQ(shownNotice().find("再次点击地面取消当前动作") != std::string::npos, c.warns);
        EXPECT_TRUE(marked());
        // Puts the character on the map. Only now can he walk the three cells from the gate at {9,
        // 50} to the goal at {9, 47}.
        server.push(AvaterStageReadyEncoder{});
        pass(3s);
        EXPECT_EQ(me().cell(), goal);
        EXPECT_FALSE(marked());
        pass(6s); // the notice has disappeared, and the next tap warns again
    }
}

// WorldTouch lives as long as a map, so the new map's instance knows no finger. One that is still
// down sends no new `began` and therefore can't steer.
TEST_F(Fingers, OneThatIsDownWhileAMapLoadsSteersNobodyThere) {
    touch(Touch::began, onStage(start + north));
    enter(TestMap::field, start);
    pass(1s);
    EXPECT_EQ(me().newCell(), start);
}

}
