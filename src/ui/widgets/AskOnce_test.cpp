/*
 * Checks when a second order with another argument goes out after the first. Each case runs one
 * event on a fresh game between two orders of "Claim", then counts the requests that were sent.
 */
#include "ui/widgets/SingleOrder.h"

#include "app/TestClient.h"

#include <gtest/gtest.h>

namespace {

TEST(SingleOrder, OrdersOtherWordsOnceThePlayerCouldSeeWhatCameOfTheFirst) {
    const struct {
        const char* meanwhile;
        std::function<void(TestClient&)> happens;
        bool ordersBoth;
    } cases[] = {
        {"nothing", [](TestClient& game) { game.pass(9s); }, false},
        {"an answer", [](TestClient& game) { game.answer(); }, true},
        {"an answer that he hasn't read",
         [](TestClient& game) { game.pass(20ms), game.script("ShowBtnTips`control`1,金币不足"), game.pass(100ms); }, false},
        {"a younger ping's echo", [](TestClient& game) { game.dealWithAll(); }, true},
    };
    for (const auto& [meanwhile, happens, ordersBoth] : cases) {
        TestClient game;
        const Window::Hearing finger{game.window};
        SingleOrder reward;
        reward.order("Claim", 1);
        happens(game);
        reward.order("Claim", 2);
        // One request means that the second order was held back, two that both went out.
        // `meanwhile` names the case that failed.
        EXPECT_EQ(game.requests().size(), ordersBoth ? 2u : 1u) << meanwhile;
    }
}

}
