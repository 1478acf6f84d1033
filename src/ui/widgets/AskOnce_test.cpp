#include "ui/widgets/AskOnce.h"

#include "app/TestClient.h"

#include <gtest/gtest.h>

namespace {

TEST(AskOnce, ASecondTapPaysOnlyOnceThePlayerHasSeenTheAnswerOrNoneComes) {
    const struct {
        bool isAnswered;
        Milliseconds later;
        bool pays;
    } cases[] = {{true, 200ms, false}, {true, 500ms, true}, {false, 4s, false}, {false, 5s, true}};
    for (const auto& [isAnswered, later, pays] : cases) {
        TestClient game;
        const Scope screen;
        AskOnce purchase{screen};
        purchase.request("Buy");
        if (isAnswered) purchase.answered();
        game.pass(later);
        purchase.request("Buy");
        EXPECT_EQ(game.requests().size(), pays ? 2u : 1u) << isAnswered << later.count();
    }
}

}
