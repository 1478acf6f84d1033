/*
 * Tests how spell effects run from a cast or a server message to what is shown, heard and shaken.
 * The fixture sets up one small battle; a test starts effects with `cast`, `hit` or `server.push`,
 * lets time run with `pass`, and compares what `MagicManager` holds or what was played or drawn.
 * `describe` swaps in a small effect table, so that the expected durations follow from the entries
 * in the test itself. `clock.pass` moves the time without running a frame.
 */
#include "allocations.h"
#include "engine/display/TestPicture.h"
#include "game/combat/TestBattle.h"
#include "game/combat/spells/records.h"

#include <gmock/gmock.h>
#include <numbers>

namespace combat {

namespace {

struct Spells : testing::Test, TestBattle {
    static constexpr CreatureId wolf = 2, mage = 3;
    static constexpr int bolt = 2002, iceBurst = 2005, fireWall = 2008, heal = 3004, chain = 9999;

    Spells() {
        // The wolf stands six cells away, so that a bolt has some way to fly. The mage is a second
        // player, for what differs when someone else casts.
        see(monster(wolf, start + MapCell{6, 0}));
        see(player(mage, start + MapCell{0, 2}));
    }
    static auto effects() { return MagicManager::getme().effects(); }

    // The stages of the first effect until it ends, each with its duration in milliseconds.
    std::string course() {
        // Indexed by the stage, so the order must be that of the enum up to `TYPE_GROUND_OUT`.
        constexpr const char* names[] = {"fly", "burst", "link", "appear", "last", "vanish", "hold"};
        std::string all;
        while (!effects().empty()) {
            const stMagicInfo::Stage stage = effects()[0]->stage();
            // Time moves on in steps of 10 ms, so the durations are multiples of 10.
            const Milliseconds began = clock.now();
            while (!effects().empty() && effects()[0]->stage() == stage) pass(10ms);
            all += formatText("%s %d ", names[stage], (clock.now() - began).count());
        }
        return all;
    }
    // Replaces the effect table.
    void describe(const std::string& sections) {
        // `MagicInfo` has to be created while `Files` points at the test's own directory, or it
        // would not find this table. Afterwards `Files` is set to the sample world again for the
        // pictures. Effects hold references to rows of the table, so none should be running when
        // it is replaced.
        Files::getme().data.write("assets/config/magicinfo.xml", asBytes("<magicinfo>" + sections + "</magicinfo>"));
        const auto own = client.release<Files>();
        client.put(std::make_unique<Files>(data.path, data.path));
        client.put(std::make_unique<MagicInfo>());
        client.put(std::make_unique<Files>(sampleWorld, data.path));
    }
};

}

TEST_F(Spells, RunThroughTheStagesThatTheirEntriesHave) {
    // Entry 12 has a flight of 0 frames, which is skipped like a missing one. Entry 14 doesn't
    // exist, so its effect is over at once.
    describe(R"(
        <magicFly><id_2002 frame="3" interval="50"/><id_11 frame="2" interval="50" nofly="1"/><id_12 frame="0"/></magicFly>
        <magicBomb><id_2002 frame="2" interval="50"/><id_11 frame="1" interval="50"/><id_12 frame="10" interval="100"/>
            <id_13 frame="2" interval="50" creategroundframe="1"/></magicBomb>
        <magicGround><id_13 frame="2" interval="100"/><id_21 sframe="1" frame="3" eframe="2" bframe="1" btime="70" interval="100"/>
            <id_22 bframe="1" btime="70"/><id_1 frame="1" interval="3000"/><id_303 eframe="1" interval="30"/></magicGround>
        <magicLock><id_9999 frame="2" interval="100"/></magicLock>)");
    const auto ground = [&](int magic, int seconds) { server.push(MapMagicEventAdd{magic, 7, 30, 30, seconds}); };
    // Expected times follow from frames times interval. Burst 12 takes 10 * 100 ms a loop, so 1500
    // ms of repeating end with the second loop, at 2000. The ground effect of 13 starts 50 ms into
    // the burst, and its two loops of 200 ms end at 450, which is 350 after the burst. Ground
    // effect 21 ends its loops at ages of 400, 700, 1000 and 1300 ms; only 1300 is more than its
    // second, so it lasts 1300 - 100. For 304 the entry of 303 is expected to serve.
    const std::pair<std::function<void()>, std::string> cases[] = {
        {[&] { cast(ownId, bolt, wolf); }, "fly 280 burst 70 "},
        {[&] {
             // The burst takes over the running frame of the flight: begun at 140, it changes
             // frames at 150 and 200, hence 60 and not 100.
             cast(ownId, bolt, 0, start + MapCell{2, 0});
         },
         "fly 140 burst 60 "},
        {[&] { cast(ownId, 11, wolf); }, "fly 100 burst 50 "},
        {[&] { cast(ownId, 12, wolf, {}, 1500); }, "burst 2000 "},
        {[&] { cast(ownId, 12, wolf, {}, 50'000); }, "burst 1000 "},
        {[&] { cast(ownId, 13, wolf); }, "burst 100 last 350 "},
        {[&] { cast(ownId, 14, wolf); }, ""},
        {[&] { cast(ownId, chain, wolf, {}, 300); }, "link 400 "},
        {[&] { cast(ownId, chain, 99); }, ""},
        {[&] { ground(21, 1); }, "appear 100 last 1200 vanish 200 hold 70 "},
        {[&] { ground(22, 5); }, "hold 70 "},
        {[&] { ground(1, 1); }, "last 12000 "},
        {[&] { ground(304, 1); }, "vanish 30 "},
    };
    for (const auto& c : cases) {
        c.first();
        // The difference of the pointers is the index of the case that failed.
        EXPECT_EQ(course(), c.second) << &c - cases;
    }
}

TEST_F(Spells, TheBurstOfAnArchedFlightKeepsItsTilt) {
    describe(R"(<magicFly><id_21000 frame="1" interval="50"/><id_11 frame="1" interval="50" dir="1"/></magicFly>
        <magicBomb><id_21000 frame="9" interval="100"/><id_11 frame="9" interval="100"/></magicBomb>)");
    // The wolf is straight to the right, so the flight's heading is a quarter turn. The expected
    // eighth of a turn shows that the burst keeps the tilt of the arch but not the heading.
    cast(ownId, 21000, wolf);
    cast(ownId, 11, wolf);
    pass(500ms);
    ASSERT_EQ(effects().size(), 2u);
    EXPECT_EQ(effects()[0]->stage(), stMagicInfo::TYPE_BOMB);
    EXPECT_NEAR(effects()[0]->image.rotation(), std::numbers::pi / 4, 0.001);
    EXPECT_EQ(effects()[1]->image.rotation(), 0) << "any other stands upright";
}

TEST_F(Spells, OthersRepeatsAreLeftOutAndACircleOfCellsEnds) {
    const auto started = [&](CreatureId caster, int magic) {
        const std::size_t before = effects().size();
        cast(caster, magic, 0, start + MapCell{3, 3});
        return effects().size() - before;
    };
    EXPECT_EQ(started(mage, iceBurst), 2u) << "itself and one further cell";
    // Another player's repeat is left out up to and including 200 ms, and plays again at 201.
    clock.pass(200ms);
    EXPECT_EQ(started(mage, iceBurst), 0u);
    clock.pass(1ms);
    EXPECT_EQ(started(mage, iceBurst), 2u);
    EXPECT_EQ(started(ownId, iceBurst), 5u);

    // Lets the running effects end before their table is replaced.
    pass(2s);
    // The entry names its own magic for the further cells. Three effects, itself and two cells,
    // show that the cells don't spread again.
    describe(R"(<magicBomb><id_5 frame="1" interval="50" isClonepcells="true" cellsid="5" locals="1*0#2*0"/></magicBomb>)");
    EXPECT_EQ(started(ownId, 5), 3u);
}

TEST_F(Spells, TheMainPlayersSoundsComeBeforeOthers) {
    // With this setting off no spell sound would be played, and `at` would throw.
    UserSettings::getme().change([](auto& settings) { settings.boEfMusic = true; });
    for (const auto& [caster, priority] : {std::pair{mage, Priority::normal}, {ownId, Priority::high}}) {
        cast(caster, bolt, wolf);
        EXPECT_EQ(sounds.priorities.at("sound_magic_2002_fly"), priority);
    }
}

TEST_F(Spells, AFrameInWhichTheyOnlyMoveAllocatesNothing) {
    // The first round may allocate, as pictures and buffers are set up; the second must not.
    for (const bool warm : {false, true}) {
        server.push(MapMagicEventAdd{fireWall, 7, 30, 36, 60});
        cast(ownId, bolt, wolf);
        hit(wolf, ownId, 120);
        pass(2 * frameTime);
        const std::size_t allocations = allocationsOf([&] { pass(8 * frameTime); });
        // Makes sure that the bolt was still flying when the count ended, so no change of stage
        // fell into the measured frames.
        ASSERT_EQ(effects().back()->stage(), stMagicInfo::TYPE_FLY);
        EXPECT_TRUE(!warm || allocations == 0) << allocations;
        pass(2s);
        settle();
    }
}

TEST_F(Spells, AGroundEffectIsReplacedAndEndedByItsId) {
    // The second 7 replaces the first, which leaves 8 and then 7.
    for (const int id : {7, 8, 7}) server.push(MapMagicEventAdd{fireWall, id, 30, 30, 60});
    pass(1s);
    EXPECT_EQ(effects().size(), 2u);
    settle();
    EXPECT_EQ(allocationsOf([&] { creatures().effectsDue(clock.now() + 90ms); }), 0u);
    // The cell stays 0, so the effect must be found by its id alone.
    server.push(MapMagicEventDel{.dwTmpId = 8});
    pass(frameTime);
    ASSERT_EQ(effects().size(), 1u);
    EXPECT_EQ(effects()[0]->groundId, 7);
}

TEST_F(Spells, OneMagicPlaysOnItsTarget) {
    describe(R"(<magicBomb><id_4007 frame="1" interval="50" nofile="1"/></magicBomb>)");
    // Creature 99 is not on the map: as a target it prevents the effect, as a caster it doesn't.
    cast(mage, AvatorSpellDecoder::playedOnTarget, 99);
    EXPECT_TRUE(effects().empty());
    cast(99, AvatorSpellDecoder::playedOnTarget, wolf);
    EXPECT_EQ(effects().size(), 1u);
}

TEST_F(Spells, AJointAttackShakesTheWorldBackIntoPlace) {
    const Point rest = onStage(start);
    float farthest = 0;
    // The second attack comes 200 ms after the first. Shifts that added up would exceed the limit
    // below or leave the world out of place.
    for (int twice = 0; twice < 2; ++twice) {
        cast(ownId, skillIds::SKILL_JOINTBLOW1, wolf);
        for (int step = 0; step < 5; ++step) {
            pass(40ms);
            const Point way = onStage(start) - rest;
            farthest = std::max({farthest, way.x, way.y});
        }
    }
    EXPECT_GT(farthest, 25);
    EXPECT_LT(farthest, 50);
    pass(300ms);
    EXPECT_EQ(onStage(start), rest);

    cast(ownId, skillIds::SKILL_JOINTBLOW1, wolf);
    // With long frames the shake is sampled only a few times, and must still end exactly at rest.
    for (int longFrames = 0; longFrames < 4; ++longFrames) clock.pass(100ms), frame();
    EXPECT_EQ(onStage(start), rest);

    UserSettings::getme().change([](auto& settings) { settings.blockEarthQuake = true; });
    cast(ownId, skillIds::SKILL_JOINTBLOW1, wolf);
    pass(100ms);
    EXPECT_EQ(onStage(start), rest);
}

TEST_F(Spells, AFightLooksAsItDid) {
    see(monster(4, start + MapCell{-3, -1}));
    see(monster(5, start + MapCell{3, -3}));
    see(player(6, start + MapCell{-4, -1}, "剑客"));
    const auto fight = [&] {
        cast(mage, heal, mage);
        cast(ownId, iceBurst, 0, start + MapCell{3, 2});
        cast(ownId, 3001, 5);
        cast(ownId, skillIds::LEVEL_UP, ownId);
        server.push(AvatorMagicDecoder{.dwTempId = 6, .btDirect = 2, .nMagicId = skillIds::SKILL_SWEEP});
        hit(4, ownId, 1280, 1);
        hit(wolf, ownId, 96);
        hit(5, ownId, 0, 2);
        // The bolt is cast 100 ms after the rest, so that the picture shows the effects at
        // different moments.
        pass(100ms);
        cast(ownId, bolt, wolf);
        pass(160ms);
    };
    for (const int x : {-3, -2}) server.push(MapMagicEventAdd{fireWall, x, u16(start.x + x), u16(start.y + 2), 60});
    fight(); // requests the pictures
    settle();
    // Lets the effects of the first round end, or they would be in the picture too. The fire walls
    // stay, as they last 60 s.
    pass(2s);
    fight();
    EXPECT_EQ(TestPicture{}.differenceFrom("fight", {233, 84, 1040, 560}), "");
}

}
