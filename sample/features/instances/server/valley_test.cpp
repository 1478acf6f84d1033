/*
 * Checks that a valley visit stands still while its player is disconnected and is resumed when he
 * returns.
 */
#include "game/login/worldRecords.h"
#include "server/TestGuest.h"

#include <gmock/gmock.h>

namespace instances {

TEST(SampleValley, WaitsForAPlayerWhoseLineBreaks) {
    const std::string role = "云无涯";
    Host host;
    host.realm.installFeatures();
    {
        Guest player = Guest::ready(host, role);
        player.ask("DVG_JinRu()");
        player.say(AvaterStageReadyEncoder{});
        player.ask("DVG_BEGIN_SG()");
        for (int second = 0; second < 5; ++second) player.listen(1s);
        EXPECT_THAT(player.commands(), testing::Not(testing::Contains(testing::HasSubstr(R"("CUR_BOSHU": 0)"))));
    }
    // With a wolf every 2 seconds, these 10 seconds would bring later waves if the visit went on
    // without him; wave 2 shows that it didn't.
    host.clock.pass(10s);
    host.server.poll(host.clock.now());
    const Guest player = Guest::ready(host, role);
    EXPECT_THAT(player.commands(), testing::Contains(testing::HasSubstr(R"("CUR_BOSHU": 2)")));
}

}
