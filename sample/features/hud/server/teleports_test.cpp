/*
 * Plays journeys between the sample's maps with a test client: a command that continues after a
 * map change, the price in stones, and the automatic hunt. After a journey the tests wait until
 * the map has the right number and is ready, then let some time pass before they check or go on.
 */
#include "app/TestClient.h"
#include "features/items/server/Belongings.h"
#include "game/items/ItemStore.h"
#include "game/map/gamemap.h"
#include "game/script/teleport.h"
#include "game/travel/Travel.h"

#include <gmock/gmock.h>

namespace hud {

TEST(SampleTravel, TheCommandOfATeleportGoesOnAfterTheMapChange) {
    TestClient game{PROG_GAME, TestClient::sampleServer};
    travel::Travel::getme().excuteScript("findpoint`1003`12`27");
    game.passUntil([] { return gamemap::getme().m_nMapID == 1003 && gamemap::getme().boisready; });

    game.pass(1s);
    // The search starts on map 1003 and must end on 1001, so the visit shows that the command
    // survived the journey.
    travel::Travel::getme().excuteScript("findnpc`2");
    game.passUntil([&] { return !game.server.sent<VisitNPCEncoder>().empty(); });
    EXPECT_EQ(gamemap::getme().m_nMapID, 1001);
}

TEST(SampleTravel, APaidJourneyTakesAStoneWhileThereAreAny) {
    constexpr int field = 1002, town = 1001;
    TestClient game{PROG_GAME, TestClient::sampleServer};
    const auto stones = [] { return items::ItemStore::getme().getItemCount(items::TRANS_ITEM); };
    game.pass(2s);
    Visitor& visitor = *game.realm().visitors.front();
    // Leaves exactly one stone for the three journeys.
    items::server::take(visitor, items::TRANS_ITEM, stones() - 1);
    // The unpaid journey keeps the stone, the paid one takes it, and the last arrives although
    // none is left.
    const struct {
        int map;
        bool isPaid;
        int stonesAfter;
    } journeys[] = {{field, false, 1}, {town, true, 0}, {field, true, 0}};
    for (const auto& [map, isPaid, stonesAfter] : journeys) {
        teleport({.destination = formatText("%d~30~30~", map), .isCostTrans = isPaid});
        game.passUntil([&] { return gamemap::getme().m_nMapID == map && gamemap::getme().boisready; });
        game.pass(1s);
        EXPECT_EQ(stones(), stonesAfter) << map;
    }
}

TEST(SampleTravel, AHuntWithoutMonstersInSightIsLedToTheWolves) {
    TestClient game{PROG_GAME, TestClient::sampleServer};
    travel::Travel::getme().excuteScript("findpoint`1002`9`50");
    game.passUntil([] { return gamemap::getme().m_nMapID == 1002 && gamemap::getme().boisready; });
    game.pass(1s);

    combat::AutoPlay::getme().SetAutoAttack(true);
    EXPECT_THAT(game.requests(), testing::Contains("GuaJi_ZhaoGuai()"));
    game.passUntil([&] { return !game.server.sent<AvatorMagicEncoder>().empty(); });
}

}
