#include "ui/widgets/AskOnce.h"

#include "app/TestClient.h"

#include <gtest/gtest.h>

namespace {

// A notice is no answer: it may be about anything.
TEST(AskOnce, PaysAgainOnceTheServerHasDealtWithIt) {
    enum Reply { none, answer, notice, echo };
    const struct {
        Reply reply;
        Milliseconds later;
        bool pays;
    } cases[] = {{none, 10s, false}, {answer, 100ms, true}, {notice, 10s, false}, {echo, 0ms, true}};
    for (const auto& [reply, later, pays] : cases) {
        TestClient game;
        const Window::Hearing finger{game.window};
        AskOnce purchase;
        purchase.order("Buy");
        if (reply == answer) purchase.answered();
        if (reply == notice) game.script("ShowBtnTips`control`1,金币不足");
        if (reply == echo) game.dealWithAll();
        game.pass(later);
        purchase.order("Buy");
        EXPECT_EQ(game.requests().size(), pays ? 2u : 1u) << reply << later.count();
    }
}

}
