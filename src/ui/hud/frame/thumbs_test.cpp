/*
 * Plays the HUD as a player would, with touches, taps and drags, while the tests push server
 * messages and let time pass. The checks then look at what was sent (strikes, skills, requests,
 * modes) and at what the screen shows. Calling server.forget() sets a new starting point, so that
 * later checks count just what follows it. Many tests run several cases in one game, and such
 * rounds end by removing creatures or stopping walks that would disturb the next. Controls are
 * addressed by number: 8 is the attack button and 33 the hunt button.
 */
#include "engine/component/Q8Animation.h"
#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/state/records.h"
#include "game/hud/PkMode.h"
#include "game/script/Questions.h"
#include "game/settings/UserSettings.h"
#include "game/social/teamRecords.h"
#include "game/travel/Travel.h"
#include "ui/hud/frame/TestHud.h"
#include "ui/hud/frame/ring.h"

#include <gmock/gmock.h>

namespace hud {
namespace {

using namespace enumCreature;
using namespace skillIds;
using combat::Slot;
using testing::ElementsAre;
using testing::IsEmpty;

// gtest builds a new fixture for each test, and with it a new TestHud.
struct Thumbs : testing::Test, TestHud {
    // Lists what the client asked for, in the order of sending and with repeats. Whether the
    // server agreed doesn't show here; tests push its answer themselves.
    std::vector<int> modesAskedFor() const {
        std::vector<int> modes;
        for (const auto& asked : server.sent<stCretPkModelEnDecoder>()) modes.push_back(asked.btPkModel);
        return modes;
    }
    // Sets the stored route and the walking status by hand. No script is run, so a test can have
    // the state of a walk without waiting for steps.
    static void walk() {
        travel::Travel::getme().cur_AutoRoadStr = "findpoint`1002`12`50";
        autoPlay().setStatus(combat::AutoPlay::Status::walking);
    }
};

TEST_F(Thumbs, TheJoystickJumpsUnderAThumbInItsZoneAndWalksUntilItLosesIt) {
    const Point thumb = control(275).toGlobal({250, 20});
    touch(Touch::began, thumb);
    // The stick's centre is now where the thumb came down. A distance of 10 points from it is
    // still rest, while 80 points is a step to the right.
    touch(Touch::moved, thumb + Point{10, 0});
    EXPECT_EQ(me().newCell(), start) << "so near its centre the stick rests";
    touch(Touch::moved, thumb + Point{80, 0});
    EXPECT_EQ(me().newCell(), off(1, 0));
    // No further touch is sent: the thumb that stays down keeps him walking to the second cell.
    passUntil([] { return me().cell() == off(2, 0); });

    // The thumb was not lifted. The arrival itself must take the stick from it, or he would walk
    // on from `start` on the new map.
    arriveOn(TestMap::field);
    EXPECT_EQ(me().newCell(), start);
}

TEST_F(Thumbs, TheHuntButtonAndASwipeUpWithNobodyNearToggleTheHunt) {
    tap(33);
    EXPECT_TRUE(autoPlay().m_boAutoHoot()) << "even without a monster";
    // A swipe up looks for players. As there is none, it switches the hunt that the tap began off
    // again.
    drag(control(8).centreOnStage(), {0, -40});
    EXPECT_FALSE(autoPlay().m_boAutoHoot());

    EXPECT_FALSE(autoPlay().m_boAutoAttack()) << "or a short walk past a wolf would become a fight";

    wolf(7, off(1, 0));
    tap(8);
    EXPECT_EQ(shownNotice(), "当前没有可攻击的玩家") << "the swipe has turned the button to players";
    // A swipe counts from 40 points on. At 39 there is still no target; at 40 the button turns
    // back to monsters and strikes the wolf without a further tap.
    drag(control(8).centreOnStage(), {0, 39});
    EXPECT_EQ(target(), 0u);
    drag(control(8).centreOnStage(), {0, 40});
    passUntilItStrikes(7);
}

// Both points lie on the signs 548 and 549, but must act as if the finger were on control 8: a tap
// strikes the wolf, and a swipe up starts the hunt. The wolf beside him doesn't count as somebody
// near, because the swipe is about players.
TEST_F(Thumbs, AFingerOnASignsOuterEdgeIsOnTheAttackButton) {
    wolf(7, off(1, 0));
    tap(control(549).toGlobal({28, 28}));
    passUntilItStrikes(7);
    drag(control(548).toGlobal({28, 2}), {0, -40});
    EXPECT_TRUE(autoPlay().m_boAutoHoot()) << "a swipe up with nobody near starts the hunt";
}

TEST_F(Thumbs, TheFlyShoeShowsOnAWalkOnceTeleportsAreOpenAndAsksEvenWithoutItsItem) {
    // Before teleports are open the walk shows 133 in place of 132.
    walk();
    EXPECT_TRUE(shows(133) && !shows(132));
    code("10000+2");
    // The hunt is switched on so that the last check can show that the flight ended it. The walk's
    // state is set once more afterwards, directly before the tap.
    autoPlay().SetAutoAttack(true);
    walk();
    tap(132);
    pass(1s);
    EXPECT_THAT(requests(), testing::Contains(testing::StartsWith("xfxmove(")));
    EXPECT_FALSE(shows(132) || autoPlay().m_boAutoHoot());
}

// The counterpart of the test above: with the connection closed the request can't go out, so the
// tap must not cost him his hunt.
TEST_F(Thumbs, ARefusedFlightLeavesTheHuntOn) {
    code("10000+2");
    autoPlay().SetAutoAttack(true);
    walk();
    server.close();
    tap(132);
    EXPECT_TRUE(autoPlay().m_boAutoHoot());
}

TEST_F(Thumbs, TheAttackButtonTakesAMonsterWhenTheChosenOneCannotBeFought) {
    me().changeGroupId(3, false);
    // Builds a record with id 8 that starts as a monster and is then given another type, and a
    // master where one is needed.
    const auto creature = [](int type, std::string name, CreatureId master = 0) {
        auto record = TestCreatures::monster(8, off(1, 1), 1, std::move(name));
        record.feature.common.btCretType = i8(type);
        record.feature.dwMasterTmpID = master;
        return record;
    };
    auto mate = TestCreatures::player(8, off(1, 1));
    mate.feature.btGroupId = 3;
    // Five creatures that he can't fight, though they stand nearer than the wolf. The last two
    // rows show the same mate, once in team mode and once in peace mode.
    const std::pair<PkModel, std::function<void()>> choices[] = {
        {PKMODEL_TEAMMODE, [&] { see(creature(TYPE_NPC, "镇长")); }},
        {PKMODEL_TEAMMODE, [&] { see(creature(TYPE_HERO, "英雄", me().id())); }},
        {PKMODEL_TEAMMODE, [&] { see(creature(TYPE_MONSTER, "帮会水晶")); }},
        {PKMODEL_TEAMMODE, [&] { see(mate); }},
        {PKMODEL_PEACEMODE, [&] { see(mate); }}};
    for (const auto& [mode, appear] : choices) {
        SCOPED_TRACE(&appear - &choices[0].second);
        me().m_nPKModel = mode;
        appear();
        // The unsuitable creature is made the chosen target before the wolf appears, so the button
        // has to turn away from it by itself.
        me().setHitTarget(CreatureManager::getme().Get(8));
        wolf(7, off(3, 0));
        tap(8);
        // The notice about the attack mode belongs to the last row alone. In the other four the
        // button goes to the wolf without a word, and in all five the one tap is enough.
        EXPECT_EQ(shownNotice() == "您设置的攻击模式导致你无法攻击玩家！", mode == PKMODEL_PEACEMODE);
        passUntilItStrikes(7);
        kill(7);
        // The next round uses the ids 7 and 8 again, so both creatures must leave the view first.
        for (const CreatureId id : {7u, 8u}) server.push(AvaterInSightDecreationDecoder{.dwTmpId = id});
        pass(3s);
    }
}

TEST_F(Thumbs, ASwipeSelectsWhomThePlayerHasFoughtAndLeftButStrikesNobody) {
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    see(TestCreatures::player(7, off(1, 0)));
    me().setHitTarget(CreatureManager::getme().Get(7));
    tap(8);
    passUntilItStrikes(7);
    // He walks away from the fight, which ends it but must not make the HUD forget whom he fought.
    controller().joystick(4);
    pass(1s);
    controller().joystickReleased();
    // The blows of the first fight must not count in the check for no strikes below.
    server.forget();
    drag(control(8).centreOnStage(), {0, -80});
    pass(2s);
    EXPECT_EQ(target(), 7u);
    EXPECT_THAT(strikes(), IsEmpty());
}

// Wolf 8 is three cells away, near enough to be attacked without a request. Once it is dead too,
// the next tap asks the server for monsters with exactly one request.
TEST_F(Thumbs, AfterAKillTheNextNearByIsAttackedAndTheServerAskedOnlyWhereThereIsNone) {
    me().setHitTarget(&wolf(7, off(1, 0)));
    wolf(8, off(0, 3));
    kill(7);
    tap(8);
    passUntilItStrikes(8);
    EXPECT_THAT(requests(), IsEmpty());
    kill(8);
    tap(8);
    EXPECT_THAT(requests(), ElementsAre("GuaJi_ZhaoGuai()"));
}

TEST_F(Thumbs, AfterTheDeathOfAFoeHastyTapsStrikeNoBystander) {
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    see(TestCreatures::player(7, off(1, 0)));
    drag(control(8).centreOnStage(), {0, -80});
    tap(8);
    passUntilItStrikes(7);
    // The bystander is in view before the foe dies, so he is there to be struck if a tap went
    // astray.
    see(TestCreatures::player(8, off(0, 2)));
    kill(7);
    server.forget();
    // These two taps follow the death at once and were meant for the dead foe. After two quiet
    // seconds a tap is a new decision, and it may choose the bystander.
    for (int taps = 0; taps < 2; ++taps) tap(8);
    pass(2s);
    EXPECT_THAT(strikes(), IsEmpty());
    tap(8);
    passUntilItStrikes(8);
}

TEST_F(Thumbs, InAHuntASwipeUpStrikesAPlayerToHisDeath) {
    enter(TestMap::field); // the town is a safe zone
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    wolf(7, off(1, 0));
    tap(33);
    passUntilItStrikes(7);
    see(TestCreatures::player(8, off(3, 0)));
    // The wolf stands next to him and the player three cells off, yet the swipe draws the hunt to
    // the player.
    drag(control(8).centreOnStage(), {0, -80});
    passUntilItStrikes(8);
    server.forget();
    pass(3s);
    EXPECT_THAT(strikes(), testing::Each(testing::Field(&AvatorMagicEncoder::dwTargetId, 8u)));
    // With the player dead the hunt has to go back to the wolf by itself, as nothing is tapped
    // here.
    kill(8);
    passUntilItStrikes(7);
}

TEST_F(Thumbs, AHunterStrikesBackAlsoOnTheWayToMonsters) {
    enter(TestMap::field);
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    tap(33);
    // The goal lies 25 cells away, so he is still on his way when the player appears beside him a
    // second later.
    script(formatText("findapath`%d`%d`%d", int{TestMap::field}, off(25, 0).x, off(25, 0).y));
    pass(1s);
    see(TestCreatures::player(8, me().cell() + MapCell{1, 1}));
    drag(control(8).centreOnStage(), {0, -80});
    // One blow could be a mere interruption of the walk; three in a row show that he stays in the
    // fight.
    for (int blows = 0; blows < 3; ++blows) passUntilItStrikes(8);
}

TEST_F(Thumbs, ATapOnAPlayerEndsNoAutomaticFightUnlessHeHasStruckFirst) {
    // Two kinds of automatic fight: the hunt, and one that a loop quest has given.
    const std::function<void()> fights[] = {[this] { tap(33); },
                                            [] {
                                                autoPlay().begin(combat::AutoPlay::Giver::loopQuest);
                                                autoPlay().setAttacking(true);
                                            }};
    for (const auto& begin : fights) {
        enter(TestMap::field);
        me().m_nPKModel = PKMODEL_ALLTHEMODE;
        wolf(7, off(1, 0));
        see(TestCreatures::player(8, off(1, 1)));
        begin();
        // The same tap on player 8 is made twice. At first the strikes stay with wolf 7. Then the
        // server reports a blow by player 8, and now the tap turns the fight to him.
        for (const CreatureId fought : {7u, 8u}) {
            if (fought == 8) server.push(AvaterBeatenDecoder{.dwTmpId = me().id(), .dwAcTmpID = 8});
            controller().touchDown(off(1, 1), 8);
            controller().touchLifted(8);
            pass(2s);
            // The first two seconds let a blow that was already under way go out. Only the three
            // seconds after them are judged.
            server.forget();
            pass(3s);
            // Each() also accepts an empty list, so the list must be shown to have entries as
            // well.
            EXPECT_THAT(strikes(), testing::AllOf(testing::Not(IsEmpty()),
                                                  testing::Each(testing::Field(&AvatorMagicEncoder::dwTargetId, fought))));
        }
    }
}

TEST_F(Thumbs, AQuestsWalkOutlastsABlowAtAPlayer) {
    enter(TestMap::field);
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    // The quest's walk goes 25 cells to the right. The player stands one cell beside that line, at
    // the sixth cell.
    script(formatText("findpoint`%d`%d`%d`白狼", int{TestMap::field}, off(25, 0).x, off(25, 0).y));
    see(TestCreatures::player(8, off(6, 1)));
    pass(1s);
    controller().touchDown(off(6, 1), 8);
    controller().touchLifted(8);
    passUntilItStrikes(8);
    // Nothing gives the order to walk again after the blow, so arriving proves that the walk was
    // kept.
    passUntil([] { return me().cell() == off(25, 0); });
}

TEST_F(Thumbs, TapsThatGoOnAfterAMonsterWasSoughtAllStrike) {
    become(JOB_WIZZARD, {SKILL_BOLT});
    wolf(7, off(4, 3));
    controller().joystick(2);
    pass(100ms);
    for (int taps = 0; taps < 2; ++taps) {
        tap(8);
        pass(200ms);
    }
    script("opendialog`control`99+5+news");
    pass(100ms);
    tap(8);
    pass(2500ms);
    // Nothing is forgotten on the way, so the count covers the whole test: three taps, two of them
    // before the dialog's script and one after it, give two strikes.
    EXPECT_THAT(strikes(), testing::SizeIs(2));
}

TEST_F(Thumbs, AnAttackDuringAWalkIsOneBlowAndGoesOnAtItsEnd) {
    // Two ways to attack: the button, and a touch on the wolf itself. Each is tried with the three
    // walks below, which makes six rounds.
    const std::function<void()> attacks[] = {[this] { tap(8); },
                                             [] {
                                                 controller().touchDown(off(2, 1), 7);
                                                 controller().touchLifted(7);
                                             }};
    // Direction 2 leads to the right, towards larger x.
    const auto steer = [] { controller().joystick(2); };
    const auto walkToTap = [] {
        controller().touchDown(off(9, 0));
        controller().touchLifted();
    };
    const struct {
        const char* name;
        Job job;
        int skill;
        std::function<void()> walk;
    } cases[] = {{"warrior, joystick", JOB_WARRIOR, SKILL_BASE, steer},
                 {"mage, joystick", JOB_WIZZARD, SKILL_BOLT, steer},
                 {"warrior, ground", JOB_WARRIOR, SKILL_BASE, walkToTap}};
    for (const auto& [name, job, skill, walk] : cases) {
        for (const auto& attack : attacks) {
            SCOPED_TRACE(name);
            become(job, {skill});
            me().place(start, 4);
            wolf(7, off(2, 1));
            server.forget();
            walk();
            pass(100ms);
            attack();
            pass(2500ms);
            // Exactly one use of the skill within 2.5 seconds, and more than three cells covered
            // in the same time: the blow neither ends the walk nor turns into a fight while it
            // lasts.
            EXPECT_THAT(skillsUsed(), ElementsAre(skill));
            EXPECT_GT(me().cell().x, start.x + 3);

            // This time the joystick is let go. Two strikes are awaited, since one could still be
            // the single blow of a walk.
            attack();
            controller().joystickReleased();
            passUntilItStrikes(7);
            passUntilItStrikes(7);
            kill(7);
            // The next round puts a new wolf 7 on the map, so the dead one has to leave the view.
            server.push(AvaterInSightDecreationDecoder{.dwTmpId = 7});
            pass(1s);
        }
    }
}

TEST_F(Thumbs, WhatHeTapsJustBeforeHeLeavesTheJoystickIsDone) {
    const auto hunt = [this] { tap(33); };
    const auto tapMap = [] { controller().goTo({TestMap::town, off(0, 9)}); };
    const auto isSent = [this] { script("findpoint`1001`30`45"); };
    const auto fly = [this] {
        const std::string place = formatText("findpoint`1001`%d`%d", off(0, 9).x, off(0, 9).y);
        travel::Travel::getme().excuteScript(place);
        pass(600ms); // the teleport waits until the step has ended
        script("xfxreturn`" + place);
    };
    // An order given while the thumb still steers is kept if the thumb lifts soon after it. At 800
    // ms the hunt begins, while at 1500 ms it doesn't, as he has plainly steered on. A walk sent
    // by a script is dropped even at 800 ms, because it wasn't his own wish.
    const struct {
        const char* name;
        std::function<void()> order;
        Milliseconds steersOn;
        bool isDone;
    } cases[] = {{"the hunt", hunt, 800ms, true},
                 {"a place on the map", tapMap, 800ms, true},
                 {"a flight, which arrives under the thumb", fly, 200ms, true},
                 {"he steers on", hunt, 1500ms, false},
                 {"the server sends him", isSent, 800ms, false}};
    for (const auto& [name, order, steersOn, isDone] : cases) {
        me().place(start, 4);
        controller().joystick(6);
        pass(100ms);
        order();
        pass(steersOn);
        controller().joystickReleased();
        pass(8s);
        // One expression serves all rows: the hunt shows in its flag, the other orders in the cell
        // that they lead to.
        EXPECT_EQ(autoPlay().m_boAutoHoot() || me().cell() == off(0, 9), isDone) << name;
        // Ends what the round has begun. A hunt left running would make the check above true in
        // the later rounds.
        controller().takeOver(PlayerController::TakeOver::joystick);
    }
}

struct SkillTap : Thumbs {
    void tapSkill(int skill) { tap(slotOf(skill)); }
    // Puts the skills on the ring in the order given, the first in row 0. It must run before
    // tapSkill(), which needs the skill's slot.
    void equip(Job job, const std::vector<int>& skills) {
        become(job, skills);
        for (int row = 0; row < std::ssize(skills); ++row) putOnRing(row, {Slot::skill, skills[std::size_t(row)]});
    }
};

TEST_F(SkillTap, WaitsForTheNextFreeMomentAndGoesBeforeAllThatIsAutomatic) {
    equip(JOB_WIZZARD, {SKILL_BOLT, SKILL_REPULSE, SKILL_FIREWALL});
    wolf(7, off(3, 0));
    tap(33);
    // The hunt's own bolt has just gone out, so both taps that follow have to wait. The second
    // replaces the first, and the firewall is not cast.
    passUntilItStrikes(7);
    tapSkill(SKILL_FIREWALL);
    tapSkill(SKILL_REPULSE);
    pass(1500ms);
    EXPECT_THAT(skillsUsed(), ElementsAre(SKILL_BOLT, SKILL_REPULSE)) << "the last tap counts";

    const auto tappedWhileItCools = [&](int milliseconds) {
        passUntilItStrikes(7);
        server.forget();
        // The server reports how long the skill still cools, and the tap comes while it does.
        server.push(AvatarMagicCold{.dwMagicId = SKILL_REPULSE, .dwSelfTick = milliseconds});
        tapSkill(SKILL_REPULSE);
        pass(2s);
        return skillsUsed();
    };
    // At 1800 ms the tap is kept and the hunt holds its bolts back for it, so the list has a
    // single entry. At 2200 ms the tap isn't kept, and the hunt goes on with two bolts.
    EXPECT_THAT(tappedWhileItCools(1800), ElementsAre(SKILL_REPULSE));
    EXPECT_THAT(tappedWhileItCools(2200), ElementsAre(SKILL_BOLT, SKILL_BOLT)) << "it would be ready too late";
}

TEST_F(SkillTap, BeginsAFightOfHisOwnUnlessAQuestsFightGoesOn) {
    using enum combat::AutoPlay::Giver;
    equip(JOB_WIZZARD, {SKILL_BOLT});
    wolf(7, off(3, 0));
    // In the first round the quest is fighting and stays the giver. In the second it has begun
    // without a fight, so the tap makes the fight the player's own.
    for (const bool questFights : {true, false}) {
        autoPlay().begin(mainQuest);
        autoPlay().setAttacking(questFights);
        server.forget();
        tapSkill(SKILL_BOLT);
        passUntilItStrikes(7);
        EXPECT_EQ(autoPlay().giver(), questFights ? mainQuest : player);
    }
}

TEST_F(SkillTap, GoesOutBetweenTwoStepsOfAWalkUnlessTheHandBeginsAnother) {
    equip(JOB_WIZZARD, {SKILL_REPULSE, SKILL_BOLT});
    wolf(7, off(0, 3));
    const auto walksWithJoystick = [this] {
        tap("control", 19);
        controller().joystick(2);
    };
    const auto walksToTap = [] {
        controller().touchDown(me().cell() + MapCell{9, 0});
        controller().touchLifted();
    };
    const auto holdsFinger = [] { controller().touchDown(me().cell() + MapCell{9, 0}); };
    // Three walks, two skills and the choice of walking anew make twelve rounds.
    const std::function<void()> walks[] = {walksWithJoystick, walksToTap, holdsFinger};
    for (const auto& walk : walks) {
        for (const int skill : {SKILL_REPULSE, SKILL_BOLT}) {
            for (const bool walksAnew : {false, true}) {
                SCOPED_TRACE(&walk - walks);
                me().place(start, 4);
                walk();
                pass(100ms);
                server.forget();
                // The skill is ready after 1000 ms. The check at 900 ms shows him still walking
                // while the tap waits. By 1600 ms the skill has gone out, unless he began a new
                // walk in between, which drops the tap.
                server.push(AvatarMagicCold{.dwMagicId = skill, .dwSelfTick = 1000});
                tapSkill(skill);
                pass(900ms);
                EXPECT_GT(me().newCell().x, start.x + 2);
                if (walksAnew) walk();
                pass(700ms);
                EXPECT_EQ(skillsUsed().size(), walksAnew ? 0u : 1u);
                // The round may have left a walk, a held joystick or a resting finger. All three
                // are ended here, or the next round would start in motion.
                controller().takeOver(PlayerController::TakeOver::joystick);
                controller().joystickReleased();
                controller().touchCancelled();
                pass(2s);
            }
        }
    }
}

TEST_F(SkillTap, LikeABlowOutlastsAThumbThatIsBackSoonAndATapOnTheGround) {
    equip(JOB_WIZZARD, {SKILL_BOLT});
    wolf(7, off(2, 3));
    // The attack button stands beside the skill because both must behave alike here.
    const std::function<void()> attacks[] = {[this] { tapSkill(SKILL_BOLT); }, [this] { tap(8); }};
    const auto placeThumb = [this] {
        tap("control", 19);
        controller().joystick(2);
    };
    const auto tapGround = [] {
        controller().touchDown(off(2, 4));
        controller().touchLifted();
    };
    for (const auto& attack : attacks) {
        for (const bool liftsThumb : {true, false}) {
            me().place(start, 4);
            server.forget();
            placeThumb();
            pass(100ms);
            // In one case the thumb lifts, the attack comes, and the thumb is back after 200 ms.
            // In the other the thumb stays down and a tap on the ground follows. The attack must
            // go out exactly once in both.
            if (liftsThumb) controller().joystickReleased();
            attack();
            pass(200ms);
            if (liftsThumb) placeThumb();
            else tapGround();
            pass(1s);
            EXPECT_THAT(skillsUsed(), ElementsAre(SKILL_BOLT)) << &attack - attacks << liftsThumb;
            controller().joystickReleased();
            pass(2s);
        }
    }
}

TEST_F(SkillTap, AndABlowInPassingBothCome) {
    equip(JOB_WIZZARD, {SKILL_BOLT, SKILL_FIREWALL});
    wolf(7, off(4, 3));
    controller().joystick(2);
    pass(100ms);
    // The firewall cools for a second, so the blow tapped after it goes out first. That is why the
    // bolt leads the expected list.
    server.push(AvatarMagicCold{.dwMagicId = SKILL_FIREWALL, .dwSelfTick = 1000});
    tapSkill(SKILL_FIREWALL);
    tap(8);
    controller().joystickReleased(); // the thumb passes the joystick's middle
    controller().joystick(2);
    pass(2500ms);
    EXPECT_THAT(skillsUsed(), ElementsAre(SKILL_BOLT, SKILL_FIREWALL));
}

TEST_F(SkillTap, GoesToTheNextFoeWhenItsOwnDiesWhileItWaitsAndElseToNobody) {
    for (const auto& [job, skill] :
         {std::pair{JOB_WARRIOR, SKILL_CHARGE}, {JOB_WIZZARD, SKILL_BOLT}, {JOB_WIZZARD, SKILL_FIREWALL}}) {
        // With 0 there is no second wolf, and the tap has nobody left to go to.
        for (const CreatureId next : {0u, 8u}) {
            SCOPED_TRACE(skill);
            equip(job, {skill});
            me().setHitTarget(&wolf(7, off(3, 0)));
            if (next != 0) wolf(next, off(0, 3));
            // The cooldown keeps the tap waiting while the wolf dies. At 500 ms the skill would be
            // ready, well within the 800 ms that pass.
            server.push(AvatarMagicCold{.dwMagicId = skill, .dwSelfTick = 500});
            server.forget();
            tapSkill(skill);
            kill(7);
            pass(800ms);
            // The two matchers have different types, so the second is wrapped in a Matcher to
            // which the first can be converted.
            EXPECT_THAT(skillsUsed(), next != 0 ? ElementsAre(skill) : testing::Matcher<std::vector<int>>{IsEmpty()});
            if (next != 0) { EXPECT_EQ(strikes()[0].dwTargetId, next); }
            // A tap that comes to nothing because its foe has died is dropped without a notice.
            EXPECT_EQ(shownNotice(), "");
            kill(8);
            for (const CreatureId id : {7u, 8u}) server.push(AvaterInSightDecreationDecoder{.dwTmpId = id});
            pass(3s);
        }
    }
}

TEST_F(SkillTap, GoesToWhomItWasTappedForEvenIfItWaits) {
    equip(JOB_WIZZARD, {SKILL_BOLT, SKILL_FIREWALL});
    // The wolf is nearer, two cells against five. The skill must still go to the player whom the
    // finger has touched.
    wolf(7, off(-2, 0));
    see(TestCreatures::player(8, off(5, 0)));
    controller().touchDown(off(5, 0), 8);
    tapSkill(SKILL_FIREWALL);
    pass(2s);
    // at() throws when there are fewer than two strikes, so the test then fails instead of reading
    // past the end.
    EXPECT_EQ(strikes().at(1).dwTargetId, 8u);
}

TEST_F(SkillTap, GoesToAPlayerAlsoIfTheThumbSteersMeanwhile) {
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    equip(JOB_WIZZARD, {SKILL_BOLT, SKILL_FIREWALL});
    see(TestCreatures::player(8, off(4, 0)));
    controller().touchDown(off(4, 0), 8); // strikes with the bolt
    controller().touchLifted(8);
    tapSkill(SKILL_FIREWALL);
    pass(200ms);
    tap("control", 19);
    // The thumb steers away from the player, who stands to the right. The firewall that waits
    // behind the bolt must go out nevertheless.
    controller().joystick(6);
    pass(2s);
    EXPECT_THAT(skillsUsed(), ElementsAre(SKILL_BOLT, SKILL_FIREWALL));
}

TEST_F(SkillTap, GoesToTheNextMonsterAndNotToASelectedMate) {
    equip(JOB_WARRIOR, {SKILL_CHARGE});
    see(TestCreatures::player(8, off(0, 3)));
    wolf(7, off(1, 0));
    wolf(9, off(-3, 0));
    tap(33);
    passUntilItStrikes(7);
    controller().touchDown(off(0, 3), 8); // looks at his mate, and hunts on
    controller().touchLifted(8);
    passUntilItStrikes(7);
    server.forget();
    // The skill cools for 700 ms so that the tap is still waiting when wolf 7 dies. Player 8 is
    // selected at that moment, but the charge has to pass him by and go to wolf 9.
    server.push(AvatarMagicCold{.dwMagicId = SKILL_CHARGE, .dwSelfTick = 700});
    tapSkill(SKILL_CHARGE);
    kill(7);
    pass(1s);
    EXPECT_EQ(strikes().at(0).dwTargetId, 9u);
}

TEST_F(SkillTap, HealsAFriendWhomAHuntLeavesSelected) {
    equip(JOB_TAOIST, {SKILL_TALISMAN, SKILL_HEAL});
    auto hurt = TestCreatures::player(8, off(3, 3));
    hurt.nNowHp = 50;
    see(hurt);
    wolf(7, off(2, 0));
    // He begins with himself as the target, so the panel's name below shows that the hunt has put
    // the wolf there.
    me().setHitTarget(&me());
    tap(33);
    passUntilItStrikes(7);
    EXPECT_EQ(textOf(153), "野狼");
    controller().touchDown(off(3, 3), 8);
    // The hunt goes on with the wolf although the panel now shows the friend. From here on the one
    // he strikes and the one he has selected are different.
    passUntilItStrikes(7);
    EXPECT_EQ(textOf(153), "路人");

    // Waits and forgets first, so that the first strike in the list comes from the tap.
    const auto struckByTapOn = [&](int skill) {
        pass(2s);
        server.forget();
        tapSkill(skill);
        pass(1s);
        return strikes().at(0).dwTargetId;
    };
    // The same state gives two answers: the talisman goes to the wolf being fought, the healing to
    // the selected friend.
    EXPECT_EQ(struckByTapOn(SKILL_TALISMAN), 7u);
    EXPECT_EQ(struckByTapOn(SKILL_HEAL), 8u);
    // Wolf 9 stands nearer than wolf 7. When the friend leaves the view, the selection still falls
    // back to the wolf being fought.
    wolf(9, off(1, 0));
    server.push(AvaterInSightDecreationDecoder{.dwTmpId = 8});
    pass(100ms);
    EXPECT_EQ(me().selected()->id(), 7u);
}

TEST_F(SkillTap, WalksIntoTheRangeThatItNeeds) {
    equip(JOB_WIZZARD, {SKILL_BOLT, SKILL_THUNDER});
    me().setHitTarget(&wolf(7, off(11, 0)));
    tapSkill(SKILL_BOLT);
    // From 11 cells the bolt can't be cast at once. The tap makes him walk, and the strike follows
    // when he is near enough.
    EXPECT_THAT(strikes(), IsEmpty());
    passUntilItStrikes(7);
    tap(33);
    passUntilItStrikes(7);
    tapSkill(SKILL_THUNDER);
    passUntil([&] { return skillsUsed().size() > 1; });
    EXPECT_THAT(skillsUsed(), ElementsAre(SKILL_BOLT, SKILL_THUNDER));

    const MapCell from = me().cell();
    // Direction 6 leads left while the new wolf is on the right. The tapped skill must not turn
    // him round: he ends more than three cells to the left.
    controller().joystick(6);
    wolf(8, off(12, 0));
    kill(7);
    tapSkill(SKILL_THUNDER);
    pass(3s);
    EXPECT_LT(me().cell().x, from.x - 3) << "but not against the joystick";
}

TEST_F(SkillTap, WalksAroundAWallAndGivesUpWhereNoWayLeads) {
    equip(JOB_WIZZARD, {SKILL_BOLT, SKILL_THUNDER});
    // Seven blocked cells stand between him and the wolf, so the straight way is closed and he
    // must go round an end of the wall.
    for (int y = -3; y <= 3; ++y) block(off(2, y));
    me().setHitTarget(&wolf(7, off(5, 0)));
    me().m_boAutoBattle = false;
    tapSkill(SKILL_THUNDER);
    pass(8s);
    EXPECT_THAT(skillsUsed(), ElementsAre(SKILL_THUNDER));

    // The second wolf is shut in on its own cell. As no way leads to it, he must stay where he is
    // and not set out.
    wallIn(wolf(8, me().cell() + MapCell{0, 9}).cell());
    me().setHitTarget(CreatureManager::getme().Get(8));
    const MapCell from = me().cell();
    tapSkill(SKILL_THUNDER);
    pass(1s);
    EXPECT_EQ(me().cell(), from);
}

TEST_F(SkillTap, IsDroppedOnAnotherMap) {
    equip(JOB_WIZZARD, {SKILL_REPULSE});
    // The cooldown keeps the tap waiting until he has left the map on which he made it.
    server.push(AvatarMagicCold{.dwMagicId = SKILL_REPULSE, .dwSelfTick = 300});
    tapSkill(SKILL_REPULSE);
    arriveOn(TestMap::field);
    EXPECT_THAT(skillsUsed(), IsEmpty());
}

TEST_F(SkillTap, WaitsForTheMapThatIsBeingEntered) {
    for (int y = -3; y <= 3; ++y) block(off(2, y));
    for (const int skill : {SKILL_THUNDER, SKILL_FIREWALL}) {
        equip(JOB_WIZZARD, {SKILL_BOLT, skill});
        me().place(start, 4);
        wolf(7, off(12, 0));
        server.forget();
        // Puts the map back into the state of loading. The tap must be kept through this second
        // and lead to a strike once the server's message about the stage has come.
        gamemap::getme().boisready = false;
        me().setHitTarget(CreatureManager::getme().Get(7));
        tapSkill(skill);
        pass(1s);
        server.push(AvaterStageReadyEncoder{});
        passUntil([&] { return !strikes().empty(); });
        EXPECT_THAT(skillsUsed(), ElementsAre(skill));
        server.push(AvaterInSightDecreationDecoder{.dwTmpId = 7});
        pass(3s);
    }
}

TEST_F(SkillTap, HealsAFriendButNoFoe) {
    equip(JOB_TAOIST, {SKILL_TALISMAN, SKILL_HEAL});
    // The caster has 10 of 100 points left and the friend 50, so the friend is healed first
    // because he is selected, not because he is worse off.
    me().HealthChange({10, 100, 0, 0});
    auto hurt = TestCreatures::player(8, off(1, 1));
    hurt.nNowHp = 50;
    hurt.feature.btGroupId = 3;
    me().changeGroupId(3, false);
    me().setHitTarget(&see(hurt));
    // The wolf is hurt too. Otherwise the checks couldn't tell that a foe isn't healed from there
    // being nothing to heal.
    wolf(7, off(1, 0)).HealthChange({10, 50, 0, 0});
    // Returns the target of the first strike after the tap, or 0 if nothing was cast.
    const auto castOn = [&](int skill = SKILL_HEAL) {
        pass(2s);
        server.forget();
        tapSkill(skill);
        pass(500ms);
        return strikes().empty() ? 0 : strikes()[0].dwTargetId;
    };
    EXPECT_EQ(castOn(), 8u);
    EXPECT_EQ(castOn(SKILL_TALISMAN), 7u) << "a friend isn't struck";
    me().m_boAutoBattle = false;
    EXPECT_EQ(castOn(), 8u);
    // In this mode the touch may strike a mate as well, yet he counts as a friend and the healing
    // still goes to him.
    me().m_nPKModel = PKMODEL_GOODANDEVILMODE;
    pass(2s);
    controller().touchDown(off(1, 1), 8);
    EXPECT_EQ(castOn(), 8u) << "a tap on a mate has struck him too";
    me().selected()->HealthChange({100, 100, 0, 0});
    EXPECT_EQ(castOn(), me().id()) << "who isn't hurt needs no healing";
    me().selected()->HealthChange({50, 100, 0, 0});
    // Under PKMODEL_ALLTHEMODE the same touch makes him a foe. He is hurt again, but the healing
    // now goes to the caster, while the talisman goes to him.
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    controller().touchDown(off(1, 1), 8);
    EXPECT_EQ(castOn(), me().id());
    tap("control", 19);
    EXPECT_EQ(castOn(), me().id()) << "who flees doesn't heal his foe";
    EXPECT_EQ(castOn(SKILL_TALISMAN), 8u);
    EXPECT_EQ(castOn(), me().id()) << "nor does he after a talisman";
    tap(33);
    EXPECT_EQ(castOn(), me().id()) << "nor a wolf";
}

TEST(SkillTaps, DoWhatTheirSkillAsks) {
    // The player's real id is known only once a game exists, so the loop replaces `itself` by it.
    constexpr CreatureId nobody = 0, theWolf = 7, itself = 99;
    const struct {
        Job job;
        int skill;
        int wolfAt; // the wolf's distance in cells; 0: no wolf
        bool isHurt;
        // Empty means that nothing is sent. That differs from `nobody`, where the skill is sent
        // without a target.
        std::optional<CreatureId> castsAt;
        std::string_view notice;
    } cases[] = {
        {JOB_WIZZARD, SKILL_BOLT, 3, false, theWolf},
        {JOB_WIZZARD, SKILL_BOLT, 0, false, {}, "您周围无可攻击目标"},
        {JOB_WIZZARD, SKILL_FIREWALL, 3, false, nobody}, // this skill is cast without a target
        {JOB_TAOIST, SKILL_HEAL, 0, false, {}, "生命值已满，无需治疗"},
        {JOB_TAOIST, SKILL_HEAL, 3, true, itself},
        {JOB_WIZZARD, SKILL_ICEBURST, 3, false, {}}, // a tap only switches its automatic use on
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        // A new game for each row, so neither cooldowns nor settings carry over.
        TestHud game;
        game.become(c.job, {c.skill});
        game.putOnRing(0, {Slot::skill, c.skill});
        if (c.wolfAt > 0) game.wolf(theWolf, game.off(c.wolfAt, 0));
        if (c.isHurt) game.me().HealthChange({1, 100, 0, 0});
        game.tap(game.slotOf(c.skill));
        // ASSERT leaves the test here, so the next line doesn't read from an empty list.
        ASSERT_EQ(game.strikes().size(), c.castsAt ? 1u : 0u);
        if (c.castsAt) { EXPECT_EQ(game.strikes()[0].dwTargetId, c.castsAt == itself ? game.me().id() : *c.castsAt); }
        if (!c.notice.empty()) { EXPECT_EQ(shownNotice(), c.notice); }
        EXPECT_EQ(UserSettings::getme().isAutoSkill(c.skill), c.skill == SKILL_ICEBURST);
    }
}

TEST(Ring, TurnsNoFurtherThanItsSlotsReach) {
    const Point left{-100, 0}, below{0, 100}, above{0, -100};
    const struct {
        int slots;
        Point to;
        int rotation, firstInView;
    } cases[] = {{3, below, 360, 0}, {4, below, 330, 1},      {8, below, 270, 3},
                 {8, above, 360, 0}, {8, {-100, 26}, 346, 0}, {8, {-100, 30}, 344, 1}};
    // A quarter turn to `below` asks for 360 - 90 = 270. Three slots allow no turn and four allow
    // 330; eight allow 210, so 270 stands and (360 - 270 + 15) / 30 gives slot 3. The last two
    // rows turn by 14 and 16 whole degrees, on either side of half a gap.
    for (const auto& c : cases) {
        const int rotation = ring::turned(ring::home, left, c.to, c.slots);
        EXPECT_EQ(std::pair(rotation, ring::firstInView(rotation)), std::pair(c.rotation, c.firstInView)) << &c - cases;
    }
}

TEST_F(Thumbs, ADragTurnsTheRingAndCastsNothingButATapMayStray) {
    become(JOB_WIZZARD, {SKILL_BOLT, SKILL_FIREWALL});
    putOnRing(0, {Slot::skill, SKILL_BOLT});
    putOnRing(3, {Slot::skill, SKILL_FIREWALL});
    EXPECT_THAT(requests(), testing::Contains(testing::StartsWith("NewPlayerBubble(34")));
    EXPECT_FALSE(slotOf(SKILL_FIREWALL).isOnScreen());

    wolf(7, off(2, 0));
    // A long drag that starts on the bolt's slot turns the ring: row 0 leaves the view, row 3
    // comes in, and the wolf isn't struck.
    drag(slotOf(SKILL_BOLT).centreOnStage(), {20, 60});
    pass(500ms);
    EXPECT_THAT(strikes(), IsEmpty());
    EXPECT_EQ(std::pair(slotOf(SKILL_BOLT).isOnScreen(), slotOf(SKILL_FIREWALL).isOnScreen()), std::pair(false, true));

    // The finger strays by about 14 points, which still counts as a tap and casts the skill.
    drag(slotOf(SKILL_FIREWALL).centreOnStage(), {-8, 12});
    pass(500ms);
    EXPECT_THAT(strikes(), testing::SizeIs(1));
}

TEST_F(Thumbs, AnItemSlotUsesItsItemAndIsGivenUpOnlyWhenTheWholeBagLacksIt) {
    putOnRing(0, {Slot::item, potion});
    pass(100ms);
    EXPECT_THAT(server.sent<AvatarDelSkillShortCutsEnDeCoder>(), IsEmpty()) << "the bag has not come yet";

    give({item(1, potion, 0, 2)});
    // A tap without a connection must not start the cooldown. The next tap therefore sends the
    // item's use, and the one after it is held back.
    server.close();
    tap(12);
    server.open();
    server.forget();
    tap(12);
    tap(12);
    EXPECT_EQ(server.sent<AvatarUseItemEncoder>().size(), 1u) << "only the third tap falls into a cooldown";
    // The bag is known now and has lost its last potion, so the slot is given up, which it wasn't
    // while the bag had yet to come.
    server.push(BagItemDeleteDecoder{items::TYPE_BAG, {1}});
    pass(frameTime);
    EXPECT_THAT(server.sent<AvatarDelSkillShortCutsEnDeCoder>(), testing::Not(IsEmpty()));
}

TEST_F(Thumbs, TapsThatGoOnAfterTheLastPotionOpenNoWindow) {
    putOnRing(0, {Slot::item, potion});
    server.push(AvatarDelSkillShortCutsEnDeCoder{.shortcuts = {.i64Id = {potion}, .emShortCuts = stShortCuts::SHORTCUTS_ITEM}});
    // The taps come 700 ms apart, and the third is already 2.1 seconds after the slot was emptied.
    // The quiet time thus counts from the last tap. After a full second without one, a tap on the
    // empty slot opens the window.
    for (int taps = 0; taps < 3; ++taps) {
        pass(700ms);
        tap(12);
        EXPECT_FALSE(dialogIsShown("characterDialog"));
    }
    pass(1s);
    tap(12);
    EXPECT_TRUE(dialogIsShown("characterDialog"));
}

TEST_F(Thumbs, TheGaugeRunsOneStepAheadOfTheServerAndGlowsWhenFull) {
    server.push(HeroInfoDecoder{.btHeroJob = JOB_WARRIOR, .wHeroLvl = 40});
    EXPECT_TRUE(shows(486));
    const int needed = mydb_gamecfg::getme().magic(SKILL_JOINTBLOW1, 1).train;
    // The gauge moves on its own between the eighth and the ninth second, by a step of 100.
    // Lacking 100 it becomes full and glows; lacking 101 it stays one short.
    for (const auto& [lacking, glows] : {std::pair{101, false}, {100, true}}) {
        server.push(AvatarSkillAddDecoder{.skilllvl = {.skillid = SKILL_JOINTBLOW1, .level = 1, .dwexp = needed - lacking}});
        pass(8s);
        EXPECT_FALSE(control<Q8Animation>(482).running());
        pass(1s);
        EXPECT_EQ(control<Q8Animation>(482).running(), glows);
    }
    tap(481);
    EXPECT_EQ(shownNotice(), text("coAttackMsg", 3)) << "only the server's charge counts";
}

TEST_F(Thumbs, AForcedModeEndsWithTheFirstFreeMapAndTheOwnOneComesBack) {
    server.push(stCretPkModelEnDecoder{PKMODEL_GOODANDEVILMODE});
    arriveOn(3051);
    server.push(stCretPkModelEnDecoder{PKMODEL_ALLTHEMODE});
    tap(163);
    // On a map that forces its mode the tap doesn't open the menu.
    EXPECT_FALSE(shows(162));
    arriveOn(3031);
    arriveOn(3051);
    arriveOn(TestMap::town);
    // Four arrivals make four requests: 6 on map 3051 both times, and 5, his own mode, on each
    // free map after it.
    EXPECT_THAT(modesAskedFor(), ElementsAre(6, 5, 6, 5));

    server.forget();
    arriveOn(4400);
    arriveOn(TestMap::town);
    tap(163);
    tap(165);
    // Leaving map 4400 asks for 0 and not for his earlier mode. The 1 is his own choice from the
    // menu, which opens again in the town.
    EXPECT_THAT(modesAskedFor(), ElementsAre(6, 0, 1));
}

TEST_F(Thumbs, TheBattlefieldKeepsItsModeAndIsLeftInPeaceByWhateverWay) {
    server.push(stCretPkModelEnDecoder{PKMODEL_GUILDMODE});
    arriveOn(3051);
    server.push(stCretPkModelEnDecoder{PKMODEL_ALLTHEMODE}); // the line is slow: later answers don't arrive
    for (const int map : {4400, 3051, int{TestMap::town}}) arriveOn(map);
    // From map 4400 he goes straight to 3051, which makes two requests: 0 for leaving the one and
    // 6 for entering the other. The 0 at the end shows that his guild mode doesn't come back after
    // the battlefield.
    EXPECT_THAT(modesAskedFor(), ElementsAre(6, 6, 0, 6, 0));
}

TEST(ForcedMode, IsNotThePlayersOwnIfTheGameEndedWithIt) {
    TestClient game{PROG_LOADMAP};
    // The game begins on a map that forces its mode, so the mode that the server reports there
    // isn't his own. In the town the client has to ask for peace and must not keep it.
    for (const int map : {3051, TestMap::town}) {
        auto record = TestMap::record(TestMap::town, {30, 36});
        record.location.mapid = map;
        game.server.push(record);
        TestMap::finishLoading(game);
        game.server.push(stCretPkModelEnDecoder{PKMODEL_ALLTHEMODE});
        game.pass(1s);
    }
    EXPECT_EQ(game.server.sent<stCretPkModelEnDecoder>().back().btPkModel, PKMODEL_PEACEMODE);
}

TEST_F(Thumbs, TheGuildModeIsAnnouncedToMembers) {
    // The largest id doesn't fit into a signed int and becomes -1,294,967,296. Membership
    // therefore has to be a test for not 0, as one for greater than 0 would miss this guild.
    for (const u32 guild : {0u, 7u, 3'000'000'000u}) {
        CreatureFeature look = me().toldFeature();
        look.guildId = int(guild);
        me().featureChanged(look);
        pass(5s);
        PkMode::setpkModel(PKMODEL_GUILDMODE);
        EXPECT_EQ(shownNotice().starts_with(text("system", 89)), guild != 0) << guild;
    }
}

TEST_F(Thumbs, AMapsModeWaitsForTheConnection) {
    const auto arriveWithoutLine = [this](int map) {
        pass(5s);
        server.forget();
        auto record = TestMap::record(TestMap::town, start, me().id());
        record.location.mapid = map;
        server.push(record);
        // The connection closes after the map's record has come but before loading ends, so the
        // request for the new mode can't go out on arrival. It has to be made up for once the line
        // is open again.
        server.close();
        TestMap::finishLoading(*this);
        EXPECT_THAT(shownNotice(), testing::Not(testing::StartsWith(text("system", 89)))) << "nothing has been switched";
        server.open();
        Questions::getme().goOut();
        dealWithAll();
    };
    constexpr int battlefield = 4400;
    arriveWithoutLine(battlefield);
    EXPECT_THAT(modesAskedFor(), ElementsAre(PKMODEL_ALLTHEMODE));
    arriveWithoutLine(TestMap::field);
    EXPECT_THAT(modesAskedFor(), ElementsAre(PKMODEL_PEACEMODE));
}

TEST_F(Thumbs, AMenuOfModesStaysOpenWhenTheChoiceIsRefused) {
    me().currentHeroJob = 1;
    // Two menus with the same rule. The first choice falls into a closed connection and leaves the
    // menu open; the second goes out and closes it.
    for (const auto& [opener, menu, choice] : {std::tuple{163, 162, 165}, {611, 446, 448}}) {
        tap(opener);
        server.close();
        tap(choice);
        EXPECT_TRUE(control(menu).visible());
        server.open();
        tap(choice);
        EXPECT_FALSE(control(menu).visible());
    }
    tap(163);
    // The menu is open when the siege begins, and must close without a choice.
    code(R"(1001`{"state": 1})");
    EXPECT_FALSE(control(162).visible()) << "nobody chooses during the siege";
}

TEST_F(Thumbs, TheTargetPanelFollowsItsCreatureAndOffersAPlayersMenu) {
    BaseCreature& prey = wolf(7, off(5, 0));
    me().select(&prey);
    prey.HealthChange({99'999, 120'000, 0, 0});
    pass(frameTime);
    // 99,999 is written in full, while 120,000 is shortened to 12W.
    EXPECT_EQ(textOf(154), "99999/12W");
    kill(7);
    pass(frameTime);
    EXPECT_FALSE(shows(148));

    // The creature with this id comes back to life. Name, level and life must reach the panel
    // without a new selection.
    server.push(CretLifestateChangeDecoder{.dwTempID = 7});
    prey.HealthChange({120'000, 120'000, 0, 0});
    prey.setLevel(77);
    server.push(stCretChangeName{.dwTmpId = 7, .szShowName = "狼王"});
    pass(frameTime);
    // Three labels joined together: the name, the level 77 and the life 12W/12W.
    EXPECT_EQ(textOf(153) + textOf(151) + textOf(154), "狼王7712W/12W");

    constexpr int bossInTheTable = 2;
    see(TestCreatures::monster(7, off(5, 0), bossInTheTable));
    pass(frameTime);
    EXPECT_TRUE(shows(515)) << "the frame of a boss";

    for (const int map : {4400, int{TestMap::town}}) {
        arriveOn(map);
        me().select(&see(TestCreatures::player(8, off(2, 0), "<b>甲")));
        code("99+1+its band lies across the menu");
        tap(149);
        tap(183);
        // On map 4400 the request to team up isn't sent and the menu stays open. In the town it is
        // sent and the menu closes. Both taps have to reach the menu through the band.
        EXPECT_EQ(shows(180), map == 4400);
    }
    EXPECT_EQ(server.sent<TeamBuildEncoder>().size(), 1u) << "and none across servers";
    // The name looks like markup but must appear letter by letter.
    EXPECT_EQ(control<Q8Label>(153).caption().shownText(), "<b>甲");
}

TEST_F(Thumbs, TheTargetPanelAndTheIconsDoNotCoverEachOther) {
    me().select(&see(TestCreatures::player(8, off(2, 0))));
    // The comparison below says nothing unless the icon 155 is on the screen.
    ASSERT_TRUE(shows(155));
    // Values of y grow downwards: the top of the frame 515 must not lie above the icon's lower
    // edge.
    EXPECT_GE(control(515).toGlobal({}).y, control(155).toGlobal({0, control(155).height()}).y);
}

}
}
