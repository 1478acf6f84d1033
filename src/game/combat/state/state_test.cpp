/*
 * Pushes server messages into a running client and checks the resulting state of the main player,
 * other creatures, the buff row and the dialogs. The fixture makes the player a warrior and
 * collects the told gains, so a test can compare a stored balance with what was announced. Buffs
 * and dialogs depend on time, which the tests move on with pass().
 */
#include "engine/component/alertdialogmanager.h"
#include "game/combat/autoplay/TestFight.h"
#include "game/combat/spells/MagicManager.h"
#include "game/combat/state/BuffImage.h"
#include "game/combat/state/Gains.h"
#include "game/combat/state/Picker.h"
#include "game/map/MapView.h"
#include "game/scene/marks.h"

#include <gmock/gmock.h>

using namespace combat;
using testing::ElementsAre;

namespace {

struct CharacterNews : testing::Test, TestFight {
    CharacterNews() {
        become(enumCreature::JOB_WARRIOR, {});
        scope.listen(combat::Gains::getme().gained, [this](const Gain& gain) { gains.push_back(gain); });
    }
    // The level 1 and the value 7 are fixed, because the tests look only at ids and times.
    void buff(int id, AvatorNextHitEffectDecoder::Action action, u32 seconds) {
        server.push(AvatorNextHitEffectDecoder{id, action, seconds, 1, 7});
    }
    // A negative `count` stands for the real length of `tags`; any other goes out as it is, so
    // that a test can make the count disagree with the bytes. Both icon messages name their fields
    // alike, so one template serves them.
    template <class Record> void change(CreatureId id, const Bytes& tags, int count = -1) {
        server.push(Record{.dwTmpId = id, .dwCount = count < 0 ? int(tags.size()) : count, .tags = tags});
    }
    // Returns the first item on the cell, so the cell must be empty before. The reference is good
    // only as long as the item lies there.
    const items::stMapItem& drop(u64 id, int baseId, MapCell cell) {
        server.push(MapItemEventAdd{.wX = u16(cell.x), .wY = u16(cell.y), .i64ItemID = {id}, .dwBaseID = baseId, .dwCount = 1});
        return items::GroundItems::getme().on(cell).front();
    }

    std::vector<Gain> gains;
    // Declared after `gains` and therefore destroyed before it, while the vector that the listener
    // fills still exists.
    Scope scope;
};

TEST_F(CharacterNews, APurseAtItsLimitKeepsItsBalance) {
    server.push(
        AvatarBaseAbilityDecoder{.dwLevel = 12, .nNowHp = 70, .dwGold = 1000, .dwBindGold = 40, .dwZhuGold = 5, .dwBindRmb = 3});
    // The sum of both kinds: 5 + 3.
    EXPECT_EQ(me().m_dwMoney, 8u);
    EXPECT_EQ(me().level(), 12);
    EXPECT_EQ(me().health(), (CreatureHealth{70, 100, 0, 0}));

    server.push(GoldChangeDecoder{700, -300, false});
    // With `boMax` set, the balance in the message must be ignored, so 9999 may not show up below.
    server.push(GoldChangeDecoder{9999, 50, true});
    server.push(stCretBindGoldChangeCmd{30, -10, false});
    server.push(stCretBindGoldChangeCmd{9999, 500, true});
    server.push(OriginalCoinChangeDecoder{6, 1});
    EXPECT_EQ(me().m_dwGold, 700u);
    EXPECT_EQ(me().m_dwBindGold, 30u);
    // This message replaces the whole sum: 6, without the 3 from before.
    EXPECT_EQ(me().m_dwMoney, 6u);
    EXPECT_EQ(shownNotice(), "绑定金币已达上携带上限！");
    // The two purses differ: gold at its limit tells no gain, bound gold at its limit still tells
    // its 500. The loss of 10 bound gold isn't told either.
    EXPECT_THAT(gains, ElementsAre(Gain{Gain::gold, -300}, Gain{Gain::boundGold, 500}));
    EXPECT_EQ(gains[0].incomeLine(), "明细 金币 -300");
}

TEST_F(CharacterNews, ExperienceGoesToWhomItsKindNames) {
    server.push(ExperienceUpDecoder{100, 10, 0});
    // An addition of 0 changes nothing: the total 555 isn't stored and no gain is told.
    server.push(ExperienceUpDecoder{555, 0, 0});
    server.push(ExperienceUpDecoder{200, 20, ExperienceUpDecoder::ofHero});
    // This kind is announced but stored nowhere, so both totals below stay at 100 and 200.
    server.push(ExperienceUpDecoder{300, 30, ExperienceUpDecoder::onlyReported});
    EXPECT_EQ(me().curExp(), 100);
    EXPECT_EQ(me().heroExp, 200);
    EXPECT_THAT(gains,
                ElementsAre(Gain{Gain::experience, 10}, Gain{Gain::heroExperience, 20}, Gain{Gain::reportedExperience, 30}));
}

TEST_F(CharacterNews, AbilitiesAreKeptForThePlayerAndEachHero) {
    server.push(HeroInfoDecoder{.btHeroJob = 2});
    // 0 is the player, 2 and 3 are heroes. 4 and -1 come last and must leave the values of the
    // others as they are.
    for (const i8 who : std::initializer_list<i8>{0, 2, 3, 4, -1})
        server.push(AvatorAbilityDecoder{
            .ability = {.nMaxHP = 500 + who, .nMaxMP = 60}, .dwType = who, .fightPower = u32(3'000'000'000 + who)});
    EXPECT_EQ(me().health(), (CreatureHealth{100, 500, 0, 60}));
    // 3,000,000,000 doesn't fit into a signed 32-bit number, so this also checks that the power
    // stays unsigned.
    EXPECT_EQ(me().fightPower, 3'000'000'000);
    EXPECT_EQ(me().heroFightPower, 3'000'000'002);
    EXPECT_EQ(me().heroOfJob(3)->ability.get().nMaxHP, 503);
    // The values for job 3 came while the hero had job 2. They must have been kept, as nothing
    // sends them again.
    server.push(HeroInfoDecoder{.btHeroJob = 3});
    EXPECT_EQ(me().heroFightPower, 3'000'000'003);
}

TEST_F(CharacterNews, OnlyThePlayersOwnLevelIsCelebrated) {
    std::vector<std::pair<int, int>> changes;
    scope.listen(combat::Gains::getme().levelChanged,
                 [&](const LevelChange& change) { changes.emplace_back(change.before, change.now); });
    const BaseCreature& other = wolf(7, off(2, 0));
    server.push(GradeUpDecoder{7, 1, 2, 30});
    EXPECT_EQ(other.level(), 30);
    EXPECT_TRUE(MagicManager::getme().effects().empty());

    // One message may pass many levels. From 10 to 82 it is a single change, with one effect and
    // one request.
    server.push(GradeUpDecoder{me().id(), 15, 4000, 82});
    EXPECT_THAT(changes, ElementsAre(std::pair{10, 82}));
    EXPECT_EQ(me().curExp(), 15);
    EXPECT_EQ(me().baseability.get().i64MaxExp, 4000);
    ASSERT_EQ(MagicManager::getme().effects().size(), 1u);
    EXPECT_EQ(MagicManager::getme().effects()[0]->launch.magic, 10000);
    EXPECT_THAT(server.requests(), ElementsAre("CTG_IS_OPEN()"));
}

TEST_F(CharacterNews, LevelsWhoseMessagesWereLostAreToldBehindTheNextBaseValues) {
    std::vector<int> reached;
    scope.listen(combat::Gains::getme().levelChanged, [&](const LevelChange& change) { reached.push_back(change.now); });
    // The player starts at level 10, so the first message tells nothing. The step to 12 tells 11
    // and 12 one by one; the repeated 12 and the fall to 11 tell nothing.
    for (const int level : {10, 12, 12, 11}) server.push(AvatarBaseAbilityDecoder{.dwLevel = level});
    EXPECT_THAT(reached, ElementsAre(11, 12));
    // The catching up is limited to 100 levels: 2 told before + 100 = 102.
    server.push(AvatarBaseAbilityDecoder{.dwLevel = std::numeric_limits<i32>::max()});
    EXPECT_EQ(reached.size(), 102u) << "or a wrong level stops the game for an hour";
}

TEST_F(CharacterNews, TheRowShowsPassiveBuffsThatRunOutTheOldestFirst) {
    using enum AvatorNextHitEffectDecoder::Action;
    const BuffImage& row = *BuffImage::live();
    buff(1004, added, 5);
    // Sets the starting times of the two buffs apart, so that their order in the row is certain.
    pass(100ms);
    buff(1003, added, 20);
    buff(1001, added, 0);
    buff(2004, added, 20); // a buff of another job
    // A refresh of a buff that was never added is ignored, which leaves four buffs in the map.
    buff(9, refreshed, 20);
    EXPECT_THAT(row.shownBuffs(), ElementsAre(1004, 1003));
    EXPECT_EQ(me().m_BuffMap.size(), 4u);
    // An endless buff is sent with the time 0 but kept with -1. It is in the map, though not in
    // the row.
    EXPECT_EQ(me().m_BuffMap.at(1001).nBuffTime, -1);

    pass(100ms);
    // A refresh counts as a new start, so 1004 moves behind 1003.
    buff(1004, refreshed, 3);
    EXPECT_THAT(row.shownBuffs(), ElementsAre(1003, 1004));
    // The 3 seconds of 1004 are over, while 1003 has used only 3.2 of its 20.
    pass(3100ms);
    EXPECT_THAT(row.shownBuffs(), ElementsAre(1003));
    buff(1003, removed, 0);
    EXPECT_THAT(row.shownBuffs(), ElementsAre());
}

TEST_F(CharacterNews, TagListsEndAsTheirMessageSays) {
    // Tag 3 is the title in two bytes, the lower first; tag 4 is the camp in one. "cut short" has
    // one byte for the title, which stays 0. At the unknown 20 a creature's list stops, so its
    // camp stays 0, while a player's goes on. A count of 3 ends the list behind the title.
    const struct {
        const char* what;
        Bytes tags;
        int count;
        int titleOfCreature, titleOfPlayer, campOfCreature, campOfPlayer;
    } cases[] = {
        {"whole", {3, 5, 0, 4, 2}, -1, 5, 5, 2, 2},
        {"cut short", {4, 2, 3, 5}, -1, 0, 0, 2, 2},
        {"unknown tag", {3, 5, 0, 20, 4, 2}, -1, 5, 5, 0, 2},
        {"behind its count", {3, 5, 0, 4, 2}, 3, 5, 5, 0, 0},
    };
    // New ids for each case, so that no title or camp is left over from the case before.
    for (CreatureId id = 10; const auto& each : cases) {
        SCOPED_TRACE(each.what);
        const BaseCreature& creature = wolf(++id, off(2, 0));
        change<AvaterIconDecoder>(id, each.tags, each.count);
        change<PlayerIconDecoder>(id, {3, 9, 0}); // ignored: this message is only for players
        const BaseCreature& player = see(TestCreatures::player(++id, off(3, 0)));
        change<PlayerIconDecoder>(id, each.tags, each.count);
        EXPECT_EQ(std::tuple(creature.titleId(), player.titleId(), creature.guildWarId(), player.guildWarId()),
                  std::tuple(each.titleOfCreature, each.titleOfPlayer, each.campOfCreature, each.campOfPlayer));
    }
}

TEST_F(CharacterNews, TagsFromSevenOnDifferBetweenCreaturesAndPlayers) {
    const BaseCreature& pet = wolf(7, off(2, 0));
    // Tags 7, 9 and then 2: a shared tag may follow those from 7 on, as the list needs no order.
    change<AvaterIconDecoder>(7, {7, 3, 0, 0, 0, 9, u8(me().id()), 0, 0, 0, 2, 1, 2, 0, 0, 0, 0, 0, 9, 0, 0, 0, 2, 0, 0, 0});
    EXPECT_EQ(pet.audioId(), 3u);
    EXPECT_TRUE(pet.belongsToMainPlayer());
    EXPECT_EQ(pet.dress(), 2);

    int told = 0;
    scope.listen(me().lookTold, [&] { ++told; });
    // The 99 belongs to tag 10 and is passed over; were it not consumed, the tags behind it would
    // go wrong. The value of tag 11 is 256, which vipLevel() gives as 2. The last four bytes are
    // -50.
    change<PlayerIconDecoder>(me().id(),
                              {7, 4, 0, 0, 0, 8, 1, 9, 6, 0, 0, 0, 10, 99, 11, 0, 1, 0, 0, 12, 2, 13, 206, 255, 255, 255});
    EXPECT_EQ(
        std::tuple(me().groupId(), me().isGroupMater(), me().guildId(), me().vipLevel(), me().nameState(), i64{me().pkValue()}),
        std::tuple(4u, true, 6, 2, 2, -50));
    // Seven tags, but listeners are told once, after the whole list.
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(me().isWarrior());
}

TEST_F(CharacterNews, TagsBeforeTheOwnLookKeepTheRolesSexAndJob) {
    using namespace enumCreature;
    client.end(Lifetime::role);
    Session::getme().sex = SEX_FEMALE, Session::getme().job = JOB_WIZZARD;
    Session::getme().admit();
    enter(TestMap::town);
    // applyTags hands over a whole look, not just the tagged field. The look it starts from must
    // therefore already hold the sex and job of the session, or this one tag would reset both.
    change<PlayerIconDecoder>(me().id(), {11, 0, 1, 0, 0});
    EXPECT_EQ(std::tuple(me().vipLevel(), me().isFemale(), me().isWizzard()), std::tuple(2, true, true));
}

TEST_F(CharacterNews, APickAnswerNamesItsOwnItem) {
    using Pick = AvatarPickItemEndecoder;
    Picker& picker = Picker::getme();
    picker.pickUp(drop(1, 101, off(1, 0)));
    picker.pickUp(drop(2, 103, off(2, 0)));
    picker.pickUp(drop(3, 20000, off(3, 0)));
    // The answer for 3 comes while 2 is still open, so answers must be matched by id and not by
    // order. Item 3 is picked up too, but tells no gain.
    for (const u64 id : {1u, 3u}) server.push(Pick{Pick::PICK_SUCCESS, {id}});
    ASSERT_THAT(gains, ElementsAre(Gain{Gain::item, 101}));
    EXPECT_THAT(gains[0].incomeLine(), testing::HasSubstr("'>金创药</font>"));

    const items::stMapItem& foreign = drop(4, 101, off(4, 0));
    server.push(Pick{Pick::PICK_NOOWNER, {4}});
    // Somebody else's item is left alone for 20 seconds.
    EXPECT_EQ(foreign.nextpicktime, clock.now() + 20s);
    // The server no longer has the item, so it must vanish from the ground here too.
    server.push(Pick{Pick::PICK_NOITEM, {2}, u16(off(2, 0).x), u16(off(2, 0).y)});
    EXPECT_TRUE(items::GroundItems::getme().on(off(2, 0)).empty());
    server.push(Pick{Pick::PICK_NOBAG, {4}});
    EXPECT_TRUE(picker.m_boAutoPickError());
    // An item leaving the bag makes room, which ends the error of the full bag.
    server.push(BagItemDeleteDecoder{items::TYPE_BAG, {9}});
    EXPECT_FALSE(picker.m_boAutoPickError());
}

TEST_F(CharacterNews, ATreasureToldBeforeItsMapIsDrawnShowsOverItsCarrier) {
    // The map is only announced here and finishes loading below, so the treasure comes in between
    // and has to be remembered.
    server.push(TestMap::record(TestMap::field, start, me().id()));
    server.push(stCretFeatureEx{.dwTmpId = me().id(), .FeatureExArr = {{{stCretFeatureEXItem::treasureBox, 1, 100}}}});
    TestMap::finishLoading(*this);
    pass(100ms);
    int boxes = 0;
    // Counts the boxes over all creatures, so a second box or one over a wrong creature isn't
    // hidden by a simple yes or no.
    for (const DisplayObject* creature : MapView::getme().m_CretatureLayer.children())
        for (const DisplayObject* part : dynamic_cast<const Container&>(*creature).children())
            boxes += dynamic_cast<const TreasureBox*>(part) != nullptr;
    EXPECT_EQ(boxes, 1);
}

TEST_F(CharacterNews, APlacedNoticeNeedsItsDialogAndAllItsText) {
    // `more` makes the stated size larger than the text, as if its end were missing.
    const auto tip = [&](std::string_view words, u32 more = 0) {
        server.push(stTipMsg{300, 400, u32(words.size()) + more, Bytes(words.begin(), words.end())});
    };
    tip("`6`shown");
    tip("MagicTips`6`closed");
    tip("`6`cut", 1);
    tip("`6`0");
    // The three later notices are dropped: one has a closed dialog, one lacks a byte and one has
    // the text "0". So the first is still the last shown.
    EXPECT_EQ(shownNotice(), "shown");

    for (const auto& [page, window] : {std::pair{"InternalDialog", "characterDialog"},
                                       {"RebirthDialog", "characterDialog"},
                                       {"FightSoulDialog", "characterDialog"},
                                       {"HeroRebirthDialog", "HeroDialog"},
                                       {"HeroTalentDialog", "HeroDialog"}}) {
        // These are pages inside a window: they count as open only while their window is.
        tip(page + "`6`closed"s);
        EXPECT_NE(shownNotice(), "closed") << page;
        openDialog(window);
        tip(page + "`6`"s + page);
        EXPECT_EQ(shownNotice(), page);
        closeDialog(window);
    }

    openDialog("bag");
    tip("bag`3`as long as the bag");
    EXPECT_TRUE(alertdialogmanager::getme().shown());
    closeDialog("bag");
    // The alert belongs to the bag and goes with it, but not before the next frame.
    pass(frameTime);
    EXPECT_FALSE(alertdialogmanager::getme().shown());

    server.push(PlayerBanMsg{});
    pass(200ms);
    ASSERT_TRUE(alertdialogmanager::getme().shown());
    EXPECT_EQ(alertdialogmanager::getme().shown()->oneBtnName, "关闭");
}

}
