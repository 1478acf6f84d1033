/*
 * Uses items in a simulated game and checks which requests, sounds and cooldowns follow. `pass`
 * moves the clock, so the limits of a cooldown can be tested to within 100ms. One test is about
 * interface sounds alone.
 */
#include "game/creatures/sounds.h"
#include "game/items/ItemUse.h"
#include "game/items/TestItems.h"

#include <gmock/gmock.h>

namespace items {

TEST(ItemUse, SomeItemsTakeARouteOfTheirOwn) {
    const struct {
        // `fill` is the jade's experience out of 10, so only the last case has a full one.
        int baseId, fill;
        bool sendsUse;
        std::string request, sound;
    } cases[] = {
        {101, 0, true, "", "sound_sys_hys"},
        {416, 0, true, "", "sound_sys_sjcsj"},
        {329, 0, false, "xfxmove"},
        {20060, 0, true, "xfxmove"},
        {398, 5, true},
        {398, 10, true, "SendExpYuTodayCount"},
    };
    TestItems game;
    for (const auto& c : cases) {
        SCOPED_TRACE(c.baseId);
        // Item 398 is used in two cases running, and the least cooldown of 1s has to be over
        // before the second.
        game.pass(1s);
        // Forgets what the earlier cases sent and played, so that index 0 below belongs to this
        // case.
        game.server.forget();
        game.sounds.effects.clear();
        EXPECT_TRUE(ItemUse::getme().useItem({.i64ItemID = {7}, .dwBaseID = c.baseId, .curExp = c.fill, .maxExp = 10}));
        EXPECT_EQ(game.server.sent<AvatarUseItemEncoder>().size(), c.sendsUse ? 1u : 0u);
        // Compares the name before the bracket and leaves out the arguments.
        EXPECT_EQ(game.requests().empty() ? "" : Fields<'('>{game.requests()[0]}[0], c.request);
        EXPECT_EQ(game.sounds.effects.empty() ? "" : game.sounds.effects[0].first, c.sound);
    }
}

TEST(InterfaceSounds, AQuestSilencesALevelUpForTwoSeconds) {
    TestItems game;
    const auto levelUps = [&] {
        return std::ranges::count_if(game.sounds.effects, [](const auto& each) { return each.first == "sound_sys_shengji"; });
    };
    playSound("sound_sys_renwu");
    playSound("sound_sys_shengji");
    game.pass(2100ms);
    // Still 0 after 2.1 seconds: the silenced sound is dropped, not put off until later.
    EXPECT_EQ(levelUps(), 0);
    playSound("sound_sys_shengji");
    EXPECT_EQ(levelUps(), 1);
}

TEST(ItemUse, AllStacksCoolDownTogetherForTheRowsTime) {
    constexpr int returnScroll = 416;
    TestItems game;
    ItemUse& use = ItemUse::getme();
    EXPECT_TRUE(use.useItem(game.item(1, returnScroll, 0)));
    // The cooldown lasts 3000ms: another stack of the same scroll is refused at 2900ms and
    // accepted at 3000ms.
    game.pass(2900ms);
    EXPECT_FALSE(use.useItem(game.item(2, returnScroll, 1)));
    game.pass(100ms);
    EXPECT_TRUE(use.useItem(game.item(2, returnScroll, 1)));
    // Index 1 is the use after the cooldown, because the refused attempt sent nothing.
    EXPECT_EQ(game.server.sent<AvatarUseItemEncoder>().at(1).dwCretTmpId, i32(game.me().id()));
}

TEST(ItemUse, WhatCouldNotBeUsedDoesNotCoolDown) {
    TestItems game;
    // With the connection closed the request fails, `useItem` returns false, and no cooldown may
    // be left behind.
    game.server.close();
    EXPECT_FALSE(ItemUse::getme().useItem(game.item(1, game.potion, 0)));
    EXPECT_FALSE(ItemUse::getme().isColdIng(game.potion));
}

TEST(ItemUse, AnExperienceItemWaitsWhileARivalBuffRuns) {
    constexpr int doubled = 501, tripled = 502, doubledForLonger = 503;
    TestItems game;
    EXPECT_EQ(ItemUse::getme().itemOfRivalBuff(tripled), 0);
    game.me().m_BuffMap[6010] = {};
    // Only the last item has a rival. The potion gives no experience buff, and the buffs of the
    // other two don't conflict with the running 6010.
    for (const auto& [used, rival] : {std::pair{doubled, 0}, {doubledForLonger, 0}, {game.potion, 0}, {tripled, doubled}})
        EXPECT_EQ(ItemUse::getme().itemOfRivalBuff(used), rival) << used;
    game.give({game.item(1, tripled, 0)});
    ItemUse::getme().useItem(game.item(1, tripled, 0));
    // Lets the least cooldown of 1s pass, so that it isn't what keeps `useMany` from sending.
    game.pass(1s);
    ItemUse::getme().useMany(tripled, 1);
    // Neither way of using the item may reach the server before the player has answered.
    EXPECT_THAT(game.server.sent<AvatarUseItemEncoder>(), testing::IsEmpty());
    EXPECT_THAT(game.requests(), testing::IsEmpty());
}

}
