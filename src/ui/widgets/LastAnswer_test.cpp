#include "ui/widgets/LastAnswer.h"

#include "app/TestClient.h"
#include "game/login/records.h"

#include <gtest/gtest.h>

namespace {

TEST(LastAnswer, ComesBehindTheAnswersToEarlierQuestions) {
    TestClient game;
    const Scope screen;
    LastAnswer price;
    EXPECT_TRUE(price.answered()) << "told unasked";
    game.dealWithAll();
    for (const int suit : {2, 3}) price.ask(screen, "Price", suit), game.pass(50ms);
    EXPECT_FALSE(price.answered());
    game.dealWithAll();
    EXPECT_TRUE(price.answered());
}

TEST(LastAnswer, IsNotMissedIfTheServerEchoesLate) {
    TestClient game;
    const Scope screen;
    LastAnswer price;
    game.dealWithAll();
    for (const int suit : {2, 3}) price.ask(screen, "Price", suit), game.pass(50ms);
    EXPECT_FALSE(price.answered());
    EXPECT_TRUE(price.answered());
}

TEST(LastAnswer, IsNotMissedIfTheServerLeavesPingsUnanswered) {
    TestClient game;
    const Scope screen;
    game.dealWithAll();
    game.pass(7s);
    game.server.push(HeartbeatCheckDecoder{});
    game.pass(3s);
    game.server.push(stCretPing{}); // a slow echo
    ASSERT_FALSE(Pulse::getme().isFollowing());
    LastAnswer price;
    price.ask(screen, "Price", 2);
    game.pass(60ms);
    EXPECT_TRUE(price.answered());
}

}
