/*
 * Checks the positions and refusals that wearOnPlayer and wearOnHero return, mostly with rings of
 * chosen strength. The player's rings sit at 6 and 7, the warrior hero's at 34 and 35, the
 * wizard's at 44 and 45.
 */
#include "game/items/wearing.h"

#include "game/items/TestItems.h"
#include "game/items/Wearer.h"

#include <gtest/gtest.h>

namespace items {
namespace {

struct Wearing : testing::Test, TestItems {
    stItem ringAt(int position, int points) { return improved(item(u64(position), ring, position), points); }
    void callWarriorHero() {
        Wearers::getme().setOpenHero(enumCreature::JOB_WARRIOR, true);
        // Level 10 is enough for the plain rings but not for the ring of level 60, on which the
        // refusals rely.
        server.push(HeroInfoDecoder{.btHeroJob = i8(enumCreature::JOB_WARRIOR), .wHeroLvl = 10});
    }
};

TEST_F(Wearing, ARingAlwaysFindsASlot) {
    const struct {
        int left, right, offered;
        int onPlayer, onHero;
    } cases[] = {{5, 5, 9, 6, 34}, {6, 5, 9, 7, 34}, {9, 2, 5, 7, 35}, {9, 8, 1, 7, 34}};
    callWarriorHero();
    // In the second case the player gives up the 5 at 7, while the hero's 6 at 34 is the first to
    // be beaten. In the last, the 1 beats nothing and falls back on 34.
    for (const auto& c : cases) {
        wear({ringAt(6, c.left), ringAt(7, c.right), ringAt(34, c.left), ringAt(35, c.right)});
        EXPECT_EQ(wearOnPlayer(ringAt(1, c.offered)).position, c.onPlayer) << &c - cases;
        EXPECT_EQ(wearOnHero(ringAt(1, c.offered)).position, c.onHero) << &c - cases;
    }
}

TEST_F(Wearing, APieceThatTheCurrentHeroDoesNotNeedGoesToAnother) {
    callWarriorHero();
    Wearers::getme().setOpenHero(enumCreature::JOB_WIZZARD, true);
    wear({ringAt(34, 9), ringAt(35, 9), ringAt(44, 3)});
    // 45 is still empty. Once it holds a 4, the 3 at 44 is the weakest.
    EXPECT_EQ(wearOnHero(ringAt(1, 1)).position, 45);
    wear({ringAt(45, 4)});
    EXPECT_EQ(wearOnHero(ringAt(1, 1)).position, 44);
    // ringAt uses the position as the item's id, so id 34 is the ring at 34.
    server.push(BagItemDeleteDecoder{TYPE_EQUIP, {34}});
    EXPECT_EQ(wearOnHero(ringAt(1, 5)).position, 34) << "an empty hand comes first";
}

TEST_F(Wearing, ARefusalTellsWhy) {
    using enum WearChoice::Refusal;
    const stItem wizardsStaff = item(1, 2008, 0);
    const stItem tooHigh = item(2, ringOfLevel60, 1);
    EXPECT_EQ(wearOnPlayer(wizardsStaff).refusal, job);
    EXPECT_EQ(wearOnPlayer(tooHigh).refusal, level);
    EXPECT_EQ(wearOnHero(tooHigh).refusal, noHero);
    callWarriorHero();
    EXPECT_EQ(wearOnHero(wizardsStaff).refusal, heroNotOpen);
    EXPECT_EQ(wearOnHero(tooHigh).refusal, level);
    me().setLevel(60);
    EXPECT_EQ(wearOnPlayer(tooHigh).refusal, none);
}

}
}
