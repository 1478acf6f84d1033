#include "ui/widgets/LastAnswer.h"

#include "app/TestClient.h"

#include <gmock/gmock.h>

namespace {

struct Price : testing::Test, TestClient {
    Scope screen;
    LastAnswer price;
    void choose(int suit) {
        price.ask(screen, "Price", suit);
        pass(50ms);
    }
};

TEST_F(Price, OnlyTheAnswerToTheLastQuestionCounts) {
    EXPECT_TRUE(price.answered()) << "told unasked";
    choose(2);
    price.ask(screen, "Price", 3);
    price.ask(screen, "Price", 3); // is sent only once
    EXPECT_FALSE(price.answered());
    EXPECT_TRUE(price.answered());
    EXPECT_TRUE(price.answered());
}

TEST_F(Price, AnAnswerThatSaysWhatItIsAboutIsTakenForNoOther) {
    for (const int suit : {2, 3, 2}) choose(suit);
    EXPECT_FALSE(price.answered(1)) << "told unasked";
    EXPECT_FALSE(price.answered(2));
    EXPECT_FALSE(price.answered(3));
    EXPECT_TRUE(price.answered(2));
    EXPECT_TRUE(price.answered(1));
}

TEST_F(Price, TheLastQuestionIsAskedOnceMoreWhenItsAnswerWasTakenForAnEarlierOnes) {
    for (const int suit : {2, 3}) choose(suit);
    EXPECT_FALSE(price.answered()) << "the server has said nothing of the second suit";
    for (int more = 0; more < 2; ++more) {
        dealWithAll();
        pass(1s);
        EXPECT_THAT(requests(), testing::ElementsAre("Price(2)", "Price(3)", "Price(3)"));
    }
    EXPECT_TRUE(price.answered());

    choose(4);
    EXPECT_TRUE(price.answered());
    dealWithAll();
    pass(1s);
    EXPECT_EQ(requests().back(), "Price(4)");
    EXPECT_EQ(requests().size(), 4u);
}

TEST_F(Price, AnAnswerThatNeverComesHoldsNothingUp) {
    choose(1);
    dealWithAll();
    choose(2);
    EXPECT_TRUE(price.answered());

    choose(3);
    choose(4);
    server.close();
    choose(5);
    server.open();
    choose(6);
    Questions::getme().goOut();
    EXPECT_TRUE(price.answered()) << "of all these, only the last one goes out again";
}

}
