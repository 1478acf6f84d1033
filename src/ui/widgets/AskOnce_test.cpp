#include "ui/widgets/AskOnce.h"

#include "app/TestClient.h"

#include <gtest/gtest.h>

namespace {

TEST(AskOnce, PaysAgainOnceThereIsAnAnswerOrNoneComes) {
    enum Reply { none, answer, refusal };
    const struct {
        Reply reply;
        Milliseconds later;
        bool pays;
    } cases[] = {{none, 4s, false}, {none, 5s, true}, {answer, 200ms, true}, {refusal, 200ms, true}};
    for (const auto& [reply, later, pays] : cases) {
        TestClient game;
        const Scope screen;
        AskOnce purchase{screen};
        purchase.order("Buy");
        if (reply == answer) purchase.answered();
        if (reply == refusal) game.script("ShowBtnTips`control`1,金币不足");
        game.pass(later);
        purchase.order("Buy");
        EXPECT_EQ(game.requests().size(), pays ? 2u : 1u) << reply << later.count();
    }
}

}
