/*
 * Checks that PendingPurchases gives each outcome to the right purchase, and that a pause of the
 * program doesn't make it give up too early. The first test pushes outcomes in the order of the
 * purchases; the second lets the clock run on while an item's message waits in the socket.
 */
#include "game/shops/PendingPurchases.h"

#include "game/items/TestItems.h"
#include "game/shops/purchases.h"

#include <gmock/gmock.h>

namespace shops {

TEST(PendingPurchases, ARefusalEndsOnlyTheWaitThatItIsAbout) {
    constexpr int bought = 0, bagIsFull = 3, ore = 200, feather = 619, potion = 101;
    constexpr int own = 0; // the player's purchase, which nobody waits for
    const struct {
        std::vector<int> purchases, outcomes, lost;
    } cases[] = {{{ore}, {bagIsFull}, {ore}},
                 {{ore}, {bought}, {}},
                 {{own, ore}, {bagIsFull}, {}},
                 {{own, ore}, {bagIsFull, bagIsFull}, {ore}},
                 {{ore, feather}, {bought, bagIsFull}, {feather}}};
    for (const auto& c : cases) {
        items::TestItems game;
        PendingPurchases& pending = PendingPurchases::getme();
        // `buy` does nothing until the bag is complete, so an empty one is delivered first.
        game.give({});
        buyItemFromMall(potion); // its outcome gets lost
        // After this wait the next purchase drops the lost one from the queue. Otherwise the first
        // outcome would be taken for the potion's.
        game.pass(PendingPurchases::patience);

        std::vector<int> lost;
        const Scope scope;
        scope.listen(pending.lost, [&](int itemId) { lost.push_back(itemId); });
        for (const int itemId : c.purchases) {
            if (itemId == own) buyItemFromMall(potion);
            else pending.buy(itemId, 5);
        }
        for (const int outcome : c.outcomes) game.server.push(stToNpcCancel{stToNpcCancel::mallPurchase, i8(outcome)});
        // Far shorter than `patience`, so a loss counted here comes from a refusal and not from a
        // deadline.
        game.pass(100ms);
        EXPECT_EQ(lost, c.lost) << testing::PrintToString(c.purchases) << testing::PrintToString(c.outcomes);
    }
}

TEST(PendingPurchases, WhatCameWhileTheProgramStoodStillIsNotLost) {
    constexpr int ore = 200;
    // The two leads make the pause end on either kind of frame. If it ends on one without
    // messages, only the extra frame that `buy` allows saves the purchase.
    for (const Milliseconds lead : {0ms, TestClient::frameTime}) { // only every second frame handles messages
        items::TestItems game;
        PendingPurchases& pending = PendingPurchases::getme();
        game.give({});
        int lost = 0, arrived = 0;
        const Scope scope;
        scope.listen(pending.lost, [&](int) { ++lost; });
        scope.listen(pending.arrived, [&](int) { ++arrived; });
        pending.buy(ore, 5);
        game.pass(lead);
        game.socket.arrive(FrameWriter{}.frame(BagItemUpdateDecoder{items::TYPE_BAG, game.item(1, ore, 0, 5).record()}));
        game.clock.pass(1min);
        game.pass(100ms);
        EXPECT_EQ(std::pair(lost, arrived), std::pair(0, 1));
    }
}

}
