/*
 * Checks that what the realm grants or inflicts reaches the player. The first two tests give
 * orders through a client, let time pass and compare the player's values; the third lets a guest
 * die and logs the same role in again. Two of them also break the connection, to see that the news
 * or the remaining time outlasts it.
 */
#include "app/TestClient.h"
#include "features/combat/server/Arena.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

namespace combat {

TEST(SampleStrength, EachUpgradeGivesWhatItsScreenPromises) {
    const struct {
        const char *name, *arguments;
        int power, attack, life;
    } upgrades[] = {
        {"equipIntensify", "0,3", 0, 0, 0}, // the first of every three tries fails
        {"equipIntensify", "0,3", 108, 4, 0},
        {"SoulStoneActive", "0,8,1", 0, 0, 0},
        {"upgradeSoulStone", "0,8,1,0", 30, 0, 30},
        {"activePlayerWing", "", 448, 14, 120},
        {"advancePlayerWing", "", 148, 4, 40},
        {"exchangeXiuWei", "0", 0, 0, 0},
        {"zhuanSheng", "0", 428, 12, 120},
        {"upgradeWarSoul", "1", 10, 1, 0},
        {"shuxingxitong_shengji", "characterDialog`33", 12, 0, 0},
        {"activeSpecialRing", "1", 980, 24, 350},
    };
    TestClient game{PROG_GAME, TestClient::sampleServer};
    game.pass(2s);
    const MainPlayer& player = MainPlayer::getme();
    // The rows share one client and run in this order. The numbers are differences from the state
    // just before each order, not totals, so moving a row can change its result, as with the two
    // tries of `equipIntensify`.
    for (const auto& [name, arguments, power, attack, life] : upgrades) {
        const i64 powerBefore = player.fightPower.get();
        // This has to be a copy: `player.ability` changes in place, and a reference would make
        // each difference 0.
        const stARpgAbility before = player.ability;
        order(name, arguments);
        game.pass(1s);
        const stARpgAbility& now = player.ability;
        EXPECT_EQ(player.fightPower.get() - powerBefore, power) << name;
        EXPECT_EQ(now.nMaxDC - before.nMaxDC, attack) << name;
        EXPECT_EQ(now.nMaxHP - before.nMaxHP, life) << name;
        EXPECT_EQ(player.health().m_nMaxHp, now.nMaxHP) << name;
    }
}

TEST(SampleStrength, APillLengthensItsBoostWhichOutlastsALostLine) {
    constexpr int doublingPill = 501, triplingPill = 502, doubling = 6010, tripling = 6011, hour = 3600;
    TestClient game{PROG_GAME, TestClient::sampleServer};
    game.pass(2s);
    const auto& buffs = MainPlayer::getme().m_BuffMap;
    const auto timeOf = [&](int buff) { return buffs.contains(buff) ? buffs.at(buff).nBuffTime : 0; };
    order("LoopUseItem", triplingPill, 1);
    game.pass(1s);
    EXPECT_EQ(timeOf(tripling), hour);
    order("LoopUseItem", doublingPill, 2);
    game.pass(1s);
    // A pill of another kind ends the running boost, while two of the same kind add up: 2 * 3600 =
    // 7200 seconds.
    EXPECT_EQ(timeOf(tripling), 0);
    EXPECT_EQ(timeOf(doubling), 2 * hour);

    game.realm().scenario.gone = true;
    game.passUntil([] { return Session::getme().isReconnect; });
    game.realm().scenario.gone = false;
    // A value below 7200 shows that the time ran on instead of starting afresh. More than 3600
    // shows that the second pill's hour wasn't lost.
    game.passUntil([&] { return timeOf(doubling) > 0 && timeOf(doubling) < 2 * hour; });
    EXPECT_GT(timeOf(doubling), hour);
}

TEST(SampleDeath, IsToldWithItsKillerWhenTheLineIsBack) {
    for (const bool terse : {false, true}) {
        Host host;
        host.realm.installFeatures();
        host.realm.scenario.terse = terse;
        SampleRole& role = host.realm.roles.front();
        {
            // The inner block ends this guest's life before the second login. `player` refers to
            // his visitor and mustn't be used after it.
            Guest victim = Guest::ready(host, role.info.szName);
            const auto wolf = std::ranges::find_if(host.realm.world.inhabitants(), server::isMonster);
            const Inhabitant& player = host.realm.visitors.front()->self;
            while (server::isAlive(player)) host.realm.state<server::Arena>().hit(victim.id, wolf->id, 1'000'000, 0);
            victim.listen(0ms);
        }
        // Marks the role by hand as one that lost its line, so that the next login counts as a
        // return.
        role.wasCutOff = true;
        const Guest victim = Guest::ready(host, role.info.szName);
        EXPECT_THAT(victim.commands(), testing::Contains(testing::HasSubstr("reviveDialog`1+野狼"))) << terse;
    }
}

}
