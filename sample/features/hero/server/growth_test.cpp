#include "features/hero/server/Companions.h"
#include "game/combat/state/records.h"
#include "server/TestGuest.h"

#include <gtest/gtest.h>

namespace hero {

TEST(SampleHero, GrowsByItsMeridiansAndTalents) {
    Host host;
    host.realm.installFeatures();
    Guest player = Guest::ready(host, "云无涯");
    const auto ability = [&] { return server::abilityOf(*host.realm.visitors.front(), 1); };
    const struct {
        const char* request;
        int life, attack;
    } steps[] = {{"activeJingMai()", 25, 3}, {"saveGenius(0,4,3,0,1)", 0, 14}, {"cancelGenius(0,1,3)", 0, -14}};
    for (const auto& [request, life, attack] : steps) {
        const stARpgAbility before = ability();
        player.ask(request);
        EXPECT_EQ(ability().nMaxHP - before.nMaxHP, life) << request;
        EXPECT_EQ(ability().nMaxDC - before.nMaxDC, attack) << request;
    }
}

}
