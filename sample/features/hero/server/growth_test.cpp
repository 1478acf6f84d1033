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
    const auto ability = [&] { return server::abilityOf(visitor, server::companionsOf(visitor).job); };
    const struct {
        const char* request;
        int life, attack;
    } steps[] = {{"activeJingMai()", 25, 3},   {"saveGenius(0,4,3,0,1)", 0, 14}, {"cancelGenius(0,1,3)", 0, -14},
                 {"upgradeSoulPower()", 0, 1}, {"equipIntensify(1,3)", 0, 0}, // every third try fails
                 {"equipIntensify(1,3)", 0, 4}};
    for (const auto& [request, life, attack] : steps) {
        const stARpgAbility before = ability();
        player.ask(request);
        EXPECT_EQ(ability().nMaxHP - before.nMaxHP, life) << request;
        EXPECT_EQ(ability().nMaxDC - before.nMaxDC, attack) << request;
    }
}

}
