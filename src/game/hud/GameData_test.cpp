/*
 * Feeds server messages to the shared `GameData` and checks what its getters return afterwards.
 * The levels of equipment, soul stones and fight souls arrive as script text through `tell`, the
 * boss statuses as binary records through `server.push`. The last test follows which values
 * survive a map change and which a new login clears.
 */
#include "game/hud/GameData.h"

#include "game/combat/autoplay/TestFight.h"

#include <gmock/gmock.h>

namespace hud {

namespace {

struct CachedValues : testing::Test, combat::TestFight {
    GameData& data = GameData::getme();
    void tell(int code, const std::string& json) { script(formatText("equipStrenLvls`%d`%s", code, json)); }
    EquipLevels::Stones stonesAt(int pos, int type = 0) const {
        // Steps count from 1, so the element at index 0 holds step 1.
        EquipLevels::Stones all;
        for (int step = 1; int& level : all) level = data.levels(type).getSoulStoneSubPosLvl(pos, step++, true);
        return all;
    }
};

}

TEST_F(CachedValues, StrengtheningChangesOnlyThePositionsNamed) {
    // A level may come as a number or as text. The second message replaces 4 by 5 at position 3
    // and leaves position 2 alone; 10 and -1 lie outside positions 0 to 9 and change nothing.
    tell(1, R"({"2": 7, "3": "4"})");
    tell(1, R"({"3": 5, "10": 1, "-1": 1})");
    tell(3, R"({"type": 1, "pos": 9, "lvl": 2})");
    EXPECT_TRUE(std::ranges::equal(data.levels().strenLvls(), std::array{0, 0, 7, 5, 0, 0, 0, 0, 0, 0}));
    EXPECT_EQ(data.levels(1).getStrenLvl(9), 2);
}

TEST_F(CachedValues, SoulStoneStepsLockAndUnlock) {
    using Stones = EquipLevels::Stones;
    // A single step that comes before the whole list has no effect.
    tell(5, R"({"type": 0, "pos": 0, "step": 1, "lvl": 9})");
    EXPECT_EQ(stonesAt(0), Stones{});

    expectError("soul stones"); // the message has only position 0, which is stored before the error
    tell(
        4,
        R"({"playerlvl": [{"1": 3, "2": 3, "3": 2, "4": 8}], "openlvl": {"0": {"yuanbao": 50, "item": {"index": 7, "num": 2}}}})");
    // -1 marks a locked step. Step 3 is only at 2, so step 4 stays locked despite the 8 in the
    // message, and the total is 3 + 3 + 2 = 8.
    EXPECT_EQ(stonesAt(0), (Stones{3, 3, 2, -1, -1, -1}));
    EXPECT_EQ(stonesAt(0, 1), (Stones{0, 0, 0, -1, -1, -1}));
    EXPECT_EQ(data.levels().getTotalStoneSoulLvl(), 8);
    ASSERT_TRUE(data.getSoulOpenLvls(0));
    EXPECT_EQ(data.getSoulOpenLvls(0)->itemId, 7);
    EXPECT_FALSE(data.getSoulOpenLvls(1));

    // With the first three steps at 3, step 4 opens at 0, not at the 8 told earlier. Once all four
    // reach 4, step 5 opens.
    tell(5, R"({"type": 0, "pos": 0, "step": 3, "lvl": 3})");
    EXPECT_EQ(stonesAt(0), (Stones{3, 3, 3, 0, -1, -1}));
    for (int step = 1; step <= 4; ++step) tell(5, formatText(R"({"type": 0, "pos": 0, "step": %d, "lvl": 4})", step));
    EXPECT_EQ(stonesAt(0), (Stones{4, 4, 4, 4, 0, -1}));
}

TEST_F(CachedValues, BothBraceletsShareAFightSoul) {
    tell(6, R"({"totallvl": 15, "1": 1, "2": 2, "3": 3, "4": 4, "5": 5, "7": 7})");
    EXPECT_EQ(data.fightSoulLvl, 15);
    EXPECT_EQ(data.getFightSoulLvl(4), 5);
    EXPECT_EQ(data.getFightSoulLvl(5), 5);
    EXPECT_EQ(data.getFightSoulLvl(GameData::transRealPos(7)), 0) << "the slots end at the first gap";
}

TEST_F(CachedValues, EachBossStatusReplacesTheLastAndARequestForgetsIt) {
    server.push(stGlobalGetBossStatusRet{.bosses = {{.bossId = 7, .nowHp = 1}, {.bossId = 9}}});
    server.push(stGlobalGetBossStatusRet{.bosses = {{.bossId = 8, .nowHp = 30}, {.bossId = 9, .nowHp = 50}}});
    EXPECT_FALSE(data.bossStauts.get().contains(7));
    EXPECT_EQ(data.bossStauts.get().at(9).nowHp, 50u);

    // The request empties the stored list at once, before an answer comes.
    data.getBossStatus(ThisRole::getme());
    EXPECT_EQ(server.sent<stGlobalGetBossStatus>().size(), 1u);
    EXPECT_TRUE(data.bossStauts.get().empty());
}

TEST_F(CachedValues, TheLevelsAreAskedForOnceAfterEachLogin) {
    const auto askedOnEntering = [&](int map) {
        // Drops what was recorded before, so that the count covers this arrival only.
        server.forget();
        server.push(TestMap::record(map, start, me().id()));
        TestMap::finishLoading(*this);
        return std::ranges::count(requests(), "soulStoneLevel()");
    };
    tell(1, R"({"2": 7})");
    data.hasCharged = data.isHvdAct = true;
    EXPECT_EQ(askedOnEntering(TestMap::field), 0);
    EXPECT_FALSE(data.isHvdAct);
    EXPECT_TRUE(data.hasCharged);

    TestMap::relogin();
    EXPECT_EQ(data.levels().getStrenLvl(2), 0);
    EXPECT_FALSE(data.hasCharged);
    EXPECT_EQ(askedOnEntering(TestMap::cave), 1);
}

}
