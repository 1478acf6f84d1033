/*
 * Plays the server's part: the tests push its records, then check the skills, the ring and the
 * automatic casting, or the messages sent in return. Time passes only through `pass`, so cooldowns
 * and waiting times can be checked to the millisecond. Many tests turn on whether a skill counts
 * as new, since a new one asks for a ring row. `server.forget` drops what was sent before, so an
 * expectation after it covers only the later steps.
 */
#include "game/combat/skills/Skills.h"

#include "game/combat/skills/QuickSlots.h"
#include "game/combat/skills/SkillUtils.h"
#include "game/combat/skills/autoCasting.h"
#include "game/creatures/TestCreatures.h"
#include "game/login/Session.h"
#include "game/script/Questions.h"
#include "game/settings/UserSettings.h"

#include <gmock/gmock.h>

namespace {

using namespace combat;
using namespace combat::SkillUtils;
using testing::ElementsAre, testing::IsEmpty;
using SetSlot = AvatarSetSkillShortCutsEnDeCoder;
using ClearSlot = AvatarDelSkillShortCutsEnDeCoder;

// The listeners have to be registered before the settings record is pushed, or nobody would hear
// it.
struct TheSkills : testing::Test, TestCreatures {
    TheSkills() {
        UserSettings::listenToServer();
        Skills::listenToServer();
        QuickSlots::listenToServer();
        server.push(stUserSettingsEndecoder{});
    }

    // Pushes a whole list, which replaces the held skills instead of adding to them. Each skill
    // gets level 1.
    void hold(std::vector<int> ids) {
        AvatarAllSkillsDecoder list;
        for (const int id : ids) list.skills.push_back({.skillid = id, .level = 1});
        server.push(list);
    }
    // Pushes the record of a single skill, which adds it or alters the one already held. For a
    // joint attack `exp` is the gauge.
    void tell(int id, int level = 1, int exp = 0) { server.push(AvatarSkillAddDecoder{{id, level, exp}}); }
    static stShortCuts skillOn(int row, int id) { return {{u64(id)}, stShortCuts::SHORTCUTS_MAGIC, 0, i8(row)}; }
    static stShortCuts itemOn(int row, int id) { return {{u64(id)}, stShortCuts::SHORTCUTS_ITEM, 0, i8(row)}; }
    void fill(stShortCuts slot) { server.push(SetSlot{.shortcuts = slot}); }
    // The rows in the order of the requests. Only requests count, not the rows that the server has
    // filled.
    std::vector<int> rowsAskedFor() const {
        std::vector<int> rows;
        for (const SetSlot& asked : server.sent<SetSlot>()) rows.push_back(asked.shortcuts.btRow);
        return rows;
    }
    // The id must be held, since the result of `find` is used without a check for null.
    Milliseconds left(int id) const { return skills.find(id)->coldTimeLeft(); }

    static constexpr int potion = 101;
    Skills& skills = Skills::getme();
    QuickSlots& ring = QuickSlots::getme();
    Scope scope;
};

// At 500 ms skill 1001 starts 3000 ms for itself and 1000 ms for the others. 1002 still has 3000 -
// 500 = 2500 ms left and keeps them, while 1003 had none and gets 1000 ms. The record for 2002
// must not touch the others, and the negative time must not end the cooldown of 1001. The new
// level of 1001 leaves its cooldown as it was.
TEST_F(TheSkills, ACooldownIsNeverShortenedAndOutlastsAnUpdate) {
    hold({1001, 1002, 1003});
    server.push(AvatarMagicCold{.dwMagicId = 1002, .dwSelfTick = 3000});
    pass(500ms);
    server.push(AvatarMagicCold{.dwMagicId = 1001, .dwPublicTick = 1000, .dwSelfTick = 3000});
    server.push(AvatarMagicCold{.dwMagicId = 2002, .dwPublicTick = 9000, .dwSelfTick = 9000}); // not held
    server.push(AvatarMagicCold{.dwMagicId = 1001, .dwPublicTick = 0, .dwSelfTick = i32(0x8000'0000)});
    tell(1001, 2);
    EXPECT_THAT((std::array{left(1001), left(1002), left(1003)}), ElementsAre(3000ms, 2500ms, 1000ms));

    // Of the 1000 ms of 1003, 20 ms are left here, and it may be cast again exactly when they have
    // run out.
    pass(980ms);
    EXPECT_FALSE(isCanMagic(1003));
    pass(20ms);
    EXPECT_TRUE(isCanMagic(1003));
}

// 1001 comes with the first list, so it isn't reported. 1002 is held at level 0 first: the step
// from 0 to 1 is `learnt` and not `risen`, the second level 1 changes nothing, and level 2 is
// `risen`.
TEST_F(TheSkills, OnlyANewSkillIsLearntAndOnlyALearntOneRises) {
    std::vector<std::string> told;
    scope.listen(skills.learnt, [&](int id, std::optional<int>) { told.push_back("new " + std::to_string(id)); });
    scope.listen(skills.risen, [&](int, int level) { told.push_back("level " + std::to_string(level)); });
    hold({1001});
    tell(1002, 0);
    EXPECT_EQ(getMagicRange(1002), 3); // by the row of level 1
    for (const int level : {1, 1, 2}) tell(1002, level);
    EXPECT_THAT(told, ElementsAre("new 1002", "level 2"));
}

TEST_F(TheSkills, NewSkillsAskForRowsOfTheirOwn) {
    hold({1001});
    // A skill may fill two rows. Row 2 holds an item, and a new skill may still ask for it, so
    // 1002 requests row 2 and 1003 the next one, 3.
    for (const stShortCuts& slot : {skillOn(0, 1001), skillOn(1, 1001), itemOn(2, potion)}) fill(slot);
    for (const int notForTheRing : {1006, 2002, 5001}) tell(notForTheRing);
    tell(1002);
    tell(1003); // the server hasn't confirmed row 2 yet
    EXPECT_THAT(rowsAskedFor(), ElementsAre(2, 3));
    // A request alone doesn't change the ring; the potion stays until the server confirms the
    // skill.
    EXPECT_EQ(ring.at(2), (Slot{Slot::item, potion}));

    // The refusal makes row 2 available again, so 1004 asks for it and not for row 4.
    server.push(SetSlot{.ErrorCode = stShortCuts::SETSHORTCUTS_NOSET, .shortcuts = skillOn(2, 1002)});
    tell(1004);
    EXPECT_THAT(rowsAskedFor(), ElementsAre(2, 3, 2));
}

// A reply without an `ErrorCode` here is a success, since the omitted member is zero. A clearing
// reply counts only if it names what the row holds, so one for the potion leaves the skill there,
// and the other way round.
TEST_F(TheSkills, RepliesChangeARowOnlyWhenTheyFit) {
    const Slot skill{Slot::skill, 1001}, item{Slot::item, potion};
    hold({1001});
    const auto after = [&](const auto& reply) {
        server.push(reply);
        return ring.at(7);
    };
    EXPECT_EQ(after(SetSlot{.shortcuts = skillOn(7, 1001)}), skill);
    EXPECT_EQ(after(SetSlot{.shortcuts = skillOn(7, 1002)}), skill); // not held
    EXPECT_EQ(after(ClearSlot{.shortcuts = itemOn(7, potion)}), skill);
    EXPECT_EQ(after(ClearSlot{stShortCuts::SETSHORTCUTS_NODEL, skillOn(7, 1001)}), skill);
    EXPECT_EQ(after(ClearSlot{.shortcuts = skillOn(7, 1001)}), Slot{});
    EXPECT_EQ(after(SetSlot{.shortcuts = itemOn(7, potion)}), item);
    EXPECT_EQ(after(ClearSlot{.shortcuts = skillOn(7, 1001)}), item);
    // Rows run from 0 to 7. A reply for a row outside them must leave row 7 alone.
    for (const int noRow : {-1, 8}) EXPECT_EQ(after(SetSlot{.shortcuts = skillOn(noRow, 1001)}), item);
    // Unlike a skill that isn't held, this item id doesn't leave the old content in place: the row
    // becomes empty.
    EXPECT_EQ(after(SetSlot{.shortcuts = itemOn(7, 987654)}), Slot{});
}

// A new list replaces the skills but not the ring, whereas a re-login empties both.
TEST_F(TheSkills, RowsOutlastANewListButNotARelogin) {
    hold({1001});
    fill(skillOn(0, 1001));
    hold({1001, 1002});
    EXPECT_EQ(ring.at(0), (Slot{Slot::skill, 1001}));

    TestMap::relogin();
    EXPECT_THAT(skills.all(), IsEmpty());
    EXPECT_EQ(ring.at(0), Slot{});
}

TEST_F(TheSkills, ANewSkillReachesTheRingThoughTheConnectionWasLost) {
    // Lists the skills, fills the first rows with them and enters two maps. `forget` comes after
    // the filling, so only requests made on entering count, and the second map would reveal one
    // that is sent twice.
    const auto enter = [&](const std::vector<int>& listed, int filledRows) {
        hold(listed);
        for (int row = 0; row < filledRows; ++row) fill(skillOn(row, listed[std::size_t(row)]));
        server.forget();
        for (int map = 0; map < 2; ++map) server.push(AvaterStageReadyEncoder{});
        return rowsAskedFor();
    };
    const auto comeBack = [&](const std::vector<int>& listed, int filledRows) {
        TestMap::relogin();
        // A server that names the map first has ended the re-login before it lists the skills.
        Session::getme().isReconnect = false;
        return enter(listed, filledRows);
    };
    TestMap::relogin();
    EXPECT_THAT(enter({}, 0), IsEmpty()); // the first login was cut short, and this server lists the skills a little later
    EXPECT_THAT(enter({1001, 1002}, 0), IsEmpty());
    EXPECT_THAT(comeBack({1001, 1002, 1003}, 2), ElementsAre(2));
    EXPECT_THAT(comeBack({1001, 1002, 1003}, 2), ElementsAre(2)); // nobody has heard the request
    EXPECT_THAT(comeBack({1001, 1002, 1003}, 3), IsEmpty());      // only the answer was lost
    EXPECT_THAT(comeBack({1001, 1002, 1003}, 2), IsEmpty());      // the player has cleared the row

    // After a change of server the first list sets a new starting point, so 1004 asks for no row
    // although it was never listed before.
    server.push(stChangeGameSvrCmd{});
    pass(10s);
    EXPECT_THAT(enter({1001, 1002, 1003, 1004}, 2), IsEmpty());
}

// Here the empty list has stood for 10 seconds and counts as the first one, so 1001 is new
// afterwards. The first round asks for row 0; in the second, 1001 fills that row and 1002 asks for
// row 1.
TEST_F(TheSkills, ANewcomersFirstSkillsReachTheRingThoughTheConnectionWasLost) {
    hold({});
    server.push(AvaterStageReadyEncoder{});
    pass(10s);
    for (const std::vector<int>& listed : {std::vector{1001}, {1001, 1002}}) {
        TestMap::relogin();
        hold(listed);
        if (listed.size() == 2) fill(skillOn(0, 1001));
        server.forget();
        server.push(AvaterStageReadyEncoder{});
        EXPECT_THAT(rowsAskedFor(), ElementsAre(int(listed.size()) - 1));
    }
}

// The record of a single skill doesn't count as a list. The three skills that follow are therefore
// the first list and ask for no rows.
TEST_F(TheSkills, AListThatComesLateHasNoNewSkillsThoughOneWasToldBefore) {
    server.push(AvaterStageReadyEncoder{});
    tell(SKILL_JOINTBLOW1, 1, 5); // its charge comes all the time
    hold({1001, 1002, 1003});
    server.push(AvaterStageReadyEncoder{});
    EXPECT_THAT(rowsAskedFor(), IsEmpty());
}

// The same 10 seconds pass as for the newcomer, but no list has come at all. Waiting alone must
// not make the skills of the later list new.
TEST_F(TheSkills, ALateListHasNoNewSkillsThoughTheLineBrokeBeforeIt) {
    server.push(AvaterStageReadyEncoder{});
    pass(10s);
    TestMap::relogin();
    hold({1001, 1002});
    for (const int row : {0, 1}) fill(skillOn(row, 1001 + row));
    server.forget();
    server.push(AvaterStageReadyEncoder{});
    EXPECT_THAT(rowsAskedFor(), IsEmpty());
}

TEST_F(TheSkills, ASummonNeverCastsContinuously) {
    // 3005 and 3010 are the summons. They must refuse continuous casting both from the skill's own
    // record and from the later switch, while 1004 accepts it.
    for (const int id : {1004, 3005, 3010}) {
        server.push(AvatarSkillAddDecoder{{.skillid = id, .level = 1, .boContinuousCasting = true, .isopen = true}});
        EXPECT_EQ(skills.find(id)->boContinuousCasting, id == 1004);
        server.push(stSkillSetCmd{id, true, true});
        EXPECT_EQ(skills.find(id)->boContinuousCasting, id == 1004);
        EXPECT_FALSE(skills.find(id)->isopen);
    }
}

TEST_F(TheSkills, ASwitchTellsTheServerWhatItsSkillNeeds) {
    constexpr MsgId cast = AvatorMagicEncoder::value, repeat = stSkillSetCmd::value, record = stUserSettingsEndecoder::value;
    hold({1001, 1003, 1004});
    // With this buff the stance of 1003 is already on. Switching it on sends just the settings,
    // and switching it off needs a cast.
    me().m_BuffMap[1003] = {};
    const struct {
        int skill;
        bool on;
        std::vector<MsgId> sent;
        bool isAutomatic;
    } cases[] = {{1001, true, {cast, record}, true},   {1003, true, {record}, true}, {1003, false, {cast, record}, false},
                 {1004, true, {repeat, record}, true}, {1007, true, {record}, true}, {1002, true, {}, false},
                 {3005, true, {record}, true},         {3010, false, {record}, true}};
    for (const auto& c : cases) {
        server.forget();
        switchMagic(c.skill, c.on);
        EXPECT_EQ(server.sentIds(), c.sent) << c.skill;
        EXPECT_EQ(UserSettings::getme().isAutoSkill(c.skill), c.isAutomatic) << c.skill;
    }
    // Choosing 3010 has switched the other summon off.
    EXPECT_FALSE(settinginfo().auto3005);

    server.close(); // the switch may have been lost with the connection, so it is sent again
    server.open();
    server.forget();
    Questions::getme().goOut();
    EXPECT_EQ(server.sent<stSkillSetCmd>().size(), 1u);
}

// Without a connection the choice is kept in `waiting`, and the cast goes out when the map is
// ready. `forget` follows `open`, so the single cast counted here comes from that moment.
TEST_F(TheSkills, AStanceThatWasChosenWithoutALineIsTakenOnTheWayBack) {
    hold({SKILL_PIERCE});
    server.close();
    switchMagic(SKILL_PIERCE, true);
    server.open();
    server.forget();
    server.push(AvaterStageReadyEncoder{});
    ASSERT_EQ(server.sent<AvatorMagicEncoder>().size(), 1u);
    EXPECT_EQ(server.sent<AvatorMagicEncoder>()[0].nMagicId, SKILL_PIERCE);
}

// Both skills are new, but only the shield is switched on by itself. Later both buffs are on the
// player: that stops the shield, while the poison may still be cast.
TEST_F(TheSkills, ANewShieldIsCastAutomaticallyWhileItIsDownAndANewPoisonIsNot) {
    tell(SKILL_SHIELD);
    tell(SKILL_POISON);
    EXPECT_TRUE(isCanMOFADUN());
    EXPECT_FALSE(isCanPoision());

    switchMagic(SKILL_POISON, true);
    for (const int id : {SKILL_SHIELD, SKILL_POISON}) me().m_BuffMap[id] = {};
    EXPECT_FALSE(isCanMOFADUN());
    EXPECT_TRUE(isCanPoision());
}

TEST_F(TheSkills, AJointAttackNeedsALivingHeroAFullGaugeAndATargetInRange) {
    // The first case is possible, and the next three each break one condition: gauge 499 instead
    // of 500, distance 7 instead of 6, a dead hero. Hero jobs 0 and 1 fail even at distance 1.
    const struct {
        int heroJob, level, gauge, distance;
        bool heroDead, possible;
    } cases[] = {{2, 1, 500, 6, false, true},  {2, 1, 499, 6, false, false}, {2, 1, 500, 7, false, false},
                 {2, 1, 500, 6, true, false},  {1, 1, 500, 1, false, false}, {0, 1, 500, 1, false, false},
                 {2, 77, 500, 1, false, false}}; // a level without a row
    for (const auto& c : cases) {
        tell(SKILL_JOINTBLOW2, c.level, c.gauge);
        me().currentHeroJob = c.heroJob;
        me().currentHeroDead = c.heroDead;
        // `&c - cases` is the index of the case, which needs `c` to be a reference into the array.
        // It gives each case a monster with an id of its own.
        me().setHitTarget(&see(monster(CreatureId(10 + (&c - cases)), start + MapCell{c.distance, 0})));
        EXPECT_EQ(isCanCoAttackSkill(), c.possible) << &c - cases;
    }
}

// The job alone isn't enough: the mage keeps the basic attack until the bolt is in its list.
TEST_F(TheSkills, AMageAttacksWithItsBoltOnceItHoldsIt) {
    auto mage = player(ownId, start, "我");
    mage.feature.common.Feature.job = enumCreature::JOB_WIZZARD;
    server.push(mage);
    EXPECT_EQ(me().nowSkillID(), SKILL_BASE);
    hold({SKILL_BOLT});
    EXPECT_EQ(me().nowSkillID(), SKILL_BOLT);
}

}
