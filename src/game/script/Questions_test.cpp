#include "game/script/TestLine.h"
#include "game/script/notice.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

TEST_F(Line, AQuestionWaitsForTheWayBackUnlessItsAskerHasEndedOrChosenAnew) {
    server.close();
    const auto closed = std::make_unique<Scope>();
    ask(*closed, "Closed");
    ask(screen, "Page", 1);
    pass(20ms);
    ask(screen, "Page", 2);
    ask(screen, "Name", 1);
    pass(1ms); // less than `oneMoment`, so both questions are sent
    ask(screen, "Name", 2);
    ask("Setting", 1);
    pass(20ms);
    ask("Setting", 2);
    closed->end();
    EXPECT_THAT(server.requests(), IsEmpty());
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Page(2)", "Name(1)", "Name(2)", "Setting(1)", "Setting(2)"));
}

TEST_F(Line, WhatWaitsGoesOutBeforeANewerChoice) {
    server.close();
    ask(stCretPing{false});
    ask(stCretPing{true});
    ask("Setting", "on");
    server.open(); // the connection is back, but the map isn't loaded yet
    ask("Setting", "off");
    EXPECT_THAT(server.sentIds(), IsEmpty());
    Questions::getme().goOut();
    EXPECT_THAT(server.requests(), ElementsAre("Setting(on)", "Setting(off)"));
    EXPECT_EQ(server.sent<stCretPing>().size(), 2u) << "one record of the role's isn't another";
}

TEST_F(Line, WhatTheServerHasPerhapsNotHeardIsAskedAgain) {
    ask(screen, "Heard");
    echoPing();
    EXPECT_THAT(server.requests(), ElementsAre("Heard()"));
    tryOrder("Buy");
    ask(screen, "Lost");
    server.close();
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Lost()"));
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Lost()")) << "its answer may have got lost again";
    echoPing();
    comeBack();
    EXPECT_THAT(server.requests(), IsEmpty());

    passUntil([this] { return !server.sent<stCretPing>().empty(); });
    pass(20ms);
    ask(screen, "Later");
    server.push(stCretPing{});
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Later()")) << "the echo was that of an earlier ping";
}

TEST_F(Line, ScreensAskAgainForWhatALostOrderMayHaveChanged) {
    Q8Dialog shown{layout("")}, hidden{layout("")};
    shown.show();
    ask(shown, "Price");
    ask(hidden, "Other");
    ask("Prompt"); // the answer could open a window
    ask(shown, stCretPing{false});
    echoPing();
    ask(shown, stCretPing{true});
    echoPing();
    comeBack();
    EXPECT_THAT(server.requests(), IsEmpty());
    tryOrder("Buy");
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Price()"));
    EXPECT_EQ(server.sent<stCretPing>().size(), 1u) << "the last list";
    echoPing();
    tryOrder("Buy");
    echoPing();
    comeBack();
    EXPECT_THAT(server.requests(), IsEmpty());
    tryOrder("Travel");
    server.forget();
    server.open(TcpSock::Purpose::serverChange);
    Questions::getme().goOut();
    EXPECT_THAT(server.requests(), IsEmpty()) << "the other server has dealt with it";
}

TEST_F(Line, APopupThatIsClosedStaysClosedAfterALoss) {
    LuaScript::getme();
    Questions::getme().goOut();
    Q8Dialog popup{layout("")};
    ask(popup, "Offer");
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Offer()")) << "it hasn't come yet";
    pass(20ms);
    server.script("offer");
    popup.show();
    pass(doubleTapTime);
    popup.hide();
    comeBack();
    EXPECT_THAT(server.requests(), IsEmpty());
}

TEST_F(Line, AnOrderGoesOutNowOrNeverButForThatOfACount) {
    int refusals = 0;
    screen.listen(TcpSock::getme().refused, [&] { ++refusals; });
    server.close();
    EXPECT_FALSE(tryOrder("Hunt")) << "by itself, so nobody is told";
    EXPECT_TRUE(orderAtEnd(ThisMap::getme(), "Transfer"));
    EXPECT_TRUE(orderAtEnd(ThisRole::getme(), "Reward"));
    EXPECT_EQ(refusals, 0);
    {
        const Window::Hearing finger{window};
        for (int handler = 0; handler < 2; ++handler) EXPECT_FALSE(order("Buy"));
        EXPECT_FALSE(orderAtEnd(ThisRole::getme(), "Claim"));
        ask(screen, "Page");
    }
    EXPECT_EQ(refusals, 3);
    Client::current().end(Lifetime::map);
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Reward()", "Page()"));
    orderAtEnd(ThisMap::getme(), "Transfer");
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Reward()", "Page()"))
        << "the connection may have been lost, but nobody is carried off twice";
    echoPing();
    comeBack();
    EXPECT_THAT(server.requests(), IsEmpty());
    orderAtEnd(ThisRole::getme(), "Join");
    pass(1min);
    comeBack();
    EXPECT_THAT(server.requests(), IsEmpty()) << "of a server that echoes no ping, nobody knows what it has heard";
    orderAtEnd(ThisRole::getme(), "Reward");
    server.forget();
    server.open(TcpSock::Purpose::serverChange);
    Questions::getme().goOut();
    EXPECT_THAT(server.requests(), IsEmpty()) << "the server before has dealt with it";
}

TEST_F(Line, WhatTheClientSaysByItselfAnswersNoOrder) {
    Questions::getme().goOut();
    const auto orderAndTell = [&](std::string_view name) {
        orderAtEnd(ThisRole::getme(), name);
        pass(100ms);
        notice("full");
        pass(500ms);
    };
    orderAndTell("Reward"); // the connection is dead already, but nobody has noticed
    server.close();
    orderAndTell("PkMode");
    comeBack();
    EXPECT_THAT(server.requests(), ElementsAre("Reward()", "PkMode()"));
}

TEST_F(Line, NobodyMakesTheClientKeepQuestionsWithoutEnd) {
    server.close();
    for (int i = 0; i < 50; ++i) ask(screen, std::string(60'000, 'x') + toText(i));
    comeBack();
    EXPECT_THAT(server.requests().size(), testing::AllOf(testing::Gt(5u), testing::Lt(30u)));
}

}
