#include "game/travel/Travel.h"

#include "buildSettings.h"
#include "engine/runtime/compression.h"
#include "game/combat/autoplay/TestFight.h"
#include "game/combat/state/records.h"
#include "game/items/ItemUse.h"
#include "game/items/ground/records.h"
#include "game/login/records.h"
#include "game/script/LuaScript.h"
#include "game/script/orders.h"

#include <gmock/gmock.h>

namespace travel {

namespace {

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not;

// The sample's NPCs 1 and 2 stand in the town, and gates lead from there over the field to the cave.
struct Journey : testing::Test, combat::TestFight {
    using Place = MapRoute::Destination;
    static constexpr int town = TestMap::town, field = TestMap::field, cave = TestMap::cave, island = 4711;
    static constexpr MapCell mayor{35, 29}, grocer{25, 33};

    static Travel& travel() { return Travel::getme(); }
    static std::optional<Place> goal() { return MapRoute::getme().pathDestination(); }
    void jumpTo(MapCell cell, int type = 0) {
        server.push(
            AvatarMapMoveDecoder{.dwTmpId = me().id(), .spacemovetype = i8(type), .ncurx = u16(cell.x), .ncury = u16(cell.y)});
    }
    void startOn(int map) {
        controller().takeOver(PlayerController::TakeOver::joystick);
        pass(1s);
        enter(map);
    }
    std::string asked() {
        const std::vector<std::string> all = requests();
        EXPECT_LE(all.size(), 1u);
        server.forget();
        return all.empty() ? "" : all.front();
    }
};

}

TEST_F(Journey, ACommandWalksWhereverGatesLeadAndTeleportsElsewhere) {
    become(enumCreature::JOB_WIZZARD, {});
    const struct {
        int from;
        std::string command;
        std::optional<Place> walk;
        std::string request{};
    } cases[] = {
        {town, "findpoint`1001`40`36", Place{town, {40, 36}}},
        {town, "findpoint()`1002,1003,1001`40`36", Place{town, {40, 36}}},
        {town, "findpoint`1002,1003,1002`12`27", Place{cave, {12, 27}}},
        {town, "findpoint`1002,1003`12`27", Place{field, {12, 27}}},
        {town, "findpoint`1002,4711,1003`12`27", Place{field, {12, 27}}},
        {town, "findpoint`4711,4712,1003`12`27", {}, R"(xfxmove(CHECK,4711~12~27~"findpoint`4711,4712,1003`12`27",1,1))"},
        {town, "findpoint`1001`9999`-99999999999", {}},
        {town, "findpoint`4711`12", {}},
        {town, "findapath`1002`46`27", Place{field, {46, 27}}},
        {town, "findnpc`999,2,1", Place{town, grocer}},
        {town, "findnpc()`1`havehook:1002", Place{town, mayor}},
        {field, "findnpc`1,2,1", Place{town, grocer}},
        {field, "findnpc`1,999,1", {}},
        {island, "findnpc`1,2,1", {}, R"(xfxmove(CHECK,1001~35~29~"findnpc`1,2,1",1,1))"},
        // A place that another player has shared.
        {town, "sendluapack`ChatMoveTo`1001`40`36`青石镇", Place{town, {40, 36}}},
        {town, "sendluapack`ChatMoveTo`4711\");Give(`1,2`3\"`x", {}, R"(xfxmove(CHECK,4711~1~3~"findpoint`4711`1`3",1,1))"},
        {town, "sendluapack`ChatMoveTo`x`1`2", {}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.command);
        startOn(c.from);
        script(c.command);
        EXPECT_EQ(goal(), c.walk);
        EXPECT_EQ(asked(), c.request);
        EXPECT_FALSE(autoPlay().m_boAutoAttack());
    }
}

TEST_F(Journey, ABlockedWayIsNoReasonToPayForATeleport) {
    wallIn(start);
    script("findpoint`1002`46`27");
    EXPECT_EQ(asked(), "");
}

TEST_F(Journey, WhatLiesOnTheGroundIsFetchedBeforeTheWayToAnNpcAndBeforeAFlightToHim) {
    const auto drop = [this](MapCell cell) {
        server.push(MapItemEventAdd{u16(cell.x), u16(cell.y), {1}, sword, 1, 0, 0, {}, 0});
    };
    server.push(Settings{.boPickItemLv = true, .nPickItemLvl = 1});
    for (const int map : {field, island}) {
        startOn(map);
        drop(off(3, 0));
        script("findnpc`1,2,1");
        pass(200ms);
        EXPECT_EQ(goal(), (Place{map, off(3, 0)}));
        EXPECT_EQ(asked(), "");

        server.push(MapItemEventDel{{1}, u16(off(3, 0).x), u16(off(3, 0).y)});
        pass(2s);
        if (map == field) EXPECT_EQ(goal(), (Place{town, mayor}));
        else EXPECT_EQ(asked(), R"(xfxmove(CHECK,1001~35~29~"findnpc`1,2,1",1,1))");
    }

    server.push(Settings{});
    startOn(town);
    drop(off(3, 0));
    autoPlay().fetchAll(true);
    script("findnpc`1");
    pass(200ms);
    EXPECT_EQ(goal(), (Place{town, off(3, 0)})) << "he was told to fetch all";
}

TEST_F(Journey, AWayThatIsOrderedWhileTheMapLoadsBeginsOnIt) {
    const struct {
        int map;
        std::string command;
        std::optional<Place> walk;
        std::string request{};
    } cases[] = {{town, "findpoint`1001`40`36", Place{town, {40, 36}}},
                 {town, "findpoint`1001`9999`36", {}},
                 {field, "findnpc`1", Place{town, mayor}},
                 {island, "findpoint`1001`40`36", {}, R"(xfxmove(CHECK,1001~40~36~"findpoint`1001`40`36",1,1))"},
                 {island, "findnpc`1", {}, R"(xfxmove(CHECK,1001~35~29~"findnpc`1",1,1))"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(formatText("%s on %d", c.command, c.map));
        auto record = TestMap::record(town, start, me().id());
        record.location.mapid = c.map;
        server.push(record);
        script(c.command);
        TestMap::finishLoading(*this);
        server.push(AvaterStageReadyEncoder{});
        pass(1s);
        EXPECT_EQ(goal(), c.walk);
        std::string flights;
        for (const std::string& request : requests())
            if (request.starts_with("xfxmove")) flights += request;
        EXPECT_EQ(flights, c.request);
        server.forget();
    }
}

TEST_F(Journey, ExcuteScriptTeleportsUnlessThePlaceIsNear) {
    const std::pair<std::string, std::string> cases[] = {
        {"findpoint`1001,1002,1003`40`36", R"(1001~40~36~"findpoint`1001,1002,1003`40`36",1,1)"},
        {"findnpc`1,2,2", R"(1001~35~29~"findnpc`1,2,2",1,0)"},
        {"opendialog`a'b'c", R"(~~~"opendialog`ab'c",1,1)"},
        {"findnpc`999", ""},
        {"findapath`1001`40", ""},
        {"findpoint`1001`1`2`xfxmove", ""},
    };
    see(TestCreatures::npc(7, mayor));
    jumpTo(mayor + MapCell{-1, 6});
    for (const auto& [command, arguments] : cases) {
        travel().excuteScript(command);
        EXPECT_EQ(asked(), arguments.empty() ? "" : "xfxmove(CHECK," + arguments + ")") << command;
    }
    travel().excuteScript("findpoint`1002`1`2", Travel::Fare::free);
    travel().excuteScript("findpoint`1002`1`2", Travel::Fare::free);
    EXPECT_THAT(asked(), testing::EndsWith(",0,1)"));

    server.push(AvaterInSightDecreationDecoder{.dwTmpId = 7});
    jumpTo(mayor + MapCell{0, 5});
    travel().excuteScript("findpoint`1001`40`36");
    EXPECT_EQ(goal(), (Place{town, {40, 36}}));
    gamemap::getme().boisready = false;
    travel().excuteScript("findpoint`1001`40`36");
    server.push(AvaterStageReadyEncoder{});
    pass(2s);
    EXPECT_EQ(asked(), "") << "he walks there once the map is ready";
    jumpTo(mayor + MapCell{0, 5});
    wallIn({40, 36});
    travel().excuteScript("findpoint`1001`40`36");
    EXPECT_THAT(asked(), testing::StartsWith("xfxmove")) << "no way leads there";
    travel().excuteScript("findnpc`1");
    pass(2s);
    see(TestCreatures::npc(7, mayor));
    passUntil([&] { return !server.sent<VisitNPCEncoder>().empty(); });
    EXPECT_EQ(asked(), "");
}

TEST_F(Journey, LinksSwitchTheFight) {
    wolf(7, off(9, 0));
    script("findpoint`1001`40`36`野狼,野猪");
    EXPECT_THAT(autoPlay().m_sFindMonster(), ElementsAre("野狼", "野猪"));
    EXPECT_TRUE(autoPlay().m_boAutoAttack());
    script("findpoint`1001");
    EXPECT_THAT(autoPlay().m_sFindMonster(), IsEmpty());

    for (const auto& [map, command] : {std::pair{field, "findnpc`1`havehook:1002"}, {1081, "findnpc`88`havehook:1"}}) {
        startOn(map);
        wolf(7, off(9, 0));
        for (int times = 0; times < 2; ++times) { // each change of a quest runs its link again
            script(command);
            EXPECT_TRUE(autoPlay().m_boAutoHoot()) << command;
            EXPECT_FALSE(controller().seeksNpc());
        }
    }
}

TEST_F(Journey, AQuestsNextWayEndsTheFight) {
    for (const char* way : {"findnpc`1", "findpoint`1002`40`36"}) {
        startOn(town);
        autoPlay().setGiver(combat::AutoPlay::Giver::loopQuest);
        script("findpoint`1001`40`36`野狼");
        script(way);
        EXPECT_FALSE(autoPlay().m_boAutoAttack()) << way;
        EXPECT_THAT(autoPlay().m_sFindMonster(), IsEmpty()) << way;
    }

    startOn(town);
    autoPlay().SetAutoAttack(true);
    script("findnpc`1");
    EXPECT_FALSE(autoPlay().m_boAutoAttack()) << "an NPC ends the hunt too";
}

TEST_F(Journey, OnlyThePlayersOwnOrderEndsAFight) {
    const auto givenByHand = [](const char* command) { return [command] { LuaScript::getme().script(command); }; };
    const struct {
        const char* name;
        std::function<void()> order;
        bool huntEnds, fightEnds;
    } cases[] = {{"a link", givenByHand("findpoint`1001`40`36"), true, true},
                 {"a place in the chat", givenByHand("sendluapack`ChatMoveTo`1001`40`36"), true, true},
                 {"a place on the map",
                  [] {
                      controller().goTo({town, {40, 36}});
                  },
                  true, true},
                 {"a place on the map that is being entered",
                  [this] {
                      gamemap::getme().boisready = false;
                      controller().goTo({town, {40, 36}});
                      server.push(AvaterStageReadyEncoder{});
                  },
                  true, true},
                 {"a flight on this map",
                  [this] {
                      travel().excuteScript("findpoint`1001`40`36");
                      pass(1s); // the teleport waits until the blow has ended
                      script("xfxreturn`findpoint`1001`40`36");
                  },
                  true, true},
                 {"other prey", givenByHand("findpoint`1001`40`36`野猪"), true, false},
                 {"a quest or the server", [this] { script("findpoint`1001`40`36"); }, false, false},
                 {"the way to monsters", [this] { script("findapath`1001`40`36"); }, false, false}};
    for (const auto& c : cases) {
        startOn(town);
        wolf(7, off(1, 0));
        autoPlay().SetAutoAttack(true);
        passUntilItStrikes(7);
        c.order();
        EXPECT_EQ(autoPlay().m_boAutoHoot(), !c.huntEnds) << c.name;
        EXPECT_EQ(autoPlay().m_boAutoAttack(), !c.fightEnds) << c.name;
        pass(5s);
        EXPECT_EQ(me().cell().stepsTo({40, 36}) <= 1, c.huntEnds) << c.name;
    }
}

TEST_F(Journey, AWayIsHisOrderIfItAnswersHisTapUnlessThatAsksForMonsters) {
    using Giver = combat::AutoPlay::Giver;
    const struct {
        const char* name;
        std::function<void()> before;
        Giver giver;
    } cases[] = {{"no tap", [] {}, Giver::mainQuest},
                 {"a tap", [] { order("DailyTaskGet", 1); }, Giver::player},
                 {"a tap long ago", [this] { order("DailyTaskGet", 1), pass(5s); }, Giver::mainQuest},
                 {"the attack button", [] { autoPlay().requestServerForMonster(); }, Giver::mainQuest}};
    for (const char* way : {"findnpc`1", "findpoint`1002`40`36`野狼", "findpoint`4711`40`36"})
        for (const auto& c : cases) {
            startOn(town);
            pass(5s);
            autoPlay().setGiver(Giver::mainQuest);
            c.before();
            script(way);
            EXPECT_EQ(autoPlay().giver(), c.giver) << way << " after " << c.name;
        }
}

TEST_F(Journey, AHuntGoesToThePreyThatTheServerNamesOnAnotherMap) {
    wolf(7, off(1, 0));
    autoPlay().SetAutoAttack(true);
    passUntilItStrikes(7);
    script("findpoint`1002`40`36`石魔");
    pass(3s);
    EXPECT_EQ(goal(), (Place{field, {40, 36}}));
    EXPECT_GT(me().cell().stepsTo(start), 1) << "it leaves those that live here";
    EXPECT_TRUE(autoPlay().m_boAutoHoot());
}

TEST_F(Journey, AHuntEndsWithAJumpOnlyWhereHeHasFlownOrWasSentHome) {
    const auto fly = [] {
        const Window::Hearing finger{Window::getme()};
        travel().excuteScript("findpoint`1001`40`36");
    };
    const struct {
        const char* name;
        std::function<void()> before;
        bool goesOn;
    } cases[] = {{"a correction", [] {}, true},
                 {"a random place", [] { items::ItemUse::getme().cooling(items::RANDOM_TRANS_ITEM); }, true},
                 {"home by a scroll", [] { items::ItemUse::getme().cooling(413); }, false},
                 {"home by his death",
                  [this] {
                      for (const int state : {1, 0})
                          server.push(CretLifestateChangeDecoder{.dwTempID = me().id(), .curLifeState = i8(state)});
                  },
                  false},
                 {"his own flight", fly, false},
                 {"after a flight that was refused",
                  [&] {
                      fly();
                      dealWithAll();
                  },
                  true}};
    for (const auto& c : cases) {
        startOn(town);
        dealWithAll();
        autoPlay().SetAutoAttack(true);
        c.before();
        jumpTo(off(5, 0));
        EXPECT_EQ(autoPlay().m_boAutoHoot(), c.goesOn) << c.name;
        script("xfxreturn");
    }
}

TEST_F(Journey, TheWayToMonstersYieldsToAnNpcAndDelaysTheNextRequest) {
    script("findnpc`1");
    autoPlay().setGiver(combat::AutoPlay::Giver::player);
    script("findapath`1002`46`27");
    EXPECT_EQ(goal(), (Place{town, mayor}));
    EXPECT_EQ(autoPlay().giver(), combat::AutoPlay::Giver::player);
    EXPECT_FALSE(autoPlay().requestServerForMonster());

    startOn(town);
    pass(2s);
    EXPECT_TRUE(autoPlay().requestServerForMonster());
    script("findapath`1001`33`36");
    EXPECT_EQ(travel().cur_AutoRoadStr.get(), "findpoint`1001`33`36");
    EXPECT_EQ(autoPlay().status(), combat::AutoPlay::Status::walking);

    pass(3s);
    EXPECT_TRUE(autoPlay().requestServerForMonster());
    script("findpoint`1002`40`36");
    script("findapath`1001`33`36");
    EXPECT_EQ(goal(), (Place{field, {40, 36}})) << "a quest has led him on meanwhile";
}

TEST_F(Journey, TheRoadIsThatOfTheWalkUnderWayThroughGatesTooAndEndsWithIt) {
    const std::string& road = travel().cur_AutoRoadStr.get();
    for (const std::string command : {"findnpc()`1", "findpoint`1001`40`36"}) {
        startOn(field);
        script(command);
        enter(town);
        EXPECT_EQ(road, command);
        travel().flyAlongRoad();
        pass(1s); // the current step ends first
        EXPECT_THAT(asked(), testing::StartsWith("xfxmove(CHECK,1001~"));
    }
    script("findnpc`2");
    controller().goTo({town, off(9, 0)});
    EXPECT_EQ(road, "") << "no command can bring the player there";
}

TEST_F(Journey, ARefusedStepEndsAWalkByHandButNotOneToWhereALinkLeads) {
    const std::pair<std::function<void()>, bool> walks[] = {{[this] { script("findpoint`1001`40`36"); }, true},
                                                            {[this] { script("findpoint`1001`30`40"); }, true}, // already near
                                                            {[this] { script("findnpc`1"); }, true},
                                                            {[] {
                                                                 controller().goTo({town, {40, 36}});
                                                             },
                                                             false}};
    for (const auto& [begin, goesOn] : walks) {
        startOn(town);
        begin();
        pass(500ms);
        const std::string road = travel().cur_AutoRoadStr.get();
        auto refusal = TestCreatures::move(me().id(), start + MapCell{0, 2}, 2);
        refusal.moveerrorcode = 1;
        server.push(refusal);
        EXPECT_EQ(me().cell(), off(0, 2));
        pass(3s);
        EXPECT_EQ(me().cell() != off(0, 2), goesOn) << road;
        EXPECT_EQ(travel().cur_AutoRoadStr.get(), road);
    }
}

TEST_F(Journey, ATeleportWaitsForTheStepAndForTheBlowWithItsPause) {
    controller().goTo({town, off(9, 0)});
    EXPECT_TRUE(teleport({"1002~10~50~"}));
    EXPECT_THAT(requests(), IsEmpty());
    pass(2s);
    EXPECT_EQ(me().cell(), off(1, 0));
    EXPECT_NE(asked(), "");

    PlayerActions::getme().SetMotionState(enumCreature::STATE_FIGHT);
    teleport({"1003~10~27~"});
    passUntil([] { return !me().m_boLock(); });
    EXPECT_FALSE(me().CheckHitDelayTime());
    EXPECT_THAT(requests(), IsEmpty());
    pass(1s);
    EXPECT_NE(asked(), "");
}

TEST_F(Journey, ItsCheckNumberIsThatOfTheIdAndLevelThatTheServerLastMadeTheKeyFrom) {
    constexpr CreatureId newId = 77;
    const CreatureId id = me().id();
    const auto entersAs = [this](CreatureId other) {
        server.push(TestMap::record(field, start, other));
        TestMap::finishLoading(*this);
        server.push(AvaterStageReadyEncoder{});
    };
    const struct {
        std::function<void()> told;
        u32 id, level;
    } steps[] = {{[this] { server.push(AvatarBaseAbilityDecoder{.dwLevel = 30}); }, id, 30},
                 {[this] { server.push(ExperienceUpDecoder{.i64Exp = 5, .dwAdd = 5}); }, id, 30},
                 {[&] { entersAs(newId), become(enumCreature::JOB_WARRIOR, {}); }, id, 30},
                 {[this] { server.push(GradeUpDecoder{.dwTempId = 8, .dwLevel = 50}); }, id, 30},
                 {[this] { server.push(GradeUpDecoder{.dwTempId = newId, .dwLevel = 31}); }, newId, 31}};
    const std::string_view place = "1002~10~50~";
    for (const auto& [told, ofId, ofLevel] : steps) {
        told();
        script("xfxreturn");
        answer();
        server.forget();
        teleport({std::string{place}});
        const u32 check =
            buildSettings::teleportCheckNumber(buildSettings::teleportKey(ofId, ofLevel), place, crc32(asBytes(place)));
        ASSERT_EQ(requests().size(), 1u);
        EXPECT_EQ(std::string{server.sent<stQuestClientDataEncoder>()[0].str}, formatText("xfxmove(%s,%s,1,1)", check, place));
    }
}

TEST_F(Journey, OfTheFlightsThatAStepKeepsWaitingOnlyTheNewestGoesOut) {
    const std::function<void()> steps[] = {[] { controller().joystick(2); }, [] { controller().goTo({town, off(9, 0)}); }};
    for (const auto& step : steps) {
        startOn(town);
        step();
        for (const char* place : {"1002~10~50~", "1003~10~27~", "1003~10~27~"}) teleport({place}), pass(50ms);
        EXPECT_THAT(requests(), IsEmpty());
        pass(1s);
        EXPECT_EQ(asked(), "xfxmove(CHECK,1003~10~27~,1,1)");
        controller().joystickReleased();
        script("xfxreturn");
    }
}

TEST_F(Journey, AFlightThatWaitsEndsWithTheStepsThatTheHandBeginsAndWithDeath) {
    const std::function<void()> ends[] = {[this] { tap("control", 19); },
                                          [this] {
                                              kill(me().id());
                                              pass(100ms);
                                              server.push(CretLifestateChangeDecoder{.dwTempID = me().id()});
                                          }};
    for (const auto& end : ends) {
        startOn(town);
        controller().goTo({town, off(9, 0)});
        teleport({"1002~10~50~"});
        end();
        pass(3s);
        EXPECT_EQ(asked(), "") << &end - ends;
    }
}

TEST_F(Journey, AFlightThatHeOrdersBeforeHeStandsOnTheMapGoesOutThenUnlessHeIsToldElseOrTakenElsewhere) {
    const struct {
        const char* name;
        std::function<void()> meanwhile;
        bool goesOut;
    } cases[] = {{"nothing", [] {}, true},
                 {"a quest's way", [this] { script("findpoint`1001`40`36"); }, true},
                 {"joystick", [this] { tap("control", 19); }, false},
                 {"hunt", [this] { tap("control", 33); }, false},
                 {"walk",
                  [] {
                      controller().goTo({town, off(9, 0)});
                  },
                  false},
                 {"another map", [this] { enter(field); }, false}};
    for (const auto& [name, meanwhile, goesOut] : cases) {
        startOn(town);
        gamemap::getme().boisready = false;
        for (const char* place : {"1002~10~50~", "1003~10~27~"}) EXPECT_TRUE(teleport({place}));
        pass(500ms);
        meanwhile();
        EXPECT_THAT(requests(), Not(Contains(HasSubstr("xfxmove")))) << name;
        server.push(AvaterStageReadyEncoder{});
        pass(1s);
        EXPECT_EQ(std::ranges::count(requests(), "xfxmove(CHECK,1003~10~27~,1,1)"), goesOut) << name;
        EXPECT_THAT(requests(), Not(Contains(HasSubstr("1002~10~50~")))) << name;
        script("xfxreturn");
    }

    gamemap::getme().boisready = false;
    const Window::Hearing nobody{window, false};
    EXPECT_FALSE(teleport({"1003~10~27~"})) << "a quest leads on from there by itself";
}

// If both teleports went out, the player would pay twice.
TEST_F(Journey, OfAFlightAndAWayWithoutGatesOnlyTheOneThatHeHasOrderedLastGoesOut) {
    const std::string flight = "xfxmove(CHECK,1003~10~27~,1,1)";
    const auto fly = [] { teleport({"1003~10~27~"}); };
    for (const std::string way : {"findnpc`1", "findpoint`1001`35`29"}) {
        const std::string alongTheWay = formatText("xfxmove(CHECK,1001~35~29~\"%s\",1,1)", way);
        const auto tapped = [&] { LuaScript::getme().script(way); };
        const auto ofAQuest = [&] { script(way); };
        const struct {
            const char* name;
            std::function<void()> first, last;
            std::string goesOut;
        } cases[] = {{"his way, then the flight", tapped, fly, flight},
                     {"the flight, then his way", fly, tapped, alongTheWay},
                     {"a quest's way, then the flight", ofAQuest, fly, flight},
                     {"the flight, then a quest's way", fly, ofAQuest, flight}};
        for (const auto& c : cases) {
            SCOPED_TRACE(way + ": " + c.name);
            startOn(island);
            gamemap::getme().boisready = false;
            c.first();
            c.last();
            server.push(AvaterStageReadyEncoder{});
            pass(1s);
            EXPECT_EQ(asked(), c.goesOut);
            script("xfxreturn");
        }
        SCOPED_TRACE(way + ", amid a step and on a slow connection");
        startOn(island);
        controller().goTo({island, off(9, 0)});
        fly();
        ofAQuest();
        pass(1s);
        ofAQuest();
        pass(100ms);
        EXPECT_EQ(asked(), flight);
        script("xfxreturn");
    }
}

TEST_F(Journey, AQuestOrdersNoFlightBesideTheOneThatEndsATappedWay) {
    const auto ofAQuest = [this] { script("findpoint`4712`12`27"); };
    const auto waitForTheMap = [this] {
        gamemap::getme().boisready = false;
        LuaScript::getme().script("findnpc`1");
        server.push(AvaterStageReadyEncoder{});
        pass(100ms);
    };
    const auto fetchLootFirst = [&] {
        server.push(Settings{.boPickItemLv = true, .nPickItemLvl = 1});
        server.push(MapItemEventAdd{u16(off(3, 0).x), u16(off(3, 0).y), {1}, sword, 1, 0, 0, {}, 0});
        LuaScript::getme().script("findnpc`1");
        pass(200ms);
        ofAQuest();
        server.push(MapItemEventDel{{1}, u16(off(3, 0).x), u16(off(3, 0).y)});
        pass(2s);
    };
    for (const std::function<void()>& followLink : {std::function<void()>{waitForTheMap}, {fetchLootFirst}}) {
        startOn(island);
        followLink();
        ofAQuest();
        pass(1s);
        EXPECT_EQ(asked(), R"(xfxmove(CHECK,1001~35~29~"findnpc`1",1,1))");
        script("xfxreturn");
    }
}

TEST_F(Journey, TheWalkGoesOnWhereTheLineBreaksBeforeTheFlight) {
    controller().goTo({town, off(9, 0)});
    teleport({"1002~10~50~"});
    TestMap::relogin();
    pass(1s);
    server.open();
    server.push(TestMap::record(town, me().cell(), me().id()));
    Session::getme().isReconnect = false;
    server.push(AvaterStageReadyEncoder{});
    passUntil([] { return me().cell() == off(9, 0); });
    EXPECT_THAT(requests(), Not(Contains(HasSubstr("xfxmove"))));
}

TEST_F(Journey, ADestinationIsAskedForAgainOnlyWhenTheServerHasDealtWithIt) {
    const auto echo = [this] { server.push(stCretPing{}); };
    const std::pair<const char*, std::function<void()>> answers[] = {
        {"granted", [this] { script("xfxreturn"); }},
        {"refused", [&] { echo(), pass(1s), echo(); }}, // the first echo answers an older ping
        {"lost", [&] {
             TestMap::relogin();
             server.open();
             Session::getme().isReconnect = false;
             enter(town);
             Questions::getme().goOut();
             dealWithAll();
         }}};
    for (const auto& [name, answer] : answers) {
        SCOPED_TRACE(name);
        teleport({"1002~10~50~"});
        EXPECT_NE(asked(), "");
        pass(2s);
        teleport({"1002~10~50~"});
        EXPECT_EQ(asked(), "");
        answer();
        pass(1s);
        server.forget();
    }
    teleport({"1002~10~50~"});
    EXPECT_NE(asked(), "");
}

TEST_F(Journey, AFollowUpRunsOnceAndOnlyAfterItsOwnTeleport) {
    teleport({"1002~10~50~", "sendluapack`FollowUp"});
    server.forget();
    script("xfxreturn`sendluapack`First");
    pass(1s);
    script("xfxreturn`sendluapack`Second");
    EXPECT_THAT(requests(), ElementsAre("First()", "FollowUp()", "Second()"));

    teleport({"1002~1~1~", "sendluapack`Refused"});
    travel().excuteScript("findpoint`1003`1`1");
    server.forget();
    script("xfxreturn");
    EXPECT_THAT(requests(), IsEmpty());
}

TEST_F(Journey, AnArrivalInsideAnotherIsRefused) {
    expectError("an arrival inside another");
    script("xfxreturn`xfxreturn`sendluapack`Innermost");
    EXPECT_THAT(requests(), IsEmpty());
}

TEST_F(Journey, ThePlayerStepsOffTheNpcThatItFlewTo) {
    block(mayor + MapCell{1, 1});
    for (const int type : {0, 3}) {
        travel().excuteScript("findnpc`1");
        script("xfxreturn");
        jumpTo(mayor, type);
        pass(2s);
        EXPECT_EQ(me().cell(), (mayor + MapCell{0, 1})) << type;
        jumpTo(start);
        pass(1s);
    }
}

TEST_F(Journey, TheRoadsLinksAreFlownInTheirOrder) {
    const std::string road = R"(去<a href='EVENT:sendluapack`A'>甲</a><a href="event:findnpc`NA">乙</a><a href='event:Buy`1'>)"
                             "<a href=event:event:sendluapack`B>丙</a><a href='event:sendluapack`C";
    EXPECT_THAT(linkCommands(road), ElementsAre("sendluapack`A", "findnpc`NA", "Buy`1", "sendluapack`B"));
    travel().cur_AutoRoadStr = road;
    travel().flyAlongRoad();
    travel().cur_AutoRoadStr = "sendluapack`Whole"s;
    travel().flyAlongRoad();
    EXPECT_THAT(requests(), ElementsAre("A()", "B()", "Whole()"));
}

}
