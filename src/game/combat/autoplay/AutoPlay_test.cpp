#include "game/combat/autoplay/DeadEnds.h"
#include "game/combat/autoplay/TestFight.h"
#include "game/combat/autoplay/targeting.h"

#include <gmock/gmock.h>

namespace {

using namespace combat;
using namespace enumCreature;
using testing::ElementsAre, testing::IsEmpty;
using Status = AutoPlay::Status;

struct Fighting : testing::Test, TestFight {
    Fighting() {
        scope.listen(MapRoute::getme().searched, [this](auto) { ++searches; });
    }
    void tapOn(const BaseCreature& creature) {
        controller().touchDown(creature.cell(), creature.id());
        controller().touchLifted(creature.id());
    }
    int searches = 0;
    Scope scope;
};

TEST_F(Fighting, ATappedMonsterIsFoughtToItsDeathAndNoOther) {
    wolf(8, off(0, 2));
    tapOn(wolf(7, off(6, 1)));
    passUntilItStrikes(7);
    EXPECT_EQ(me().cell().stepsTo(off(6, 1)), 1);
    EXPECT_EQ(searches, 1);
    pass(2s);
    EXPECT_EQ(strikes().size(), 3u);

    kill(7);
    server.forget();
    pass(3s);
    EXPECT_THAT(strikes(), IsEmpty());
    EXPECT_EQ(autoPlay().status(), Status::none);
}

TEST_F(Fighting, EachJobHuntsTheNearestThenOneBehindAWallThenAsksTheServer) {
    for (const auto& [job, skill] : {std::pair{JOB_WARRIOR, 1000}, {JOB_WIZZARD, 2002}, {JOB_TAOIST, 3002}}) {
        enter(2000 + job);
        become(job, {skill});
        for (int y = -6; y <= 6; ++y) block(off(2, y));
        wolf(8, off(13, 0));
        wolf(7, off(-3, 0));
        autoPlay().SetAutoAttack();
        for (const CreatureId next : {7u, 8u}) {
            passUntilItStrikes(next);
            EXPECT_THAT(skillsUsed(), ElementsAre(skill));
            EXPECT_EQ(autoPlay().status(), Status::fighting);
            kill(next);
        }
        pass(4500ms);
        EXPECT_THAT(requests(), ElementsAre("GuaJi_ZhaoGuai()", "GuaJi_ZhaoGuai()"));
    }
}

TEST_F(Fighting, TheHuntPassesOverItsOwnCreaturesAndThoseThatNoPathLeadsTo) {
    auto own = TestCreatures::monster(6, off(1, 0));
    own.feature.dwMasterTmpID = me().id();
    see(own);
    wolf(5, off(0, 1), "帮会水晶");
    wallIn(wolf(7, off(4, 0)).cell());
    wolf(8, off(-6, 0));
    autoPlay().SetAutoAttack();
    passUntilItStrikes(8);
    EXPECT_EQ(strikes().size(), 1u);
    EXPECT_EQ(searches, 2);
}

TEST_F(Fighting, TheWarriorReadsTheCellsInFront) {
    me().m_BuffMap[1001] = me().m_BuffMap[1003] = {};
    wolf(8, off(0, -1));
    me().setHitTarget(&wolf(7, off(1, 0)));
    pass(500ms);
    wolf(9, off(2, 0));
    pass(900ms);
    EXPECT_THAT(skillsUsed(), ElementsAre(1003, 1001));
}

TEST_F(Fighting, WhoComesLateToABossGoesToTheFreeCellBesideIt) {
    enter(TestMap::field); // players can't walk through each other there
    const BaseCreature& boss = wolf(7, off(8, 0));
    for (const int direction : {0, 1, 3, 4, 5, 6, 7})
        see(TestCreatures::player(CreatureId(20 + direction), boss.cell().ahead(direction)));
    tapOn(boss);
    passUntilItStrikes(7);
    EXPECT_EQ(me().cell(), off(9, 0));
}

TEST_F(Fighting, SwitchingTheHunt) {
    AutoPlay& modes = autoPlay();
    const auto state = [&] { return std::tuple{modes.m_boAutoHoot(), modes.m_boAutoAttack(), target()}; };
    modes.SetAutoAttack();
    EXPECT_EQ(state(), std::tuple(false, true, 0u)) << "no monster is near";
    EXPECT_THAT(requests(), ElementsAre("GuaJi_ZhaoGuai()"));
    modes.seek({"野猪"});
    modes.SetAutoAttack(true);
    EXPECT_EQ(state(), std::tuple(true, true, 0u));
    EXPECT_THAT(modes.m_sFindMonster(), IsEmpty());

    wolf(7, off(9, 0));
    pass(1s);
    modes.SetAutoAttack();
    EXPECT_EQ(state(), std::tuple(false, true, 0u));
    pass(5s);
    EXPECT_THAT(strikes(), IsEmpty());
    EXPECT_EQ(modes.status(), Status::none);
    script("findapath`1002`46`27");
    EXPECT_FALSE(modes.destination()) << "it has asked for the way, and is off now";

    enter(gamemap::DVG_MapId);
    modes.SetAutoAttack(true);
    EXPECT_EQ(state(), std::tuple(false, false, 0u));
}

TEST_F(Fighting, TheHuntButtonEndsWhatTheHuntHasBegunAndWhateverElseWasUnderWay) {
    const auto leadToWolves = [this] { script("findpoint`1002`40`36`野狼"); };
    const auto beginInTown = [&] {
        enter(TestMap::town);
        autoPlay().switchByHand();
        leadToWolves();
        pass(1s);
        ASSERT_TRUE(controller().isWalking());
    };
    const auto isIdle = [] { return !controller().isWalking() && !autoPlay().destination() && !autoPlay().m_boAutoAttack(); };
    beginInTown();
    autoPlay().switchByHand();
    pass(1s);
    EXPECT_TRUE(isIdle()) << "on the way";

    pass(2s);
    autoPlay().switchByHand();
    autoPlay().switchByHand();
    script("findapath`1002`46`27");
    leadToWolves();
    EXPECT_TRUE(isIdle()) << "before the server's answer";
    pass(1s);

    for (const bool isQuests : {false, true}) {
        beginInTown();
        enter(TestMap::field);
        if (isQuests) autoPlay().begin(AutoPlay::Giver::nobody), leadToWolves();
        wolf(7, off(3, 0));
        passUntilItStrikes(7);
        EXPECT_EQ(autoPlay().m_boAutoHoot(), !isQuests) << "it goes on behind a gate";
        autoPlay().switchByHand();
        EXPECT_EQ(autoPlay().m_boAutoHoot(), isQuests) << "a quest's fight turns into a hunt";
        autoPlay().begin(AutoPlay::Giver::nobody);
    }

    controller().goToNpc(1);
    autoPlay().switchByHand();
    passUntilItStrikes(7);
    EXPECT_TRUE(autoPlay().m_boAutoHoot()) << "it comes after the order to see an NPC";
}

TEST_F(Fighting, WhatEndsAutomaticPlay) {
    const Point ground{700, 500};
    const struct {
        const char* name;
        std::function<void()> act;
        bool fights, quests, picks;
    } cases[] = {{"one tap", [&] { tap(ground); }, true, true, true},
                 {"the second", [&] { tap(ground); }, false, false, false},
                 {"joystick", [&] { tap("control", 19); }, false, false, true},
                 {"minimap", [&] { controller().takeOver(PlayerController::TakeOver::minimap); }, false, false, false},
                 {"map change", [&] { enter(TestMap::field); }, false, true, false}};
    AutoPlay& modes = autoPlay();
    for (const auto& row : cases) {
        me().strike(STATE_FIGHT, 1000); // otherwise the next pass would switch `fetchAll` off
        modes.SetAutoAttack(true);
        modes.setGiver(AutoPlay::Giver::loopQuest);
        modes.fetchAll(true);
        row.act();
        EXPECT_EQ(std::tuple(modes.m_boAutoHoot(), modes.m_boAutoAttack(), modes.status() == Status::fighting),
                  std::tuple(row.fights, row.fights, row.fights))
            << row.name;
        EXPECT_EQ(std::pair(modes.m_boAutoTarget(), modes.m_boAutoPickItem()), std::pair(row.quests, row.picks)) << row.name;
    }
}

TEST_F(Fighting, AHoldPausesEverythingUntilItsOwnerEndsButAHuntOnlyForHalfAMinute) {
    wolf(7, off(1, 0));
    autoPlay().SetAutoAttack();
    std::optional<Scope> screen{std::in_place};
    autoPlay().hold(*screen);
    pass(2s);
    EXPECT_THAT(strikes(), IsEmpty());

    screen.reset();
    passUntilItStrikes(7);
    EXPECT_TRUE(autoPlay().m_boAutoHoot());

    autoPlay().hold(screen.emplace());
    pass(29s);
    EXPECT_EQ(strikes().size(), 1u);
    pass(2s);
    EXPECT_GT(strikes().size(), 1u);
    controller().goTo({TestMap::town, off(5, 0)});
    pass(2s);
    EXPECT_EQ(me().cell(), start) << "a walk is held as before";
}

TEST_F(Fighting, TheWalkToAQuestsMonstersTurnsIntoTheFightWithThem) {
    wolf(7, off(2, 1));
    wolf(8, off(16, 0), "野猪");
    autoPlay().seek({"野猪"});
    autoPlay().headFor(MapRoute::Destination{TestMap::town, off(22, 0)});
    passUntil([] { return me().cell() == off(2, 0); });
    EXPECT_EQ(autoPlay().status(), Status::walking);
    passUntil([] { return autoPlay().m_boAutoAttack(); });
    EXPECT_EQ(me().cell(), off(5, 0)) << "the first cell that is nearer than 12";
    passUntilItStrikes(8);
    kill(8);
    pass(3s);
    EXPECT_EQ(strikes().size(), 1u);
    EXPECT_FALSE(autoPlay().destination());
    EXPECT_EQ(autoPlay().status(), Status::fighting) << "he waits for the next one";
    pass(20s);
    EXPECT_EQ(autoPlay().status(), Status::none) << "none comes";
}

TEST_F(Fighting, ThePreyThatGetsOutOfSightIsSoughtWhereItLives) {
    const MapRoute::Destination place{TestMap::town, off(22, 0)};
    wolf(7, off(10, 4));
    autoPlay().seek({"野狼"});
    autoPlay().setAttacking(true);
    autoPlay().headFor(place);
    passUntil([] { return target() == 7; });
    server.push(AvaterInSightDecreationDecoder{.dwTmpId = 7});
    pass(1s);
    EXPECT_EQ(MapRoute::getme().pathDestination(), place);
}

TEST_F(Fighting, TheLoopQuestTakesTheNextMonsterButASoughtNpcComesFirst) {
    wolf(7, off(1, 0));
    autoPlay().setAttacking(true);
    pass(1s);
    EXPECT_THAT(strikes(), IsEmpty());
    autoPlay().setGiver(AutoPlay::Giver::loopQuest);
    passUntilItStrikes(7);

    autoPlay().SetAutoAttack(true);
    see(TestCreatures::npc(9, off(-8, 0)));
    controller().goToNpc(1);
    passUntil([&] { return !server.sent<VisitNPCEncoder>().empty(); });
    EXPECT_EQ(strikes().size(), 1u);
    EXPECT_FALSE(autoPlay().m_boAutoHoot());
}

TEST_F(Fighting, BlowsAreArmedOnceACastIntervalWhileTheServerIsSilent) {
    become(JOB_WARRIOR, {1004, 1007});
    server.push(Settings{.auto1004 = true, .auto1007 = true});
    pass(900ms);
    me().m_BuffMap[1007] = {};
    pass(900ms);
    EXPECT_THAT(skillsUsed(), ElementsAre(1004, 1007, 1004));
}

TEST_F(Fighting, ARefusedShieldWaitsAndThePlayerWalksMeanwhile) {
    become(JOB_WIZZARD, {2004});
    server.push(Settings{.auto2004 = true});
    controller().goTo({TestMap::town, off(5, 0)});
    pass(4900ms);
    EXPECT_EQ(me().cell(), off(5, 0));
    EXPECT_EQ(strikes().size(), 1u);
    pass(200ms);
    EXPECT_EQ(strikes().size(), 2u);

    me().m_BuffMap[2004] = {};
    pass(2s);
    me().m_BuffMap.clear();
    pass(100ms);
    EXPECT_EQ(strikes().size(), 3u) << "one that was granted is renewed at once";
}

TEST_F(Fighting, TheTaoistSummonsThePetThatHeLacks) {
    become(JOB_TAOIST, {3005, 3010});
    me().curPetDressId = skillIds::DOG_DRESS_ID;
    server.push(Settings{.auto3005 = true, .auto3010 = true});
    pass(3s);
    EXPECT_THAT(skillsUsed(), ElementsAre(3010));
}

TEST_F(Fighting, APlayerIsFoughtOnlyAsThePkModeAllows) {
    tapOn(see(TestCreatures::player(8, off(3, 0))));
    EXPECT_EQ(shownNotice(), "您设置的攻击模式导致你无法攻击玩家！");
    pass(3s);
    EXPECT_THAT(strikes(), IsEmpty());
    EXPECT_EQ(shownNotice(), "") << "told once";
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    passUntilItStrikes(8);
}

TEST_F(Fighting, WhoMayBeFoughtInEachWay) {
    me().m_nPKModel = PKMODEL_TEAMMODE;
    me().changeGroupId(3, false);
    const auto monster = [](int type, std::string name = "野狼", CreatureId master = 0) {
        auto record = TestCreatures::monster(7, off(3, 0), 1, std::move(name));
        record.feature.common.btCretType = i8(type);
        record.feature.dwMasterTmpID = master;
        return record;
    };
    const auto player = [](u32 team) {
        auto record = TestCreatures::player(7, off(3, 0));
        record.feature.btGroupId = team;
        return record;
    };
    const auto judged = [this](const auto& record, bool dead = false) {
        BaseCreature& creature = see(record);
        if (dead) kill(7);
        std::string ways;
        for (const auto& [way, letter] : {std::pair{Way::skill, 's'}, {Way::button, 'b'}, {Way::automatic, 'a'}})
            if (mayFight(creature, way)) ways += letter;
        server.push(AvaterInSightDecreationDecoder{.dwTmpId = 7});
        return ways;
    };
    EXPECT_EQ(judged(monster(TYPE_MONSTER)), "sba");
    EXPECT_EQ(judged(monster(TYPE_MONSTER), true), "") << "a corpse";
    EXPECT_EQ(judged(monster(TYPE_MONSTER, "帮会水晶")), "s");
    EXPECT_EQ(judged(monster(TYPE_NPC)), "");
    EXPECT_EQ(judged(monster(TYPE_MONSTERPLAYER, "分身", 99)), "sba");
    for (const int type : {TYPE_PET, TYPE_HERO}) {
        EXPECT_EQ(judged(monster(type, "犬", 99)), "sba");
        EXPECT_EQ(judged(monster(type, "犬", me().id())), "");
    }
    EXPECT_EQ(judged(player(4)), "sba");
    EXPECT_EQ(judged(player(3)), "s") << "a team mate";
    auto mate = player(3);
    mate.dwTmpId = 99;
    see(mate);
    EXPECT_EQ(judged(monster(TYPE_HERO, "犬", 99)), "s") << "his hero";
    me().changeGroupId(0, false);
    EXPECT_EQ(judged(player(0)), "sb") << "neither has a team";
    EXPECT_FALSE(mayFight(me(), Way::skill));

    DeadEnds::getme().add(off(3, 0));
    EXPECT_EQ(judged(monster(TYPE_MONSTER)), "s") << "no path leads there";
    become(JOB_WIZZARD, {2002});
    EXPECT_EQ(judged(monster(TYPE_MONSTER)), "sba") << "but a bolt reaches it";
}

TEST_F(Fighting, ASwipeTakesTheNearestOther) {
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    const auto swipedTo = [](Type type) {
        setAutoSelectTarget(type);
        return target();
    };
    wolf(7, off(12, 0));
    for (int swipes = 0; swipes < 2; ++swipes) EXPECT_EQ(swipedTo(TYPE_MONSTER), 7u) << "it is alone";
    wolf(8, off(13, 0));
    for (const CreatureId next : {8u, 7u}) EXPECT_EQ(swipedTo(TYPE_MONSTER), next);
    EXPECT_EQ(swipedTo(TYPE_PLAYER), 0u);
    for (const int away : {2, 3}) see(TestCreatures::player(CreatureId(away), off(away, 0)));
    for (const CreatureId next : {2u, 3u, 2u}) EXPECT_EQ(swipedTo(TYPE_PLAYER), next);
    me().m_nPKModel = PKMODEL_PEACEMODE;
    EXPECT_EQ(swipedTo(TYPE_PLAYER), 0u);
    EXPECT_EQ(shownNotice(), "您设置的攻击模式导致你无法攻击玩家！");
}

TEST_F(Fighting, AFoeThatThePlayerHasLeftIsForgotten) {
    const struct {
        const char* name;
        std::function<void()> leave;
        bool isFoughtAgain;
    } cases[] = {{"nothing", [] {}, true},
                 {"joystick", [this] { tap("control", 19); }, false},
                 {"ground",
                  [this] {
                      tap(Point{700, 500});
                  },
                  false},
                 {"minimap", [] { controller().takeOver(PlayerController::TakeOver::minimap); }, false}};
    for (const auto& row : cases) {
        wolf(7, off(1, 0));
        tapOn(*CreatureManager::getme().Get(7));
        row.leave();
        server.push(AvaterInSightDecreationDecoder{.dwTmpId = 7});
        pass(2s);
        server.forget();
        wolf(7, me().cell() + MapCell{1, 0});
        pass(2s);
        EXPECT_EQ(!strikes().empty(), row.isFoughtAgain) << row.name;
        kill(7);
        server.push(AvaterInSightDecreationDecoder{.dwTmpId = 7});
    }
}

TEST_F(Fighting, APlayerWhoReturnsIsSelectedButNoLongerFought) {
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    const auto appear = [this]() -> BaseCreature& { return see(TestCreatures::player(8, off(1, 0))); };
    tapOn(appear());
    passUntilItStrikes(8);
    server.push(AvaterInSightDecreationDecoder{.dwTmpId = 8});
    pass(11s);
    server.forget();
    appear();
    pass(3s);
    EXPECT_EQ(me().selected()->id(), 8u);
    EXPECT_THAT(strikes(), IsEmpty());
}

TEST_F(Fighting, NobodyIsSelectedInTheValley) {
    enter(gamemap::DVG_MapId);
    tapOn(wolf(7, off(1, 0)));
    EXPECT_EQ(me().selected(), nullptr);
}

TEST_F(Fighting, HeStandsStillOnceTheLineIsGoneForGood) {
    wolf(7, off(1, 0));
    autoPlay().SetAutoAttack(true);
    passUntilItStrikes(7);
    pass(2s);
    Session::getme().kickReason = "elsewhere";
    server.close();
    pass(1s);
    for (int i = 0; i < 30; ++i) {
        pass(100ms);
        ASSERT_FALSE(me().m_boLock());
    }
}

TEST_F(Fighting, AChargedJointAttackComesFirstButARefusedOneStopsNoOtherBlows) {
    server.push(Settings{.autoCoAttack = true});
    server.push(AvatarSkillAddDecoder{{.skillid = 5001, .level = 1, .dwexp = 500}});
    me().currentHeroJob = JOB_WARRIOR;
    me().setHitTarget(&wolf(7, off(1, 0)));
    passUntilItStrikes(7);
    EXPECT_THAT(skillsUsed(), ElementsAre(5001));
    pass(9s); // the gauge stays full
    EXPECT_EQ(std::ranges::count(skillsUsed(), 5001), 1);
    EXPECT_GT(strikes().size(), 5u);
    pass(2s);
    EXPECT_EQ(std::ranges::count(skillsUsed(), 5001), 2);
}

TEST_F(Fighting, OnAListedMapTheHuntStartsByItselfAndTakesPlayers) {
    enter(3051);
    wolf(7, off(1, 0));
    see(TestCreatures::player(8, off(3, 0)));
    passUntil([] { return autoPlay().m_boAutoHoot(); });
    pass(1s);
    EXPECT_EQ(target(), 0u) << "peace mode spares all";
    me().m_nPKModel = PKMODEL_ALLTHEMODE;
    passUntilItStrikes(8);
}

TEST_F(Fighting, MapsThatSwitchTheHunt) {
    const auto hunts = [] { return autoPlay().m_boAutoHoot(); };
    enter(1505);
    pass(1s);
    EXPECT_TRUE(hunts());

    enter(1202);
    wolf(7, off(1, 0));
    for (const auto& [jumper, on] : {std::pair{7u, false}, {me().id(), true}, {me().id(), false}}) {
        server.push(AvatarMapMoveDecoder{.dwTmpId = jumper, .ncurx = 20, .ncury = 20});
        EXPECT_EQ(hunts(), on);
    }

    enter(4600);
    wolf(7, off(1, 0));
    pass(100ms);
    EXPECT_TRUE(hunts());
    autoPlay().stopAutoAttack();
    pass(9s);
    EXPECT_FALSE(hunts());
    pass(1100ms);
    EXPECT_TRUE(hunts());
}

}
