/*
 * Plays clients against a complete sample server to check who sees whom, which steps are taken,
 * and how gates and wanderers move. A `Host` holds the realm and its clock, and a `Guest` connects
 * as one role, sends records and decodes what it has heard. Whatever shapes the crowd must be set
 * before a guest enters, because the world is populated when the first one does. Time passes
 * through `listen`, or through direct calls of `tick`.
 */
#include "server/TestGuest.h"

#include <gmock/gmock.h>

#include <set>

using namespace enumCreature;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int up = 0, right = 2, down = 4;

TEST(SampleWorld, ShowsThePlayerAndTheNpcsOnceTheStageIsReady) {
    Host host;
    host.realm.answers.add("Npc(1)\nsay`镇长");
    Guest guest{host, "苏映雪"};
    EXPECT_THAT(guest.heard<PlayerIntoViewDecoder>(), IsEmpty());

    guest.say(AvaterStageReadyEncoder{});
    const auto own = guest.heard<PlayerIntoViewDecoder>().at(0);
    EXPECT_EQ(own.dwTmpId, guest.id);
    EXPECT_EQ(own.feature.common.Feature.sex, SEX_FEMALE);
    const auto elder = guest.heard<AvaterInSightCreationDecoder>().at(0);
    EXPECT_EQ(elder.szShowName, "镇长");
    EXPECT_EQ(placeOf(elder), (MapPlace{1001, {35, 29}}));

    guest.say(VisitNPCEncoder{.dwtmpid = elder.dwTmpId});
    EXPECT_THAT(guest.heard<stQuestScriptDataDecoder>().at(0).str, testing::HasSubstr("镇长"));
}

TEST(SampleWorld, TakesStepsOntoFreeCellsAndCorrectsOthers) {
    // A step is taken only if the cell is free and is the neighbour in the given direction. The
    // last case names the cell that `up` leads to, so the direction 8 alone must get it refused.
    const struct {
        const char* name;
        MapCell from;
        int dir;
        MapCell to;
        bool taken;
    } cases[]{
        {"free", {30, 30}, right, {31, 30}, true},         {"into a wall", {30, 23}, up, {30, 22}, false},
        {"onto an NPC", {34, 29}, right, {35, 29}, false}, {"too far", {30, 30}, right, {32, 30}, false},
        {"sideways", {30, 30}, down, {31, 30}, false},     {"in no direction", {30, 30}, 8, {30, 29}, false},
    };
    Host host;
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        SampleRole& role = host.realm.add(c.name, {}, 1);
        role.place.cell = c.from;
        Guest guest = Guest::ready(host, c.name);
        guest.step(c.dir, c.to);
        const auto answer = guest.heard<AvaterMoveDecoder>().at(0);
        EXPECT_EQ(answer.moveerrorcode, !c.taken);
        // A refused step is answered too, with the cell where the role still stands.
        EXPECT_EQ(placeOf(answer).cell, c.taken ? c.to : c.from);
        EXPECT_EQ(role.place, placeOf(answer));
    }
}

TEST(SampleWorld, RefusesAStepInTheseBytes) {
    Host host;
    host.realm.roles.front().place.cell = {100, 50};
    Guest guest = Guest::ready(host, "云无涯");
    guest.step(right, {101, 50});
    // Only the first 32 bytes are compared; later ones are cut off.
    guest.bytes.resize(32);
    EXPECT_EQ(guest.bytes, (Bytes{0x15, 0, 0, 0, 0, 0, 2, 0x1F, 0xE9, 3, 0, 0, 0x64, 0, 0x32, 0,
                                  0,    0, 1, 0, 0, 0, 4, 0,    1,    0, 0, 0, 0,    0, 0,    0}));
}

TEST(SampleWorld, PlayersSeeEachOtherComeStepAndGo) {
    Host host;
    // Without a crowd, `at(0)` below can only be the walker.
    host.realm.world.crowd = 0;
    host.realm.find("苏映雪")->place.cell = {30, 41}; // one row too far away to be seen
    Guest watcher = Guest::ready(host, "云无涯");
    std::optional walker = Guest::ready(host, "苏映雪");
    // The matcher keeps its own copy of the id, so it still works after the walker is reset.
    const auto hisId = testing::Field(&AvaterInSightDecreationDecoder::dwTmpId, walker->id);
    const auto watch = [&](int dir, MapCell to) { walker->step(dir, to), watcher.listen(0ms); };

    watch(up, {30, 40});
    EXPECT_EQ(watcher.heard<PlayerIntoViewDecoder>().at(0).szShowName, "苏映雪");
    watch(right, {31, 40});
    EXPECT_EQ(placeOf(watcher.heard<AvaterMoveDecoder>().at(0)).cell, (MapCell{31, 40}));
    watch(down, {31, 41});
    EXPECT_THAT(watcher.heard<AvaterInSightDecreationDecoder>(), ElementsAre(hisId));

    // The walker must be in sight again before it disconnects, since the watcher is told only
    // about somebody it sees.
    watch(up, {31, 40});
    walker.reset();
    watcher.listen(0ms);
    EXPECT_THAT(watcher.heard<AvaterInSightDecreationDecoder>(), ElementsAre(hisId));
}

TEST(SampleWorld, AGateLeadsOnWhenTheStepOntoItIsOver) {
    Host host;
    host.realm.world.crowd = 0;
    host.realm.roles.front().place.cell = {47, 15};
    Guest guest = Guest::ready(host, "云无涯");
    guest.step(up, {47, 14});
    guest.step(down, {47, 15}); // ignored: the step onto the gate has begun
    EXPECT_THAT(guest.heard<InitGameStageDecoder>(), IsEmpty());

    // `tick` looks for a gate only once `stepEnds` has passed, so the step has to run out first.
    guest.listen(420ms);
    const auto field = guest.heard<InitGameStageDecoder>().at(0);
    EXPECT_EQ(field.szMapName, "落霞原");
    EXPECT_EQ(placeOf(field), (MapPlace{1002, {9, 50}}));
    // A new connection of the same role starts behind the gate, so the passage is kept with the
    // role.
    EXPECT_EQ(placeOf(Guest{host, "云无涯"}.heard<InitGameStageDecoder>().at(0)), placeOf(field));
}

TEST(SampleWorld, ACrowdIsAllInSightAndHasNoTwoOfAName) {
    Host host;
    host.realm.world.crowd = 300;
    std::set<std::string> names;
    for (const auto& seen : Guest::ready(host, "云无涯").heard<PlayerIntoViewDecoder>()) names.insert(seen.szShowName);
    // The 300 of the crowd and the player. The set merges equal names, so a duplicate lowers the
    // count just as a missing person does.
    EXPECT_EQ(names.size(), 301u);
}

TEST(SampleWorld, EverybodyButTheNpcsWalksAndTravellersReachEveryMap) {
    Host host;
    Guest guest{host, "云无涯"};
    SampleWorld& world = host.realm.world;
    std::set<CreatureId> walked;
    std::map<CreatureId, std::set<int>> travelled;
    Scope scope;
    // `step` emits this after it has changed the place. Passing a gate emits nothing, so a new map
    // counts from the first step on it.
    scope.listen(world.stepped, [&](const Inhabitant& who) { walked.insert(who.id), travelled[who.id].insert(who.place.map); });
    // While the host's clock stands still, this makes 3 min / 50 ms = 3600 ticks.
    for (auto now = host.clock.now(); now < host.clock.now() + 3min; now += 50ms) world.tick(now);

    for (const Inhabitant& each : world.inhabitants()) EXPECT_EQ(walked.contains(each.id), !each.npcId() && each.id != guest.id);
    // A set is sorted, so the order in which the maps were visited doesn't matter. One such
    // traveller is enough.
    EXPECT_THAT(travelled, testing::Contains(testing::Pair(testing::_, ElementsAre(1001, 1002, 1003))));
}

}
