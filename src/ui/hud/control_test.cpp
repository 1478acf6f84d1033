/*
 * Plays the HUD through a test client with simulated taps, touches and server messages, and checks
 * the hunt's state and the player's cell.
 */
#include "app/TestClient.h"
#include "game/creatures/MainPlayer.h"
#include "game/map/TestMap.h"
#include "ui/hud/control.h"

#include <gtest/gtest.h>

namespace {

TEST(Hud, TheHuntButtonStartsTheHuntEvenWithoutAMonsterAndStopsIt) {
    TestClient game;
    // The same tap switches the hunt on in the first round and off in the second.
    for (const bool hunts : {true, false}) {
        game.tap("control", 33);
        game.pass(1s);
        EXPECT_EQ(combat::AutoPlay::getme().m_boAutoHoot(), hunts);
    }
}

TEST(Hud, TheJoystickWalksThePlayerUntilItLosesItsThumb) {
    TestClient game;
    game.server.push(AvaterStageReadyEncoder{});
    const MainPlayer& me = MainPlayer::getme();
    const MapCell start = me.cell();
    const Point stick = placeToTap("control", 19);

    game.touch(Touch::began, stick);
    game.touch(Touch::moved, stick + Point{10, 0});
    EXPECT_EQ(me.newCell(), start) << "so near its centre the stick rests";
    game.touch(Touch::moved, stick + Point{80, 0});
    EXPECT_EQ(me.newCell(), (start + MapCell{1, 0}));
    game.passUntil([&] { return me.cell() == start + MapCell{2, 0}; });

    // No `Touch::ended` was sent, so the thumb still lies on the stick while the map loads. The
    // player must nevertheless stay at `start` afterwards.
    game.server.push(TestMap::record(TestMap::field, start));
    TestMap::finishLoading(game);
    game.server.push(AvaterStageReadyEncoder{});
    game.pass(1s);
    EXPECT_EQ(me.newCell(), start);
}

}
