/*
 * Sends a player's requests to a realm with the features installed and checks how much each one
 * changes the hero's maximum life, attack and power. The rows run in order on the same player, so
 * each builds on what the earlier ones left.
 */
#include "features/hero/server/Companions.h"
#include "game/combat/state/records.h"
#include "server/TestGuest.h"

#include <gtest/gtest.h>

namespace hero {

TEST(SampleHero, GrowsByAllThatItIsGiven) {
    Host host;
    host.realm.installFeatures();
    Guest player = Guest::ready(host, "云无涯");
    Visitor& visitor = *host.realm.visitors.front();
    const int job = server::companionsOf(visitor).job;
    const auto ability = [&] { return server::abilityOf(visitor, job); };
    // Differences, not totals: the cancelled talent takes back the 14 attack that the saved one
    // gave.
    const struct {
        const char* request;
        int life, attack, power;
    } steps[] = {{"activeJingMai()", 25, 3, 172},   {"saveGenius(0,4,3,0,1)", 0, 14, 140}, {"cancelGenius(0,1,3)", 0, -14, -140},
                 {"upgradeSoulPower()", 0, 1, 34},  {"equipIntensify(1,3)", 0, 0, 0}, // the first of every three tries fails
                 {"equipIntensify(1,3)", 0, 4, 108}};
    for (const auto& [request, life, attack, power] : steps) {
        const stARpgAbility before = ability();
        player.ask(request);
        EXPECT_EQ(ability().nMaxHP - before.nMaxHP, life) << request;
        EXPECT_EQ(ability().nMaxDC - before.nMaxDC, attack) << request;
        EXPECT_EQ(server::powerOf(ability(), job) - server::powerOf(before, job), power) << request;
    }
}

}
