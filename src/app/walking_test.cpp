/*
 * Walks the player through a sample game whose server runs inside the test, and breaks the
 * connection on the way. The tests change the realm's scenario or the server, let game time pass
 * until the client has reacted, and then compare the client's singletons with what the server
 * holds. Town brings a client into the game; the test of the castle's map uses a bare TestClient
 * and enters its maps itself.
 */
#include "app/TestClient.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/PlayerController.h"
#include "game/map/MapView.h"
#include "game/map/TestMap.h"
#include "game/map/gamemap.h"
#include "server/Realm.h"

#include <gmock/gmock.h>

namespace {

struct Town : TestClient {
    explicit Town(int crowd) : TestClient(PROG_SELCHAR, sampleServer) {
        // The crowd is set before the game is entered, so that it is there from the first moment.
        realm().world.crowd = crowd;
        goOnTo(PROG_GAME);
    }

    void walkBy(MapCell way) {
        // The goal is fixed before the tap, because the player's cell changes while he walks.
        const MapCell goal = MainPlayer::getme().cell() + way;
        tap(MapView::getme().toStage(centreOfCell(goal)));
        passUntil([&] { return MainPlayer::getme().cell() == goal; });
    }
};

TEST(Walking, GoesOnAfterALostConnection) {
    Town game{0};
    const Session& session = Session::getme();
    game.walkBy({0, 3});
    const CreatureId before = MainPlayer::getme().id();

    game.realm().scenario.gone = true;
    game.passUntil([] { return Session::getme().isReconnect; });
    game.realm().scenario.gone = false;
    game.passUntil([&] {
        // This is checked on every round of waiting, so no other dialog may show up even briefly
        // while the client reconnects.
        EXPECT_THAT(namesOfDialogsOnScreen(), testing::ElementsAre("control"));
        return !session.isReconnect && gamemap::getme().boisready;
    });
    game.pass(100ms);
    // The new id proves that the player was entered anew, and did not merely stay on the screen.
    EXPECT_NE(MainPlayer::getme().id(), before);
    // The walk by {0, 3} led here from {30, 30}, and the place must survive the new entry.
    EXPECT_EQ(MainPlayer::getme().cell(), (MapCell{30, 33}));
    EXPECT_TRUE(CreatureManager::getme().GetNpcByID(1));
    EXPECT_TRUE(CreatureManager::getme().NowProcessPlayer().empty()) << "no double of the player";

    game.walkBy({3, 0});
    // This asks the server's record instead of the client: {30, 33} and {3, 0} make {33, 33}.
    EXPECT_EQ(game.realm().roles.front().place.cell, (MapCell{33, 33}));
}

TEST(Walking, ToAPlaceOnTheMinimapOutlastsALostConnection) {
    const MapCell goal{33, 33};
    // The order is given either half a second before the line breaks, or while it is broken.
    for (const bool beginsWithoutLine : {false, true}) {
        Town game{0};
        const auto begin = [&] { PlayerController::getme().goTo({TestMap::town, goal}); };
        if (!beginsWithoutLine) begin();
        game.pass(500ms);
        game.realm().scenario.gone = true;
        game.passUntil([] { return Session::getme().isReconnect; });
        if (beginsWithoutLine) begin();
        game.realm().scenario.gone = false;
        game.passUntil([&] { return MainPlayer::getme().cell() == goal; });
    }
}

TEST(Walking, OntoACastlesMapTellsItsScript) {
    TestClient game;
    // Entering 1003 must send no such request, entering 1002 exactly one.
    for (const auto& [map, requests] : {std::pair{1003, 0}, {1002, 1}}) {
        TestMap::enter(game, map);
        EXPECT_EQ(std::ranges::count(game.requests(), "HalvardMapChange()"), requests);
    }
    TestMap::enter(game, 1003);
    game.server.close();
    game.server.forget();
    TestMap::enter(game, 1002); // as if the map's record had been the last message before the connection broke
    game.comeBack();
    EXPECT_EQ(std::ranges::count(game.requests(), "HalvardMapChange()"), 1);
}

TEST(Walking, OthersGlideFromStepToStep) {
    Town game{1};
    game.passUntil([] { return !CreatureManager::getme().NowProcessPlayer().empty(); });
    // The reference is held through all the frames below, so the walker has to stay in view.
    const BaseCreature& walker = *CreatureManager::getme().NowProcessPlayer().front();
    game.pass(3s); // a player who appears while walking needs a step or two to reach his usual speed

    // In each of 500 frames the longer of the two movements must be 1 to 4 points: 0 would be a
    // halt, 5 a jump. The first bad frame ends the test.
    for (int frames = 0; frames < 500; ++frames) {
        const Point was = walker.drawPoint();
        game.pass(game.frameTime);
        const Point moved = walker.drawPoint() - was;
        ASSERT_EQ(walker.nState(), enumCreature::STATE_RUN) << frames;
        ASSERT_THAT(std::max(std::abs(moved.x), std::abs(moved.y)), testing::AllOf(testing::Ge(1), testing::Le(4))) << frames;
    }
}

}
