/*
 * Runs a countdown of 3 seconds, once untouched and once with a tap at 2, and expects a single
 * transfer request each time.
 */
#include "app/TestClient.h"

#include <gtest/gtest.h>

TEST(BossSkip, AsksForTheTransferOnce) {
    for (int tappedAt : {0, 2}) { // 0: never
        TestClient game;
        game.script("opendialog`BossSkip`1`3");
        for (int left = 3; left > 0; --left) {
            if (left == tappedAt) game.tap("BossSkip", 5);
            game.pass(1s);
        }
        EXPECT_EQ(game.requests(), std::vector{"BZJ_EnterOtherFuBen()"s});
    }
}
