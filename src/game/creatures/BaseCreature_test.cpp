/*
 * Sends the server's messages to creatures and checks the state, cell, picture and marks that
 * result, on a clock that moves only when a test lets time pass. `server.push` takes effect before
 * it returns, so many checks follow it directly; `run` lets time pass with updates, for motions
 * and queued actions to go on. The fixture puts one monster, `beast`, on `home`, and some tests
 * add a creature 8 with `see`. The motion table's test needs no creature and reads a file that it
 * writes itself.
 */
#include "game/creatures/TestCreatures.h"
#include "game/map/MapCamera.h"

#include "allocations.h"

#include <gmock/gmock.h>

using namespace enumCreature;
using testing::ElementsAre;

namespace {

// GoogleTest builds a new fixture for each TEST_F, so `beast` is seen anew on `home` before each
// test begins.
struct Creature : testing::Test, TestCreatures {
    static constexpr CreatureId id = 7;
    static constexpr MapCell home{30, 30};
    static MapCell east(int cells) { return home + MapCell{cells, 0}; }
    BaseCreature& beast = see(monster(id, home, 99)); // the table has no row for its look, so it has the default timings

    // Updates after each single millisecond, so that a motion ends at its exact time and a test
    // can tell 699 ms from 700.
    void run(Milliseconds time) {
        for (; time > 0ms; time -= 1ms) clock.pass(1ms), updateCreatures(clock.now());
    }
    // How many milliseconds each picture of the current motion is shown.
    std::vector<int> pictureTimes(const BaseCreature& creature) {
        std::vector<int> times;
        // The state is read once, then each pass counts one millisecond for the picture on show,
        // until the state changes. The motion is over on return. A second motion with the same
        // state, begun right after the first, would be counted with it.
        for (const State state = creature.nState(); creature.nState() == state; run(1ms)) {
            // Pictures are numbered from 1, so the time of picture 1 is in `times[0]`.
            times.resize(std::max(times.size(), std::size_t(creature.frameIndex())));
            ++times[std::size_t(creature.frameIndex() - 1)];
        }
        return times;
    }
    // Like `pictureTimes`, this runs the clock, so a call also serves to wait for the end of the
    // current motion.
    int motionTime(const BaseCreature& creature) {
        int sum = 0;
        for (const int time : pictureTimes(creature)) sum += time;
        return sum;
    }
    void strike(CreatureId who, int skill = 1) {
        server.push(AvatorMagicDecoder{.dwTempId = who, .btDirect = 6, .nMagicId = skill});
    }
    // The life state 1 means dead, so the bool can be sent as it is.
    void setLife(bool dead) { server.push(CretLifestateChangeDecoder{.dwTempID = id, .curLifeState = dead}); }
};

TEST_F(Creature, PicturesShowForTheirTimes) {
    // The sums matter to the tests below: a walk lasts 200 + 5 * 100 = 700 ms, an attack 600 ms,
    // and being hit 300 + 200 + 100 = 600 ms.
    server.push(move(id, east(1), 2));
    EXPECT_THAT(pictureTimes(beast), ElementsAre(200, 100, 100, 100, 100, 100));
    strike(id);
    EXPECT_THAT(pictureTimes(beast), ElementsAre(200, 100, 100, 100, 100));
    server.push(AvaterBeatenDecoder{.dwTmpId = id, .nHp = 1, .nMaxhp = 50});
    EXPECT_THAT(pictureTimes(beast), ElementsAre(300, 200, 100));

    // Standing has no end to wait for, so it is sampled every 250 ms. Picture 1 follows picture 4:
    // the motion loops.
    std::vector<int> standing;
    for (int i = 0; i < 10; ++i) standing.push_back(beast.frameIndex()), run(250ms);
    EXPECT_THAT(standing, ElementsAre(1, 1, 2, 3, 4, 1, 2, 3, 4, 1));
}

TEST_F(Creature, AStepGlidesOneCellAtItsPace) {
    // The 23 pixels are `CreatureBody::lift`. After 350 of 700 ms half the way is drawn, while
    // `cell()` is still the old cell; it changes when the step ends.
    const Point from = centreOfCell(home) - Point{0, 23};
    EXPECT_EQ(beast.drawPoint(), from);
    server.push(move(id, home + MapCell{1, -1}, 1));
    run(350ms);
    EXPECT_EQ(beast.drawPoint(), from + (Point{28, -20}));
    EXPECT_EQ(beast.cell(), home);
    run(350ms);
    EXPECT_EQ(beast.cell(), home + (MapCell{1, -1}));

    using enum stCretFeature::Status;
    // A step normally lasts 700 ms. Speeding up makes it 539 ms, 0.77 of that, and slowing down
    // doubles it to 1400 ms. With both bits set, the slow time counts.
    for (const auto& [status, time] :
         {std::pair<u32, int>{STATE_SPEEDUP, 539}, {STATE_SpeedSlow, 1400}, {STATE_SPEEDUP | STATE_SpeedSlow, 1400}}) {
        beast.changeAppearanceStatus(status);
        server.push(move(id, beast.cell() + MapCell{1, 0}, 2));
        EXPECT_EQ(motionTime(beast), time);
    }
}

TEST_F(Creature, ARushTakesTheTimeOfItsLastStep) {
    server.push(move(id, east(3), 2, MoveType::rush));
    updateCreatures(clock.now());
    EXPECT_EQ(beast.cell(), east(3)); // without an earlier step, a rush takes no time

    // This step gives the next rush its 700 ms. After 350 ms the rush has covered half of its
    // three cells, 1.5 * 56 = 84 pixels, and the other 350 ms remain.
    server.push(move(id, east(4), 2));
    run(1s);
    server.push(move(id, east(7), 2, MoveType::rush));
    run(350ms);
    EXPECT_EQ(beast.feet(), centreOfCell(east(4)) + (Point{84, 0}));
    EXPECT_EQ(motionTime(beast), 350);
    EXPECT_EQ(beast.cell(), east(7));
}

TEST_F(Creature, EachKindPlaysTheMotionsThatItHas) {
    // Each row names the states that the same three situations lead to: a step, a cast of skill
    // 2001, and the time right after it. Players, monster players and heroes run and then hold;
    // the others walk and stand. An NPC walks like a monster but casts like a player.
    const struct {
        Type type;
        State steps, casts, rests;
    } kinds[] = {{TYPE_PLAYER, STATE_RUN, STATE_MAGIC, STATE_HOLD}, {TYPE_MONSTERPLAYER, STATE_RUN, STATE_MAGIC, STATE_HOLD},
                 {TYPE_HERO, STATE_RUN, STATE_MAGIC, STATE_HOLD},   {TYPE_MONSTER, STATE_WALK, STATE_FIGHT, STATE_STAND},
                 {Type(7), STATE_WALK, STATE_FIGHT, STATE_STAND},   {TYPE_NPC, STATE_WALK, STATE_MAGIC, STATE_STAND}};
    for (const auto& kind : kinds) {
        SCOPED_TRACE(kind.type);
        auto record = monster(8, home);
        record.feature.common.btCretType = i8(kind.type);
        const BaseCreature& creature = see(record);
        server.push(move(8, east(1), 2));
        // No time has passed since the message: an idle creature begins its action at once.
        EXPECT_EQ(creature.nState(), kind.steps);
        run(1s);
        strike(8, 2001);
        EXPECT_EQ(creature.nState(), kind.casts);
        // Called only to let the cast end; the sum isn't used.
        motionTime(creature);
        EXPECT_EQ(creature.nState(), kind.rests);
        // STATE_HOLD is a passing rest: 600 ms later, those who held stand too.
        run(600ms);
        EXPECT_EQ(creature.nState(), STATE_STAND);
    }
}

TEST_F(Creature, AnAttackWaitsForAStepAndAMoveCutsShort) {
    // The step lasts 700 ms, so the attack must still wait at 699 ms and begin at 700, on the
    // step's goal and with the attack's own direction.
    server.push(move(id, east(1), 2));
    strike(id);
    run(699ms);
    EXPECT_EQ(beast.nState(), STATE_WALK);
    run(1ms);
    EXPECT_EQ(std::tuple(beast.nState(), beast.dir(), beast.cell()), std::tuple(STATE_FIGHT, 6, east(1)));

    // A move doesn't wait for an attack. Nor does it wait for a step that has just begun: that
    // step jumps to its goal, east(2), and the new one starts from there.
    server.push(move(id, east(2), 2));
    EXPECT_EQ(beast.nState(), STATE_WALK);
    run(100ms);
    server.push(move(id, east(3), 2));
    EXPECT_EQ(std::tuple(beast.cell(), beast.newCell()), std::tuple(east(2), east(3)));

    // After 650 of 700 ms, 4 of the 56 pixels are left, fewer than the 12 that `isAboutToArrive`
    // asks for on a horizontal way. The next move is therefore queued, and begins 50 ms later.
    run(650ms); // a step that is nearly over isn't cut short
    server.push(move(id, east(4), 2));
    EXPECT_EQ(beast.newCell(), east(3));
    run(50ms);
    EXPECT_EQ(std::tuple(beast.nState(), beast.newCell()), std::tuple(STATE_WALK, east(4)));
}

TEST_F(Creature, AnAttackWaitsForNoTurnOrJump) {
    auto turn = move(id, east(1), 6);
    // With no steps, the message only turns the creature. It comes 50 ms before the step ends, and
    // 51 ms later the attack behind it has begun, so the turn took no time of its own.
    turn.btmovesetp = 0;
    server.push(move(id, east(1), 2));
    run(650ms);
    server.push(turn);
    strike(id);
    run(51ms);
    EXPECT_EQ(std::tuple(beast.nState(), beast.cell()), std::tuple(STATE_FIGHT, east(1)));

    // The jump ends the step long before its 700 ms are over, and the waiting attack begins on the
    // new cell.
    server.push(move(id, east(2), 2));
    strike(id);
    server.push(AvatarMapMoveDecoder{.dwTmpId = id, .ncurx = u16(home.x), .ncury = u16(home.y)});
    run(1ms);
    EXPECT_EQ(std::tuple(beast.nState(), beast.cell()), std::tuple(STATE_FIGHT, home));
}

TEST_F(Creature, AttacksThatComeTooFastDoNotPileUp) {
    // An attack lasts 600 ms, so playing all 100 would take 60 s, but they arrive within 10 s. The
    // move sent after them must still be finished 6 s later.
    for (int i = 0; i < 100; ++i) strike(id), run(100ms);
    server.push(move(id, east(1), 2));
    run(6s);
    EXPECT_EQ(beast.cell(), east(1));
}

TEST_F(Creature, HitsAndSpellsDoNotWaitForTheQueue) {
    server.push(move(id, east(1), 2));
    strike(id);
    // The test makes no creature 404: a hit counts even if its attacker isn't there. The miss
    // after it leaves the health at 20 of 60.
    server.push(AvaterBeatenDecoder{.dwTmpId = id, .dwAcTmpID = 404, .nHp = 20, .nMaxhp = 60});
    server.push(AvaterBeatenDecoder{.dwTmpId = id, .nDamageType = AvaterBeatenDecoder::miss});
    server.push(AvatorSpellDecoder{.dwTempId = id, .btDir = 5});
    // The direction -1 keeps the facing, so the 5 of the spell before it remains. The walk goes on
    // through all four messages.
    server.push(AvatorSpellDecoder{.dwTempId = id, .btDir = -1});
    EXPECT_EQ(beast.health(), (CreatureHealth{20, 60}));
    EXPECT_EQ(std::tuple(beast.nState(), beast.dir()), std::tuple(STATE_WALK, 5));
}

TEST_F(Creature, TheDeadStayDownUntilTheyAreRevived) {
    server.push(move(id, east(1), 2));
    strike(id);
    server.push(move(id, east(2), 2));
    setLife(true);
    EXPECT_EQ(std::tuple(beast.nState(), beast.health().m_nHp), std::tuple(STATE_DIE, 0));

    // A move for a corpse isn't queued or played: the cell changes at once and the state stays
    // STATE_DIE.
    server.push(move(id, east(3), 6, MoveType::pushedBack)); // the blow that killed it also pushes it back
    EXPECT_EQ(std::tuple(beast.nState(), beast.cell()), std::tuple(STATE_DIE, east(3)));
    server.push(AvaterBeatenDecoder{.dwTmpId = id});
    auto correction = move(id, east(1), 2);
    correction.moveerrorcode = 1;
    server.push(correction);
    run(5s);
    EXPECT_EQ(std::tuple(beast.nState(), beast.frameIndex(), beast.cell()), std::tuple(STATE_DIE, 1, east(1)));

    // Empties the marks, so that the next check sees only those of the revival. The cell itself
    // stays the same.
    beast.takeChanges();
    setLife(false);
    EXPECT_TRUE(beast.takeChanges() & BaseCreature::cellChanged); // its view must take it off the corpses' layer
    run(5s);
    EXPECT_EQ(std::tuple(beast.nState(), beast.cell()), std::tuple(STATE_STAND, east(1)));
}

TEST_F(Creature, DeathDropsTheQueuedActions) {
    server.push(move(id, east(1), 2));
    strike(id);
    server.push(move(id, east(2), 2));
    // Dying and reviving at once leaves a living creature whose queue must be empty.
    setLife(true);
    setLife(false);

    server.push(AvaterBeatenDecoder{.dwTmpId = id, .nHp = 1, .nMaxhp = 50}); // after this motion, a queued action would begin
    motionTime(beast);
    EXPECT_EQ(beast.nState(), STATE_STAND);
    run(5s);
    EXPECT_EQ(beast.cell(), east(2)); // the dropped moves have still moved the corpse
}

TEST_F(Creature, WhoIsPlacedIsNotPulledBack) {
    const MapCell far{20, 40};
    auto correction = move(id, far, 2);
    correction.moveerrorcode = 1;
    // Three ways to be placed: a corrected move, a new sighting and a jump on the map. Each comes
    // in the middle of a step, with an attack and a second move sent after it.
    const std::function<void()> placings[] = {
        [&] { server.push(correction); }, [&] { see(monster(id, far, 99)); },
        [&] { server.push(AvatarMapMoveDecoder{.dwTmpId = id, .ncurx = u16(far.x), .ncury = u16(far.y)}); }};
    for (const auto& place : placings) {
        beast.place(home, 4);
        server.push(move(id, east(1), 2));
        strike(id);
        server.push(move(id, east(2), 2));
        beast.takeChanges();
        place();
        EXPECT_TRUE(beast.takeChanges() & BaseCreature::cellChanged);
        EXPECT_EQ(beast.feet(), centreOfCell(far));
        // Long enough for a leftover step to be played, which would take the creature away from
        // `far`.
        run(5s);
        EXPECT_EQ(std::tuple(beast.cell(), beast.newCell()), std::tuple(far, far));
    }
}

TEST_F(Creature, AMessageWithNoDirectionIsDropped) {
    beast.takeChanges();
    // 8 and -2 lie just outside the values in use: 0 to 7 are directions, and a spell may also
    // send -1.
    for (const i8 dir : {i8{8}, i8{-2}}) {
        auto record = monster(8, home);
        record.btDir = dir;
        server.push(record);
        server.push(move(id, east(1), dir));
        server.push(AvatarMapMoveDecoder{.dwTmpId = id, .dir = dir});
        server.push(AvatorMagicDecoder{.dwTempId = id, .btDirect = dir});
        server.push(AvatorSpellDecoder{.dwTempId = id, .btDir = dir});
    }
    // No mark means that none of the messages has changed `beast`, and the sighting has made no
    // creature 8.
    EXPECT_EQ(beast.takeChanges(), 0u);
    EXPECT_FALSE(creatures().Get(8));
}

TEST_F(Creature, OnlyWhatChangedIsMarked) {
    auto record = player(8, home);
    BaseCreature& other = see(record);
    EXPECT_EQ(other.takeChanges(), BaseCreature::everything);
    // `takeChanges` also clears the marks, so each check sees only what came after the one before.
    // The same feature sent twice marks nothing.
    run(100ms);
    other.featureChanged(record.feature);
    EXPECT_EQ(other.takeChanges(), 0u);

    record.feature.common.dwWingId = 1;
    other.featureChanged(record.feature);
    EXPECT_EQ(other.takeChanges(), BaseCreature::lookChanged);

    // The other creature's plate depends on the main player's side too, so a change of his camp
    // must mark it.
    auto own = player(ownId, start, "我");
    own.feature.common.btBattleCamp = 1;
    server.push(own);
    EXPECT_EQ(other.takeChanges(), BaseCreature::plateChanged);

    server.push(move(8, east(1), 2));
    other.takeChanges();
    // After 30 ms the first picture of the run is still shown, so only the drawn point has
    // changed.
    run(30ms);
    EXPECT_EQ(other.takeChanges(), BaseCreature::pointChanged);
}

TEST_F(Creature, WalkingAllocatesNothing) {
    BaseCreature& other = see(player(8, home));
    const auto walk = [&](int from) {
        for (int step = from; step < from + 3; ++step) {
            for (BaseCreature* creature : {&beast, &other}) creature->pushDelayMsg(move(creature->id(), east(step), 2));
            run(700ms);
        }
    };
    // The memory for what the client sends is reserved beforehand, so that its growth isn't
    // counted.
    server.socket.written.reserve(4096);
    controller().joystick(2);
    // The first three steps let containers grow to the size they need. Only the next three, to
    // east(6), are counted.
    walk(1);
    EXPECT_EQ(allocationsOf([&] { walk(4); }), 0u);
    EXPECT_EQ(other.cell(), east(6));
}

TEST_F(Creature, ItFadesBehindThingsAndWhenInvisible) {
    gamemap::getme().m_Mapdata.set(home, stMapData::walkable);
    gamemap::getme().m_Mapdata.set(east(1), stMapData::walkable | stMapData::halfTransparent);
    server.push(move(id, east(1), 2));
    // The step's goal is half transparent, but during the step `cell()` is still `home`, so the
    // creature fades only on arrival.
    EXPECT_EQ(beast.alpha(), 1);
    run(700ms);
    EXPECT_EQ(beast.alpha(), 0.5);
    beast.place(home, 4);
    beast.changeAppearanceStatus(stCretFeature::STATE_Yinshen);
    EXPECT_EQ(beast.alpha(), 0.5);
}

TEST_F(Creature, APetThatAttacksThePlayerIsRememberedForAMinute) {
    auto record = monster(8, home);
    record.feature.common.btCretType = TYPE_PET;
    const BaseCreature& pet = see(record);
    // A blow against another creature starts no grudge; only the one against `ownId` does. It
    // lasts 60 s, and is over at exactly 60 s.
    server.push(AvaterBeatenDecoder{.dwTmpId = id, .dwAcTmpID = 8});
    EXPECT_FALSE(pet.foughtMainPlayerLately());
    server.push(AvaterBeatenDecoder{.dwTmpId = ownId, .dwAcTmpID = 8});
    clock.pass(59s);
    EXPECT_TRUE(pet.foughtMainPlayerLately());
    clock.pass(1s);
    EXPECT_FALSE(pet.foughtMainPlayerLately());
}

TEST_F(Creature, APlayersRecordIsReadByItsRules) {
    auto record = player(8, home);
    record.feature.common.Feature = {.sex = SEX_FEMALE};
    // The record's 30 of 100 is read as 100 - 30 = 70.
    record.nMaxNG = 100, record.nNowNG = 30;
    auto& woman = static_cast<Player&>(see(record));
    EXPECT_EQ(std::tuple(woman.dress(), woman.nJob(), woman.audioId(), woman.nowNG()), std::tuple(100, 1, 2u, 70));
    // Each level has its bit, and the highest one set counts: 256 is bit 8 and gives 2, 262144 is
    // bit 18 and gives 12, so together they give 12. Bits 0 to 3 and bit 19 give no level.
    for (const auto& [word, level] :
         {std::pair{15u, 0}, {16 + 32, 1}, {128, 1}, {256, 2}, {32 + 512, 3}, {256 + 262144, 12}, {1 << 19, 0}}) {
        woman.changeVipLvl(word);
        EXPECT_EQ(woman.vipLevel(), level) << word;
    }
    record.feature.common.btCretType = TYPE_HERO;
    EXPECT_EQ(static_cast<Player&>(see(record)).nJob(), 0);
}

TEST_F(Creature, NamesAreJoinedByTheirType) {
    constexpr int wolf = 1, boss = 2;
    const struct {
        int monid, type;
        const char *name, *owner;
    } cases[] = {{wolf, 0, "狼", ""}, {wolf, 2, "甲的狼", ""}, {wolf, 3, "甲的道士英雄的狼", ""},
                 {boss, 1, "狼", ""}, {boss, 4, "狼", "甲"},   {boss, 5, "狼", "甲(队)"}};
    // A common monster's owner becomes part of its name. A boss keeps its plain name, and for the
    // types 4 and 5 its owner goes to `m_ownerboss`.
    for (const auto& c : cases) {
        auto record = monster(8, home, c.monid, "狼");
        record.szMasterName = "甲", record.btType = i8(c.type);
        const BaseCreature& creature = see(record);
        EXPECT_EQ(std::tuple(creature.name(), creature.m_ownerboss, creature.isBoss()),
                  std::tuple(c.name, c.owner, c.monid == boss));
    }
    // The statue's one name field holds two values, split at the comma into name and guild.
    const BaseCreature& statue = see(npc(9, home, 7002, "城主,青龙"));
    EXPECT_EQ(std::tuple(statue.name(), statue.guildName()), std::tuple("城主", "青龙"));
}

TEST(MotionTable, ValuesFallBackOneByOne) {
    const TemporaryFolder assets;
    DataFolder{assets.path}.write("assets/config/actormotion.xml", asBytes(R"(<rows>
        <id_monster_12 id="1" standframe="9"/> <old_id_monster_12b id="2" ft1="80" walktime="50" runframe="8" sptd2="70"/>
        <id_monster_13 standframe="9"/> <id_monster_x id="3" standframe="9"/> <id_npc_default id="4" standframe="7"/>
        </rows>)"));
    const TestDevice device{assets.path};
    const auto monster = [](int look) { return stMotionInfo::getMotion(stMotionInfo::MONSTER_IDX + look); };
    // The later row replaces the earlier one whole: `standframe="9"` is lost, and the default 4
    // returns.
    EXPECT_EQ(monster(12).stand.frames, 4); // the later row counts
    EXPECT_EQ(monster(12).fight.total(), 80);
    // `walktime` also sets the run's interval, while `runframe` has no effect on its 6 pictures.
    EXPECT_EQ(std::tuple(monster(12).run.frames, monster(12).run.interval), std::tuple(6, 50));
    EXPECT_EQ(std::tuple(monster(12).of(STATE_MAGIC, false).total(), monster(12).of(STATE_MAGIC, true).total()),
              std::tuple(650, 70));
    // A row without an `id` is skipped, so look 13 keeps its defaults.
    EXPECT_EQ(std::tuple(monster(13).stand.frames, monster(13).rush.interval), std::tuple(4, 120));
    EXPECT_EQ(std::tuple(monster(0).stand.frames, monster(0).rush.interval), std::tuple(4, 100));
    EXPECT_EQ(stMotionInfo::getMotion(stMotionInfo::NPC_IDX).stand.frames, 7);
    // The row for the default NPC fills only the first NPC entry, not the others.
    EXPECT_EQ(stMotionInfo::getMotion(stMotionInfo::NPC_IDX + 7).stand.frames, 4);
}

}
