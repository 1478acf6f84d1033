/*
 * Tests that requests are refused without side effects: orders that make no sense at that moment
 * must cost nothing, and a player of too low a level must stay where he is.
 */
#include "features/items/server/Belongings.h"
#include "game/login/worldRecords.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

namespace instances {

TEST(SampleInstances, TakeNothingForNothing) {
    constexpr int scroll = 8101;
    // `entry` brings the player into an instance, `meanwhile` is an answer that changes the
    // situation there, and `order` is the request that must change nothing.
    const struct {
        std::string_view entry, meanwhile, order;
    } cases[] = {
        {"GeRenBoss_Enter(1)", "", "GeRenBoss_Enter(2)"},
        {"BZJ_Enter()(1)", "", "JiZhanBoss_ChuanSong(1401)"},
        {"Into_CLFuben(1)", "", "Into_CLFuben(2)"},
        {"Guide_Choose(1,1)", "Slain(4320,612)", "WorldBOSS_GuWu(1)"},
        {"Guide_Choose(1,1)", "Slain(4320,612)", "WorldBOSS_GuWu(2)"},
        {"DVG_JinRu()", "", "DVG_Finish()"},
        {"DVG_JinRu()", "DVG_TuiChu()", "DVG_LingQu_JingYan(2)"},
    };
    for (const auto& [entry, meanwhile, order] : cases) {
        Host host;
        host.realm.installFeatures();
        Guest player = Guest::ready(host, "云无涯");
        Visitor& visitor = *host.realm.visitors.front();
        // With five scrolls in the bag, an order can't leave them untouched merely because there
        // are none.
        items::server::give(visitor, scroll, 5);
        player.ask(std::string{entry});
        player.say(AvaterStageReadyEncoder{});
        // Makes sure that the entry worked; otherwise the order would be tested outside of the
        // instance.
        ASSERT_NE(visitor.variable("map"), "1001") << entry;

        visitor.answer(meanwhile);
        const auto& own = visitor.role.state<items::server::Belongings>();
        const auto state = [&] {
            // The tuple holds copies, so `before` doesn't follow later changes. Both kinds of gold
            // are added up, so only their sum is compared.
            return std::tuple{visitor.role.variables, own.gold + own.boundGold, own.money, own.count(scroll)};
        };
        const auto before = state();
        player.ask(std::string{order});
        EXPECT_TRUE(state() == before) << order;
    }
}

TEST(SampleInstances, RefuseWhoIsBelowTheLevelThatTheyName) {
    Host host;
    host.realm.installFeatures();
    Guest player = Guest::ready(host, "苏映雪"); // of level 35
    for (const char* entry : {"CTG_JinRu()", "JQBG_JINRU()", "JLSD_jinru()", "MoYuMoveToMap()", "DVG_JinRu()",
                              "YeZhanMoveToMap()", "LimitActivitiesJoin(8)"}) {
        player.ask(entry);
        EXPECT_EQ(host.realm.visitors.front()->self.place.map, 1001) << entry;
    }
}

}
