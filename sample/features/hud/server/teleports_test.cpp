#include "app/TestClient.h"
#include "game/hud/Travel.h"
#include "game/map/gamemap.h"

#include <gmock/gmock.h>

namespace hud {

TEST(SampleTravel, TheCommandOfATeleportGoesOnAfterTheMapChange) {
    TestClient game{PROG_GAME, TestClient::sampleServer};
    Travel::getme().excuteScript("findpoint`1003`12`27");
    game.passUntil([] { return gamemap::getme().m_nMapID == 1003 && gamemap::getme().boisready; });

    game.pass(1s);
    Travel::getme().excuteScript("findnpc`2");
    game.passUntil([&] { return !game.server.sent<VisitNPCEncoder>().empty(); });
    EXPECT_EQ(gamemap::getme().m_nMapID, 1001);
}

TEST(SampleTravel, AHuntWithoutMonstersInSightIsLedToTheWolves) {
    TestClient game{PROG_GAME, TestClient::sampleServer};
    Travel::getme().excuteScript("findpoint`1002`9`50");
    game.passUntil([] { return gamemap::getme().m_nMapID == 1002 && gamemap::getme().boisready; });
    game.pass(1s);

    combat::AutoPlay::getme().SetAutoAttack(true);
    EXPECT_THAT(game.requests(), testing::Contains("GuaJi_ZhaoGuai()"));
    game.passUntil([&] { return !game.server.sent<AvatorMagicEncoder>().empty(); });
}

}
