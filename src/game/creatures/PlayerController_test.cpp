#include "buildSettings.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/SkillRanges.h"
#include "game/creatures/TestCreatures.h"
#include "game/login/Pulse.h"
#include "game/login/Session.h"

#include <gmock/gmock.h>

using namespace enumCreature;
using testing::ElementsAre;

namespace {

struct Walking : testing::Test, TestCreatures {
    static constexpr Milliseconds step = 420ms; // how long a player's step takes in the sample world
    static MapCell off(int x, int y) { return start + MapCell{x, y}; }
    static void block(MapCell cell) { gamemap::getme().m_Mapdata.set(cell, 0); }

    std::vector<MapCell> stepsSent() const {
        std::vector<MapCell> cells;
        for (const auto& m : server.sent<AvaterMoveEncoder>()) cells.push_back({m.ncurx, m.ncury});
        return cells;
    }
    void tapOn(MapCell cell, CreatureId creature = 0) {
        controller().touchDown(cell, creature);
        controller().touchLifted(creature);
    }
    void walkToTheEnd() {
        for (int frames = 0; frames < 5000 && (controller().isWalking() || me().isMoving()); ++frames) pass(frameTime);
    }
};

TEST_F(Walking, AStepIsSentAtTheTouchAndShowsInTheNextFrame) {
    const Point before = me().drawPoint();
    tapOn(off(3, 0));
    const auto sent = server.sent<AvaterMoveEncoder>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(std::tuple(sent[0].dir, sent[0].btsetp, sent[0].ncurx, sent[0].ncury, sent[0].movetype),
              std::tuple(2, 1, start.x + 1, start.y, MoveType::run));
    EXPECT_EQ(sent[0].ncura, buildSettings::stepCheckWord(ownId, 2, 1, start.x + 1, start.y));
    EXPECT_EQ(controller().tapMarker(), off(3, 0));
    pass(frameTime);
    EXPECT_GT(me().drawPoint().x, before.x);

    walkToTheEnd();
    EXPECT_THAT(stepsSent(), ElementsAre(off(1, 0), off(2, 0), off(3, 0)));
    EXPECT_EQ(me().cell(), off(3, 0));
    EXPECT_FALSE(controller().tapMarker());
}

TEST_F(Walking, TheJoystickNeverStandsBetweenStepsAndEndsAllElse) {
    me().setHitTarget(&see(monster(7, off(-3, 0))));
    controller().goToNpc(2);
    pass(step - frameTime);
    const MapCell from = me().newCell();
    server.forget();
    controller().joystick(2);
    for (Milliseconds t = 0ms; t < 3 * step; t += frameTime) {
        pass(frameTime);
        ASSERT_EQ(me().nState(), STATE_RUN);
    }
    controller().joystickReleased();
    pass(3s);
    EXPECT_THAT(stepsSent(), ElementsAre(from + MapCell{1, 0}, from + MapCell{2, 0}, from + MapCell{3, 0}));
    EXPECT_FALSE(me().hitTarget());
}

TEST_F(Walking, ThePaceIsEvenAcrossCellsWhateverTheFrameRate) {
    controller().joystick(2);
    for (int frame = 0; frame < 100; ++frame) {
        const float before = me().drawPoint().x;
        pass(16ms); // a step doesn't last a whole number of frames
        ASSERT_NEAR(me().drawPoint().x - before, 56.f * 16 / 420, 1) << frame;
    }
}

// A server may refuse steps that come too close together.
TEST_F(Walking, LongFramesHardlySlowItAndBringNoStepTooEarly) {
    constexpr Milliseconds frames[] = {70ms, 120ms, 95ms, 110ms, 85ms};
    std::size_t steps = 0;
    Milliseconds lastStep{};
    for (const int way : {2, 6}) {
        controller().joystick(way);
        for (int frame = 0; frame < 50; ++frame) {
            if (stepsSent().size() > steps) {
                EXPECT_GE(clock.now() - std::exchange(lastStep, clock.now()), step - 35ms);
                ++steps;
            }
            clock.pass(frames[frame % 5]);
            this->frame();
        }
    }
    EXPECT_GE(steps, 21u);
}

TEST_F(Walking, ItsStatusSetsHowManyStepsItTakes) {
    for (const auto& [status, steps] :
         {std::pair{0u, 8u}, {stCretFeature::STATE_SPEEDUP, 10u}, {stCretFeature::STATE_SpeedSlow, 4u}}) {
        me().changeAppearanceStatus(status);
        server.forget();
        controller().joystick(steps == 10 ? 6 : 2);
        pass(3200ms);
        controller().joystickReleased();
        EXPECT_EQ(stepsSent().size(), steps) << status;
        pass(1s);
    }
}

TEST_F(Walking, AHeldFingerIsFollowedAndSearchedForOncePerCell) {
    int searches = 0;
    Scope scope;
    scope.listen(MapRoute::getme().searched, [&](auto) { ++searches; });
    controller().touchDown(off(4, 0));
    for (int i = 0; i < 40; ++i) controller().touchHeld(i < 10 ? off(4, 0) : off(1, 3)), pass(frameTime);
    controller().touchLifted();
    walkToTheEnd();
    EXPECT_EQ(me().cell(), off(1, 3));
    EXPECT_EQ(searches, 2);

    controller().touchDown(off(4, 0));
    enter(TestMap::field, {9, 50}); // a change of map ends the touch
    controller().goTo({TestMap::field, {12, 50}});
    walkToTheEnd();
    EXPECT_EQ(me().cell(), (MapCell{12, 50}));
}

TEST_F(Walking, DetoursAreTriedInTheirOrder) {
    const MapCell inTurn[] = {off(1, -1), off(1, 0), off(0, -1), off(1, 1), off(-1, -1)};
    for (const MapCell expected : inTurn) {
        PlayerActions::getme().walkto(off(3, -3));
        EXPECT_EQ(me().newCell(), expected);
        block(expected);
        me().place(start, 4);
        pass(step);
    }
    server.forget();
    PlayerActions::getme().walkto(off(3, -3));
    EXPECT_THAT(stepsSent(), ElementsAre());
    EXPECT_EQ(me().dir(), 1);
}

TEST_F(Walking, WhoStandsInTheWay) {
    const MapCell safe{9, 50}, wild{30, 30};
    enter(TestMap::field, wild);
    PlayerActions& actions = PlayerActions::getme();
    const MapCell cell = wild + MapCell{1, 0};
    gamemap::getme().m_Mapdata.set(cell, stMapData::walkable);
    see(monster(7, cell));
    EXPECT_TRUE(actions.canEnter(cell));
    see(player(8, cell));
    EXPECT_FALSE(actions.canEnter(cell));
    me().place(safe, 4);
    EXPECT_TRUE(actions.canEnter(cell));
    me().place(wild, 4);
    server.push(CretLifestateChangeDecoder{.dwTempID = 8, .curLifeState = 1});
    EXPECT_TRUE(actions.canEnter(cell));
    see(npc(9, cell));
    EXPECT_FALSE(actions.canEnter(cell));
}

TEST_F(Walking, APathLeadsAroundAnNpcAndEndsBeforeOne) {
    see(npc(9, off(2, 0)));
    see(npc(10, off(5, 0), 2));
    tapOn(off(5, 0));
    walkToTheEnd();
    EXPECT_THAT(stepsSent(), testing::Not(testing::Contains(off(2, 0))));
    EXPECT_EQ(me().cell().stepsTo(off(5, 0)), 1);
    EXPECT_FALSE(controller().tapMarker());
}

TEST_F(Walking, AFenceThatComesIntoSightIsWalkedAround) {
    for (int x = -1; x <= 6; ++x)
        for (int y = -4; y <= 4; ++y) gamemap::getme().m_Mapdata.set(off(x, y), stMapData::walkable);
    tapOn(off(5, 0));
    for (int y = -3; y <= 3; ++y) server.push(monster(0, off(3, y), stNonPlayerFeature::blockedCell));
    pass(15 * step);
    EXPECT_EQ(me().cell(), off(5, 0));
}

TEST_F(Walking, AWalkThatWaitsForTheMapIsDroppedIfThePlayerIsTakenToAnother) {
    const MapCell arrival{9, 50}, goal{12, 50};
    const std::tuple<const char*, std::function<void()>, MapCell> walks[] = {
        {"a tap on the ground", [&] { tapOn(off(4, 0)); }, arrival},
        {"a place on that map",
         [&] {
             controller().goTo({TestMap::town, off(4, 0)});
         },
         arrival},
        {"a place on the next map",
         [&] {
             controller().goTo({TestMap::field, goal});
         },
         goal}};
    for (const auto& [name, order, end] : walks) {
        enter(TestMap::town, start);
        server.push(stChangeGameSvrCmd{});
        order();
        enter(TestMap::field, arrival);
        pass(3s);
        EXPECT_EQ(me().cell(), end) << name;
    }
}

// Whatever corners the map has, the waypoint ahead must not lead into a wall.
TEST_F(Walking, EveryPlannedWalkArrives) {
    for (const auto& [map, from] : {std::pair{TestMap::town, start}, {TestMap::field, {9, 50}}, {TestMap::cave, {10, 27}}}) {
        enter(map, from);
        const stMapData& grid = gamemap::getme().m_Mapdata;
        for (int walks = 0, i = 1; walks < 12; ++i) {
            const MapCell goal{i * 37 % grid.wWidth(), i * 53 / 3 % grid.wHeight()};
            if (controller().goTo({map, goal}) != MapRoute::Result::planned) continue;
            ++walks;
            for (int steps = 0; steps < 300 && (controller().isWalking() || me().isMoving()); ++steps) {
                clock.pass(step);
                updateCreatures(clock.now());
                ASSERT_TRUE(grid.isWalkable(me().newCell()));
            }
            ASSERT_EQ(me().cell(), goal) << "map " << map << ", to " << goal.x << ' ' << goal.y;
        }
    }
}

TEST_F(Walking, ARefusedStepPutsThePlayerBackAndEndsTheWalk) {
    tapOn(off(5, 0));
    server.push(move(ownId, off(1, 0), 2, MoveType::run)); // a confirmation changes nothing
    pass(step + 100ms);
    EXPECT_EQ(me().newCell(), off(2, 0));

    const u8 refusal[] = {0x15, 0, 0, 0, 0, 0, 2, 0x1F, 0xE9, 3, 0, 0, 0x64, 0, 0x32, 0,
                          0,    0, 1, 0, 0, 0, 4, 0,    1,    0, 0, 0, 0,    0, 0,    0};
    server.pushBytes(refusal);
    EXPECT_EQ(std::tuple(me().cell(), me().newCell(), me().dir(), me().nState()),
              std::tuple(MapCell{100, 50}, MapCell{100, 50}, 4, STATE_STAND));
    pass(2s);
    EXPECT_EQ(stepsSent().size(), 2u);
    EXPECT_FALSE(controller().tapMarker());
}

TEST_F(Walking, ARushOrAPushTakesThePlayerAlong) {
    for (const auto& [type, to] : {std::pair{MoveType::rush, off(3, 0)}, {MoveType::pushedBack, off(2, 0)}}) {
        server.push(move(ownId, to, 2, type));
        pass(1s);
        EXPECT_EQ(me().cell(), to);
    }
}

TEST_F(Walking, ACorrectionDoesNotLetStepsComeFaster) {
    controller().joystick(2);
    pass(100ms);
    auto refusal = move(ownId, start, 2);
    refusal.moveerrorcode = 1;
    server.push(refusal);
    pass(step - 120ms);
    EXPECT_EQ(stepsSent().size(), 1u);
    pass(frameTime);
    EXPECT_EQ(stepsSent().size(), 2u);
}

TEST_F(Walking, OnlyItsOwnJumpEndsTheWalk) {
    see(player(8, off(0, 2)));
    tapOn(off(5, 0));
    server.push(AvatarMapMoveDecoder{.dwTmpId = 8, .ncurx = 20, .ncury = 20});
    EXPECT_TRUE(controller().isWalking());
    server.push(AvatarMapMoveDecoder{.dwTmpId = ownId, .spacemovetype = 3, .ncurx = u16(start.x), .ncury = u16(start.y + 2)});
    walkToTheEnd();
    EXPECT_EQ(me().cell(), off(5, 0));

    tapOn(start);
    server.push(AvatarMapMoveDecoder{.dwTmpId = ownId, .spacemovetype = 2, .ncurx = u16(start.x), .ncury = u16(start.y + 2)});
    walkToTheEnd();
    EXPECT_EQ(me().cell(), off(0, 2));
}

TEST_F(Walking, AJumpFromWhereNoWayLeadsEndsTheWalk) {
    tapOn(off(5, 0));
    server.push(AvatarMapMoveDecoder{.dwTmpId = ownId, .spacemovetype = 3, .ncurx = 500, .ncury = 500});
    pass(2s);
    EXPECT_EQ(me().newCell(), (MapCell{500, 500}));
}

TEST_F(Walking, WhoEntersAMapAliveTellsWhereItStands) {
    for (const i8 dead : {i8{1}, i8{0}}) {
        auto record = TestMap::record(TestMap::field, {9, 50});
        record.dir = 3, record.lifestate = dead;
        server.push(record);
        TestMap::finishLoading(*this);
        EXPECT_EQ(me().isDead(), dead);
    }
    const auto sent = server.sent<AvaterMoveEncoder>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(std::tuple(sent[0].dir, sent[0].btsetp, sent[0].ncurx, sent[0].ncury, sent[0].movetype),
              std::tuple(3, 0, 9, 50, MoveType::step));
}

TEST_F(Walking, ItsOwnLookDoesNotPullAStepBack) {
    tapOn(off(2, 0));
    auto look = player(ownId, start, "我");
    look.lvl = 33;
    server.push(look);
    walkToTheEnd();
    EXPECT_EQ(me().level(), 33);
    EXPECT_THAT(stepsSent(), ElementsAre(off(1, 0), off(2, 0)));
}

TEST_F(Walking, NoStepWhileItCannot) {
    const std::pair<std::function<void()>, std::function<void()>> hindrances[] = {
        {[] { gamemap::getme().boisready = false; }, [] { gamemap::getme().boisready = true; }},
        {[] { Session::getme().isReconnect = true; }, [] { Session::getme().isReconnect = false; }},
        {[] { me().changeAppearanceStatus(stCretFeature::STATE_Petrifaction); }, [] { me().changeAppearanceStatus(0); }},
        {[] { me().OnLifeState({.curLifeState = 1}); }, [] { me().OnLifeState({}); }}};
    for (const auto& [begin, end] : hindrances) {
        begin();
        controller().joystick(2);
        server.script("walkto`40,36");
        pass(2s);
        controller().joystickReleased();
        end();
    }
    EXPECT_THAT(stepsSent(), ElementsAre());
    server.script("walkto`40,36");
    EXPECT_THAT(stepsSent(), ElementsAre(off(1, 0)));
}

TEST_F(Walking, AWalkGoesOnBehindEachGate) {
    ASSERT_EQ(controller().goTo({TestMap::cave, {12, 27}}), MapRoute::Result::planned);
    walkToTheEnd();
    ASSERT_EQ(me().cell(), (MapCell{47, 13}));
    enter(TestMap::field, {9, 50}, 77);
    see(player(8, {50, 10}));
    pass(40s);
    creatures().onGetRemoveCreatureMsg(8); // one who stood on the gate
    walkToTheEnd();
    ASSERT_EQ(me().cell(), (MapCell{50, 10}));
    enter(TestMap::cave, {10, 27});
    walkToTheEnd();
    EXPECT_EQ(me().cell(), (MapCell{12, 27}));
}

TEST_F(Walking, AnNpcOnAnotherMapIsWalkedToAndSpokenToOnce) {
    enter(TestMap::field, {9, 50});
    controller().goToNpc(1);
    walkToTheEnd();
    ASSERT_EQ(me().cell(), (MapCell{6, 53}));
    pass(1s);
    enter(TestMap::town, {45, 16});
    server.push(monster(8, {45, 17}, 1)); // a monster whose type has the same number as the NPC
    server.push(npc(9, {35, 29}, 1));
    pass(15s);
    const auto visits = server.sent<VisitNPCEncoder>();
    ASSERT_EQ(visits.size(), 1u);
    EXPECT_EQ(std::tuple(visits[0].dwtmpid, visits[0].xDes, visits[0].yDes), std::tuple(9u, 35, 29));
    EXPECT_EQ(me().cell().stepsTo({35, 29}), 3);
}

TEST_F(Walking, AnNpcIsSoughtAgainIfTheServerHasNotHeardTheVisitAsTheLineBroke) {
    using enum TcpSock::Purpose;
    const struct {
        std::function<void()> meanwhile;
        TcpSock::Purpose line;
        std::size_t visits;
    } cases[] = {{[] {}, game, 2},
                 {[] {}, serverChange, 1},
                 {[] { Pulse::getme().echoed(Clock::getme().now()); }, game, 1},
                 {[] { controller().takeOver(PlayerController::TakeOver::joystick); }, game, 1},
                 {[] { PlayerActions::getme().SetMotionState(STATE_FIGHT); }, game, 1}};
    enter(TestMap::town, {35, 31});
    server.push(npc(9, {35, 29}, 1));
    for (const auto& c : cases) {
        server.forget();
        controller().goToNpc(1);
        pass(100ms);
        ASSERT_EQ(server.sent<VisitNPCEncoder>().size(), 1u);
        c.meanwhile();
        TcpSock::getme().opened(c.line);
        pass(1s);
        EXPECT_EQ(server.sent<VisitNPCEncoder>().size(), c.visits) << &c - cases;
    }
}

TEST_F(Walking, ATappedNpcIsSpokenToAtMostEvery600ms) {
    see(npc(9, off(2, 0)));
    for (const auto& [wait, visits] : {std::pair{0ms, 1u}, {500ms, 1u}, {200ms, 2u}}) {
        pass(wait);
        tapOn(off(2, 0), 9);
        EXPECT_EQ(server.sent<VisitNPCEncoder>().size(), visits);
    }
    pass(1s);
    controller().touchDown(off(2, 0), 9);
    controller().touchLifted(); // the finger has left the NPC
    EXPECT_EQ(server.sent<VisitNPCEncoder>().size(), 2u);
    EXPECT_THAT(stepsSent(), ElementsAre());
}

TEST_F(Walking, ItStepsOffAnNpc) {
    see(npc(9, start));
    pass(2s);
    EXPECT_THAT(stepsSent(), ElementsAre(off(1, 1)));
}

struct Striking : Walking {
    using Request = std::tuple<int, int, CreatureId, MapCell>; // skill, hit effect, target, cell
    PlayerActions& actions = PlayerActions::getme();

    std::vector<Request> requests() const {
        std::vector<Request> all;
        for (const auto& m : server.sent<AvatorMagicEncoder>())
            all.emplace_back(m.nMagicId, m.nHitMagicId, m.dwTargetId, MapCell{m.nX, m.nY});
        return all;
    }
};

TEST_F(Striking, ATapAttacksWhatIsInReachAndStepsTowardsTheRest) {
    see(monster(7, off(4, 0)));
    tapOn(off(4, 0), 7);
    EXPECT_THAT(stepsSent(), ElementsAre(off(1, 0)));
    pass(1s);

    SkillRanges::getme().of = [](int) { return 8; };
    auto pet = monster(8, off(0, 1));
    pet.feature.dwMasterTmpID = ownId;
    see(pet);
    auto caster = player(ownId, start, "我");
    for (const int job : {JOB_WIZZARD, JOB_TAOIST}) {
        caster.feature.common.Feature.job = i8(job);
        server.push(caster);
        tapOn(off(4, 0), 7);
        EXPECT_EQ(me().nState(), STATE_MAGIC);
        pass(2s);
    }
    tapOn(off(0, 1), 8);
    EXPECT_THAT(requests(), ElementsAre(Request{2002, 0, 7, off(4, 0)}, Request{3002, 0, 7, off(4, 0)}));
}

TEST_F(Striking, ARequestRepeatsNothingOfTheOneBefore) {
    BaseCreature& wolf = see(monster(7, off(2, 0)));
    me().m_BuffMap[1003] = me().m_BuffMap[1004] = {};
    actions.SetMotionState(STATE_FIGHT, 0, &wolf);
    pass(1s);
    actions.SetMotionState(STATE_FIGHT, 1000, &wolf);
    for (const int skill : {2003, 3004, 2008}) pass(1s), actions.SetMotionState(STATE_MAGIC, skill);
    pass(1s);
    me().m_BuffMap = {{1001, {}}};
    me().setHitTarget(&wolf);
    actions.SetMotionState(STATE_FIGHT, 0, &wolf);
    EXPECT_THAT(requests(),
                ElementsAre(Request{1000, 1004, 7, off(2, 0)}, Request{1000, 0, 7, off(2, 0)}, Request{2003, 0, 0, {}},
                            Request{3004, 0, 0, off(1, 0)}, Request{2008, 0, 0, start}, Request{1000, 1001, 7, off(2, 0)}));
}

TEST_F(Striking, ActionsDoNotOverlap) {
    EXPECT_TRUE(actions.SetMotionState(STATE_FIGHT));
    EXPECT_FALSE(actions.SetMotionState(STATE_MAGIC, 2003));
    pass(700ms);
    EXPECT_EQ(me().nState(), STATE_HOLD);
    EXPECT_TRUE(actions.SetMotionState(STATE_FIGHT)); // too soon
    EXPECT_EQ(requests().size(), 1u);

    EXPECT_TRUE(actions.SetMotionState(STATE_MAGIC, 1004));
    EXPECT_FALSE(me().m_boLock());
    EXPECT_FALSE(actions.SetMotionState(STATE_MAGIC, 2003));

    actions.walkto(off(1, 0));
    EXPECT_TRUE(actions.SetMotionState(STATE_MAGIC, 5001));
    EXPECT_EQ(me().cell(), off(1, 0)); // the cast has cut a step short, but the step was sent
}

TEST_F(Striking, AChargeWithNowhereToGoDoesNothing) {
    SkillRanges::getme().of = [](int) { return 3; };
    for (int x = 1; x <= 3; ++x) block(off(x, 0));
    me().setDir(2);
    EXPECT_FALSE(actions.SetMotionState(STATE_MAGIC, 1002));
    EXPECT_EQ(me().nState(), STATE_STAND);

    gamemap::getme().m_Mapdata.set(off(2, 0), stMapData::walkable);
    EXPECT_TRUE(actions.SetMotionState(STATE_MAGIC, 1002));
    EXPECT_THAT(requests(), ElementsAre(Request{1002, 0, 0, off(2, 0)}));
}

TEST_F(Striking, AnAttackOnASparedPlayerWarnsAndGoesOut) {
    const struct {
        PkModel mode;
        int guild; // both players' guild
        std::string warning;
    } cases[] = {{PKMODEL_TEAMMODE, 0, ""},
                 {PKMODEL_GUILDMODE, 0, ""},
                 {PKMODEL_GUILDMODE, 7, text("system", 215)},
                 {PKMODEL_PEACEMODE, 0, text("system", 217)}};
    for (const auto& row : cases) {
        auto self = player(ownId, start, "我"), other = player(8, off(1, 0));
        self.feature.dwClanId = other.feature.dwClanId = row.guild;
        server.push(self);
        see(other);
        me().m_nPKModel = row.mode;
        server.forget();
        tapOn(off(1, 0), 8);
        EXPECT_EQ(shownNotice(), row.warning) << "row " << &row - cases;
        EXPECT_EQ(requests().size(), 1u);
        pass(2s);
    }
}

}
