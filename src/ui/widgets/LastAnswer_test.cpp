#include "ui/widgets/LastAnswer.h"

#include "app/TestClient.h"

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

}
