/*
 * Exercises the creature manager the way a session does: messages are pushed as if from the
 * server, time passes in frames, and then the creatures, the main player and the messages sent
 * back are compared. A pushed creature record merely waits until a frame or a lookup uses it, and
 * many tests lean on that difference between `server.push` and `see`. `watch` writes arrivals and
 * departures to `told`, but only those after it was called.
 */
#include "game/creatures/TestCreatures.h"
#include "game/creatures/WorldFacts.h"
#include "game/login/Session.h"

#include <gmock/gmock.h>

using namespace enumCreature;
using testing::ElementsAre;

namespace {

struct Sight : testing::Test, TestCreatures {
    static MapCell off(int x, int y) { return start + MapCell{x, y}; }
    void leave(CreatureId id) { server.push(AvaterInSightDecreationDecoder{.dwTmpId = id}); }
    void kill(CreatureId id) { server.push(CretLifestateChangeDecoder{.dwTempID = id, .curLifeState = 1}); }

    void watch() {
        scope.listen(creatures().added, [this](BaseCreature& c) { told.push_back('+' + c.name()); });
        scope.listen(creatures().removing, [this](BaseCreature& c) { told.push_back('-' + c.name()); });
    }
    std::vector<std::string> told;
    // Declared after `told`, so it is destroyed first, while the vector that its listeners write
    // to still exists.
    Scope scope;
};

TEST_F(Sight, MessagesCountInTheirOrderAndALookupMakesWhoWaits) {
    watch();
    server.push(monster(5, off(1, 0), 1, "old"));
    server.push(monster(5, off(2, 0), 1, "new"));
    server.push(monster(6, off(1, 0), 1, "never"));
    leave(6);
    server.push(monster(7, off(1, 0), 1, "mover"));
    server.push(move(7, off(2, 0), 2));
    server.push(move(404, off(2, 0), 2));
    leave(404);
    leave(ownId);
    // No frame has passed, so 5 still waits; 7 exists because the move looked it up. Messages for
    // the unknown 404 and a departure of the main player change nothing.
    EXPECT_THAT(told, ElementsAre("+mover"));

    server.push(monster(7, off(5, 5), 1, "mover")); // must take effect before the next message
    server.push(move(7, off(6, 5), 2));
    pass(1s);
    EXPECT_THAT(told, ElementsAre("+mover", "+new"));
    EXPECT_EQ(creatures().find(7)->cell(), off(6, 5));
    EXPECT_EQ(creatures().find(ownId), &me());
}

TEST_F(Sight, AFrameHasItsOrder) {
    const BaseCreature& other = see(player(8, off(0, 2)));
    server.push(move(8, off(1, 2), 2));
    controller().joystick(2);
    server.push(monster(7, off(3, 3), 1, "late"));
    watch();
    const Point mine = me().drawPoint(), theirs = other.drawPoint();
    const auto note = [&](const char* step) {
        // `step` is copied, since it is a parameter of the outer lambda and gone by the time the
        // signal fires.
        return [&, step](Milliseconds) {
            // First digit: the main player has moved; second: the other player has.
            told.push_back(formatText("%s %d%d", step, me().drawPoint() != mine, other.drawPoint() != theirs));
        };
    };
    scope.listen(creatures().effectsDue, note("effects"));
    scope.listen(creatures().drawingDue, note("drawing"));
    pass(frameTime);
    // Effects see the main player moved and the other not yet, drawing sees both, and waiting
    // creatures are made after that.
    EXPECT_THAT(told, ElementsAre("effects 10", "drawing 11", "+late"));
}

TEST_F(Sight, ASlowFrameStillMakesOne) {
    for (CreatureId id = 10; id < 20; ++id) server.push(monster(id, off(1, 1)));
    // 10 stays at the head of the queue without a record. Skipping it must not use up the one
    // creature that a frame without time still makes.
    leave(10);
    stage.beginFrame();
    clock.pass(1s);
    creatures().Process();
    EXPECT_EQ(creatures().size(), 1u);
    pass(frameTime);
    EXPECT_EQ(creatures().size(), 9u);
}

TEST_F(Sight, AnIdOfAnotherKindIsMadeAnewAndAllItsBitsCount) {
    constexpr CreatureId id = 0x80000005;
    watch();
    see(monster(id, off(1, 0), 1, "wolf"));
    EXPECT_TRUE(dynamic_cast<Player*>(&see(player(id, off(1, 0), "man"))));
    EXPECT_THAT(told, ElementsAre("+wolf", "-wolf", "+man"));
    EXPECT_EQ(std::tuple(creatures().NowProcessPlayer().size(), creatures().NowProcessCreature().size()), std::tuple(1u, 0u));
    server.push(AvatarMapMoveDecoder{.dwTmpId = id, .ncurx = 3, .ncury = 4});
    EXPECT_EQ(creatures().GetPlayerXY({3, 4}), creatures().find(id));
}

TEST_F(Sight, ARecordBelongsToTheMapThatItCameFor) {
    server.push(monster(5, off(1, 0)));
    server.push(TestMap::record(TestMap::field, {9, 50}));
    server.push(monster(6, {9, 51}));
    server.push(TestMap::record(TestMap::cave, {10, 27})); // waits until the field has loaded
    for (const CreatureId id : {7u, 8u}) {
        auto bat = monster(id, {11, 27});
        bat.location.mapid = TestMap::cave;
        server.push(bat);
    }
    leave(8);
    server.push(AvaterStageReadyEncoder{}); // a late answer for the town
    EXPECT_FALSE(gamemap::getme().boisready);
    TestMap::finishLoading(*this);
    pass(frameTime);
    // 5 belonged to the town and 6 to the field, and 8 left while its record waited, which leaves
    // 7.
    EXPECT_EQ(creatures().size(), 1u);
    EXPECT_TRUE(creatures().find(7));
    EXPECT_EQ(me().cell(), (MapCell{10, 27}));
}

TEST_F(Sight, WhatHappensOnAWaitingMapCounts) {
    const auto inCave = [](auto record) {
        record.location.mapid = TestMap::cave;
        return record;
    };
    server.push(TestMap::record(TestMap::field, {9, 50}));
    server.push(TestMap::record(TestMap::town, start)); // the cave replaces it before it is entered
    // Meant for the town that is never entered, so the main player must still start at 10, 27 in
    // the cave.
    server.push(AvatarMapMoveDecoder{.dwTmpId = ownId, .ncurx = 3, .ncury = 4});
    server.push(TestMap::record(TestMap::cave, {10, 27}));
    for (const CreatureId id : {5u, 6u, 7u}) server.push(inCave(monster(id, {11, 27})));
    server.push(inCave(move(5, {12, 27}, 2)));
    server.push(AvatarMapMoveDecoder{.dwTmpId = 6, .ncurx = 14, .ncury = 28});
    kill(7);
    TestMap::finishLoading(*this);
    pass(1s);

    ASSERT_EQ(creatures().size(), 3u);
    EXPECT_EQ(creatures().find(5)->cell(), (MapCell{12, 27}));
    EXPECT_EQ(creatures().find(6)->cell(), (MapCell{14, 28}));
    EXPECT_TRUE(creatures().find(7)->isDead());
    EXPECT_EQ(me().cell(), (MapCell{10, 27}));
}

TEST_F(Sight, ALineThatSendsTooMuchOfAWaitingMapIsLost) {
    server.push(TestMap::record(TestMap::field, {9, 50}));
    server.push(TestMap::record(TestMap::cave, {10, 27}));
    int sent = 0;
    // The bound ends the loop if the line never breaks. Reaching it fails the test, as does a
    // break after 10,000 messages or fewer.
    for (; sent < 100'000 && TcpSock::getme().connected(); ++sent) server.push(move(5, {12, 27}, 2));
    EXPECT_THAT(sent, testing::AllOf(testing::Gt(10'000), testing::Lt(100'000)));
}

TEST_F(Sight, ASecondRecordForTheMapBeingLoadedUpdatesOnlyTheMainPlayer) {
    server.push(TestMap::record(TestMap::field, {9, 50}));
    server.push(monster(6, {9, 51}));
    // Same map, but a new id and cell for the main player. 6 must survive, and a single
    // `AvaterMoveEncoder` goes out in spite of the two records.
    server.push(TestMap::record(TestMap::field, {8, 50}, 44));
    TestMap::finishLoading(*this);
    EXPECT_TRUE(creatures().Get(6));
    EXPECT_EQ(std::tuple(me().id(), me().cell()), std::tuple(44u, MapCell{8, 50}));
    EXPECT_EQ(server.sent<AvaterMoveEncoder>().size(), 1u);
}

TEST_F(Sight, ARetryOfAFailedLoadKeepsTheCreatures) {
    constexpr int mapWithoutFiles = 7777;
    server.push(TestMap::record(mapWithoutFiles, {9, 50}));
    server.push(monster(6, {9, 51}));
    TestMap::finishLoading(*this);
    ASSERT_EQ(MapLoader::getme().state(), MapLoader::State::failed);
    MapLoader::getme().retry();
    EXPECT_TRUE(creatures().Get(6));
    EXPECT_EQ(server.sent<AvaterMoveEncoder>().size(), 1u);
}

TEST_F(Sight, ARenameWaitsForItsCreatureOnItsOwnMap) {
    // The type decides what the message changes: 1 gives a name built from the owner's and its
    // own, 5 sets only the owner, 0 only the name.
    const auto rename = [&](CreatureId id, u32 type) {
        server.push(stCretChangeName{.dwTmpId = id, .szShowName = "犬", .szMasterName = "甲", .btType = type});
    };
    rename(5, 1);
    EXPECT_EQ(see(monster(5, start)).name(), "甲的犬");
    const BaseCreature& wolf = see(monster(5, start)); // the new name counts only once
    rename(5, 5);
    EXPECT_EQ(std::tuple(wolf.name(), wolf.m_ownerboss), std::tuple("野狼", "甲(队)"));
    rename(5, 0);
    EXPECT_EQ(wolf.name(), "犬");
    leave(5);
    EXPECT_EQ(see(monster(5, start)).name(), "野狼"); // this record is newer than the rename

    // Nobody with id 6 is in sight, so the rename waits, and the change of map has to discard it.
    rename(6, 1);
    enter(TestMap::field, start);
    EXPECT_EQ(see(monster(6, start)).name(), "野狼");
}

TEST_F(Sight, ARecordOfNoTypeBlocksItsCell) {
    // Both records share the id 0, so they mustn't replace each other as waiting records do.
    for (const int x : {1, 2}) server.push(monster(0, off(x, 0), stNonPlayerFeature::blockedCell));
    pass(frameTime);
    EXPECT_FALSE(gamemap::getme().checkcanwalkxy(off(1, 0)) || gamemap::getme().checkcanwalkxy(off(2, 0)));
    EXPECT_EQ(creatures().size(), 0u);
}

TEST_F(Sight, LookupsFindTheLivingAndThoseWhoAreLeft) {
    for (const CreatureId id : {5u, 6u, 7u}) see(monster(id, off(1, 0)));
    kill(5);
    leave(7);
    EXPECT_EQ(creatures().GetPlayerXY(off(1, 0)), creatures().find(6));
    // `GetByName` also finds the dead, so 5 has to leave before 6 can be the first of that name.
    leave(5);
    EXPECT_EQ(creatures().GetByName("野狼"), creatures().find(6));
    kill(6);
    EXPECT_FALSE(creatures().GetPlayerXY(off(1, 0)));
}

TEST_F(Sight, SearchesTakeTheNearestThatPasses) {
    const auto idOf = [](const BaseCreature* c) { return c ? c->id() : 0; };
    see(monster(2, {65535, 65535})); // its squared distance is beyond 32 bits
    EXPECT_FALSE(creatures().GetNearByTarget());
    see(monster(3, off(3, 4)));
    see(monster(4, off(4, 3), 2, "石魔"));
    see(monster(5, off(2, 0), 1, std::string{CreatureManager::guildCrystal}));
    see(monster(6, off(1, 0)));
    kill(6);
    see(npc(7, off(0, 1)));
    auto summoned = monster(8, off(1, 1));
    summoned.feature.common.btCretType = TYPE_MONSTERPLAYER, summoned.feature.dwMasterTmpID = 99;
    see(summoned);
    for (const CreatureId id : {20u, 21u, 22u}) {
        // 20 bears the main player's name and so counts as its copy. The three stand 2, 3 and 4
        // cells away, at squared distances 4, 9 and 16.
        auto record = player(id, off(int(id) - 18, 0), id == 20 ? "我" : "路人");
        record.feature.btGroupId = 9;
        see(record);
    }

    const auto isNoCrystal = [](const BaseCreature& c) { return c.name() != CreatureManager::guildCrystal; };
    // 3 and 4 are both at squared distance 25, and the earlier in the list wins. Nearer ones drop
    // out: 5 is the crystal, 6 is dead, 7 is an NPC and 8 has a master. As the range is exclusive,
    // 26 finds 3 and 25 finds nobody.
    EXPECT_EQ(idOf(creatures().GetNearByTarget(26, isNoCrystal)), 3u);
    EXPECT_EQ(idOf(creatures().GetNearByTarget(25, isNoCrystal)), 0u);
    EXPECT_EQ(idOf(creatures().GetNearByTarget()), 5u);
    EXPECT_EQ(idOf(creatures().GetNearBossTarget()), 4u);
    EXPECT_EQ(idOf(creatures().GetNearByTargetByName(std::vector<std::string>{"石魔"})), 4u);
    EXPECT_EQ(idOf(creatures().GetNearByPlayerTarget()), 21u);
    EXPECT_EQ(creatures().GetNearByPlayerLst(16).size(), 1u);
    EXPECT_THAT(creatures().GetNearByGroupIdLst(), ElementsAre(9));
    // 3 and 4 are one diagonal step apart, which makes two, more than the default 1. Around 5 only
    // 5 itself counts, since 6 is dead and 8 has a master.
    EXPECT_TRUE(creatures().targetSurroundedByOther(*creatures().find(3)));
    EXPECT_FALSE(creatures().targetSurroundedByOther(*creatures().find(5)));
}

TEST_F(Sight, ATargetComesBackAliveAndOnItsOwnMapOnly) {
    // Each pair holds a way to lose the target, and whether a creature with the same id becomes
    // the target again when it returns.
    const std::pair<std::function<void()>, bool> absences[] = {{[&] { leave(7); }, true},
                                                               {[&] { kill(7), leave(7); }, false},
                                                               {[&] { enter(TestMap::field, start); }, false},
                                                               {[&] { leave(7), server.push(stChangeGameSvrCmd{}); }, false}};
    for (const auto& [goAway, isTargetAgain] : absences) {
        me().setHitTarget(&see(monster(7, off(1, 0))));
        goAway();
        EXPECT_FALSE(me().hitTarget() || me().selected());
        creatures().onGetAddCreatureMsg(monster(7, off(1, 0)));
        const BaseCreature* back = creatures().Get(7);
        EXPECT_EQ(me().hitTarget() == back, isTargetAgain);
    }
}

TEST_F(Sight, TheOwnHeroIsKnownWhileInSight) {
    auto hero = monster(7, off(1, 0));
    hero.feature.common.btCretType = TYPE_HERO, hero.feature.dwMasterTmpID = ownId;
    see(hero);
    EXPECT_EQ(me().heroTmpId, 7u);
    leave(7);
    EXPECT_EQ(me().heroTmpId, 0u);
}

TEST_F(Sight, ADeadHerosTimeRunsDownUntilItIsOverOrToldAnew) {
    // Each case starts with 3 seconds left and is followed by one more second, so an event that
    // changes nothing leaves 2. The long frame takes 1.5 + 1 = 2.5 seconds and leaves half a
    // second, shown as 1.
    const std::pair<std::function<void()>, int> sequels[] = {{[] {}, 2},
                                                             {[&] { pass(10s); }, 0},
                                                             {[&] { clock.pass(1500ms); }, 1}, // one long frame
                                                             {[&] { clock.pass(10s); }, 0},
                                                             {[&] { server.push(HeroInfoDecoder{.dwReliveTime = 60}); }, 59},
                                                             {[&] { server.push(HeroInfoDecoder{}); }, 0},
                                                             {TestMap::relogin, 2}};
    for (const auto& [happen, left] : sequels) {
        server.push(HeroInfoDecoder{.btHeroJob = JOB_TAOIST, .btHeroState = 1, .dwReliveTime = 5});
        pass(2s);
        EXPECT_EQ(std::tuple(me().currentHeroDead.get(), me().currentHeroReliveTime.get()), std::tuple(true, 3));
        happen();
        pass(1s);
        EXPECT_EQ(me().currentHeroReliveTime, left);
    }
}

TEST_F(Sight, TheRoyalPrefixChangesHands) {
    std::vector<const BaseCreature*> members;
    // 3,000,000,000 is beyond the largest signed 32-bit number, 2,147,483,647, so it is negative
    // as `int` in the record, while the script sends it unsigned. Both must mean the same guild.
    for (const u32 guild : {1u, 3'000'000'000u}) {
        auto record = player(guild == 1 ? ownId : 2, start);
        record.feature.dwClanId = int(guild);
        members.push_back(&see(record));
    }
    const auto names = [&] { return members[0]->guildName() + ' ' + members[1]->guildName(); };
    server.script("guildowner`1");
    EXPECT_EQ(names(), " ");
    WorldFacts::getme().setGuildName(1, "甲");
    WorldFacts::getme().setGuildName(int(3'000'000'000u), "乙");
    EXPECT_EQ(names(), "(Halvard)甲 乙");
    server.script("guildowner`3000000000");
    EXPECT_EQ(names(), "甲 (Halvard)乙");
}

TEST_F(Sight, TheServerLimitsThePlayersShownAtOnce) {
    for (CreatureId id = 10; id < 115; ++id) see(player(id, start));
    const auto shown = [&] {
        // The frame comes first, because `update` sets who is shown. The count follows a new limit
        // at once, even when no ranking is due.
        return pass(frameTime), std::ranges::count_if(creatures().NowProcessPlayer(), &Player::isRevealed);
    };
    EXPECT_EQ(shown(), 100);
    server.script("mapplaynum`2");
    leave(10);
    EXPECT_EQ(shown(), 2);
    server.script("mapplaynum`0");
    EXPECT_EQ(shown(), 30);
    for (const auto& [command, count] : {std::pair{"mapplaynum`many", 0}, {"mapplaynum`-5", 30}, {"mapplaynum", 0}}) {
        server.script(command);
        EXPECT_EQ(shown(), count) << command;
    }
}

TEST_F(Sight, OfACrowdTheTargetAndTheNearestFoesAreShown) {
    const auto arrive = [&](CreatureId id, MapCell cell, int guild, int team = 0) {
        auto record = player(id, cell);
        record.feature.dwClanId = guild;
        record.feature.btGroupId = team;
        return &see(record);
    };
    const auto shown = [&] {
        // More than the second between two rankings, so that a new one has taken place.
        pass(1100ms);
        std::vector<CreatureId> ids;
        for (const Player* each : creatures().NowProcessPlayer())
            if (each->isRevealed()) ids.push_back(each->id());
        return std::ranges::sort(ids), ids;
    };
    constexpr int own = 1, hostile = 2, team = 3;
    server.script("mapplaynum`3");
    me().m_nPKModel = PKMODEL_GUILDMODE;
    arrive(ownId, start, own, team);
    // Mates of the guild are no foes: at squared distance 9 they rank at (9 + 1) * 4 = 40 once
    // shown. The hidden foes 20, 21 and 22 get 10, 20 and 34, which is still ahead of them.
    for (const CreatureId mate : {10, 11, 12, 13}) arrive(mate, off(3, 0), own);
    EXPECT_EQ(shown().size(), 3u);
    for (const CreatureId foe : {20, 21, 22}) arrive(foe, off(0, int(foe) - 18), hostile);
    me().setHitTarget(arrive(30, off(9, 9), hostile));
    EXPECT_THAT(shown(), ElementsAre(20, 21, 30));
    // Hidden at squared distance 5, 23 ranks at 6 * 2 = 12, behind the shown 21 with 10.
    arrive(23, off(1, -2), hostile);
    EXPECT_THAT(shown(), ElementsAre(20, 21, 30)) << "a little nearer isn't enough";
    arrive(24, off(1, 0), hostile);
    EXPECT_THAT(shown(), ElementsAre(20, 24, 30));
    // Further away than 20, but a team mate ranks at 0 like the target.
    arrive(31, off(8, 8), own, team);
    EXPECT_THAT(shown(), ElementsAre(24, 30, 31));
    // The dead rank last, so 20 returns with 5 * 2 = 10, ahead of 23 with 12.
    kill(24);
    EXPECT_THAT(shown(), ElementsAre(20, 30, 31));
}

TEST_F(Sight, ASilentReloginRenewsThePlayerWhereItStands) {
    const MainPlayer* before = &me();
    std::vector<u32> gold;
    scope.listen(me().m_dwGold.changed, [&](u32) { gold.push_back(me().m_dwGold); });
    me().m_dwGold = 5;
    me().m_BuffMap[1004] = {};
    see(monster(7, off(1, 0), 1, "wolf"));
    watch();
    // This walk starts before the relogin and must go on to its goal after it, with no new touch.
    controller().touchDown(off(5, 0));

    TestMap::relogin();
    server.push(TestMap::record(TestMap::town, off(0, 2), 44));
    EXPECT_EQ(std::tuple(&me(), me().id(), me().cell()), std::tuple(before, 44u, off(0, 2)));
    Session::getme().isReconnect = false;
    server.push(AvaterStageReadyEncoder{});
    passUntil([&] { return me().cell() == off(5, 0); });
    me().m_dwGold = 9;
    EXPECT_THAT(gold, ElementsAre(5, 9));
    EXPECT_TRUE(me().m_BuffMap.empty());
    EXPECT_THAT(told, ElementsAre("-wolf"));
}

TEST_F(Sight, BeforeItsFirstMapThePlayerTakesNoStep) {
    client.end(Lifetime::role);
    gamemap::getme().boisready = false;
    Session::getme().admit();
    server.forget();
    server.push(AvaterStageReadyEncoder{});
    server.push(move(ownId, start, 2));
    server.script("walkto`1,1");
    pass(frameTime);
    EXPECT_TRUE(server.sentIds().empty());
    EXPECT_EQ(MsgProc::getme().counts().failed, 0u);
}

TEST_F(Sight, SoundsAreHeardFromTheirSide) {
    const auto heard = me().getdistance(me().drawPoint() + Point{300, 0});
    // The expected numbers put the ears 56 points to either side: a sound 300 to the right is 356
    // from the left ear and 244 from the right. The volume falls evenly and would reach 0 at 560.
    EXPECT_FLOAT_EQ(heard.left, 1 - 356.f / 560);
    EXPECT_FLOAT_EQ(heard.right, 1 - 244.f / 560);
    EXPECT_EQ(me().getdistance({}).left, 0);
}

}
