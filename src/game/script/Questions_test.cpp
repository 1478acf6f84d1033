#include "engine/component/TestScreen.h"
#include "game/login/Pulse.h"
#include "game/login/Session.h"
#include "game/login/records.h"
#include "game/script/TestScripts.h"
#include "game/script/orders.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Line : testing::Test, TestScreen {
    TestScripts server;
    Scope screen;

    Line() {
        Pulse::getme();
        Questions::getme();
        Session::getme().SetGameProgress(PROG_GAME);
        server.open();
    }
    void comeBack() {
        server.forget();
        server.open();
        Questions::getme().goOut();
    }
    void echoPing() {
        pass(1100ms);
        server.push(stCretPing{});
    }
    void work() override { TestNetwork::pump(); }
};

TEST_F(Line, AQuestionWaitsForTheWayBackUnlessItsAskerHasEndedOrChosenAnew) {
    server.close();
    const auto closed = std::make_unique<Scope>();
    ask(*closed, "Closed");
    ask(screen, "Page", 1);
    pass(20ms);
    ask(screen, "Page", 2);
    ask(screen, "Name", 1);
    pass(1ms); // a real clock goes on while a screen asks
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
    server.open(); // the map isn't there yet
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

TEST_F(Line, AnAnswerIsAwaitedUntilTheServerHasHeardAllAndItsScriptsHadTheirTime) {
    tryOrder("Buy");
    const Milliseconds sentAt = Clock::getme().now();
    const auto isUnderWay = [&] { return Questions::getme().isUnderWay(sentAt); };
    server.close();
    EXPECT_FALSE(isUnderWay()) << "a tap is refused as any other";
    server.open();
    echoPing();
    pass(600ms);
    EXPECT_TRUE(isUnderWay()) << "what waits for the map will tell what the order has changed";
    Questions::getme().goOut();
    echoPing();
    EXPECT_TRUE(isUnderWay());
    pass(600ms);
    EXPECT_FALSE(isUnderWay());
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
        << "the line may have been dead, but nobody is carried off twice";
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

TEST_F(Line, NobodyMakesTheClientKeepQuestionsWithoutEnd) {
    server.close();
    for (int i = 0; i < 50; ++i) ask(screen, std::string(60'000, 'x') + toText(i));
    comeBack();
    EXPECT_THAT(server.requests().size(), testing::AllOf(testing::Gt(5u), testing::Lt(30u)));
}

TEST_F(Line, OneWishIsOneOrderUntilThePlayerCouldSeeWhatCameOfIt) {
    LuaScript::getme();
    Questions::getme().goOut();
    const auto tapFor = [&](std::string_view name) {
        const Window::Hearing finger{window};
        EXPECT_TRUE(order(name));
    };
    const auto echoAfter = [&](Milliseconds delay) {
        server.push(stCretPing{}); // of the last ping, or there comes no other
        server.forget();
        passUntil([this] { return !server.sent<stCretPing>().empty(); });
        pass(delay);
        server.push(stCretPing{});
    };
    const struct {
        const char* meanwhile;
        std::function<void()> happens;
        bool goesOutAgain;
    } cases[] = {
        {"nothing", [&] { pass(900ms); }, false},
        {"words that can't be the answer yet", [&] { pass(500ms), server.script("other"), pass(400ms); }, false},
        {"the answer, which nobody has read", [&] { pass(800ms), server.script("done"), pass(100ms); }, false},
        {"the answer", [&] { pass(800ms), server.script("done"), pass(doubleTapTime); }, true},
        {"the echo of a younger ping", [&] { echoAfter(800ms), pass(500ms); }, true},
        {"another order", [&] { pass(400ms), tapFor("Cancel"); }, true},
        {"a server that is silent", [&] { pass(10s); }, true},
    };
    for (const auto& [meanwhile, happens, goesOutAgain] : cases) {
        echoAfter(800ms);
        pass(10s);
        server.forget();
        tapFor("SignUp");
        EXPECT_THAT(server.requests(), ElementsAre("SignUp()"));
        happens();
        server.forget();
        tapFor("SignUp");
        EXPECT_EQ(server.requests().size(), goesOutAgain) << meanwhile;
    }
}

TEST_F(Line, ADoubleTapOrdersOnceWhateverComesInItsPlace) {
    Q8Dialog dialog{
        layout(R"({"id": 1, "type": "button", "rect": "0,0,200,60"}, {"id": 2, "type": "button", "rect": "0,0,200,60"},
                              {"id": 3, "type": "button", "rect": "300,0,200,60"}, {"id": 4, "type": "button", "rect": "600,0,200,60"})")};
    dialog.show();
    dialog.get<Q8Button>(2).onTap([&] { order("Accept"), dialog.get<Q8Button>(2).hide(); });
    dialog.get<Q8Button>(1).onTap([] { order("Next"); });
    dialog.get<Q8Button>(3).onTap([] { order("Other"); });
    dialog.get<Q8Button>(4).onTap([] { orderMore("One"); });
    tap({20, 30});
    pass(100ms);
    tap({180, 30}); // the other end of the same control
    tap({320, 30});
    pass(doubleTapTime);
    tap({20, 30});
    EXPECT_THAT(server.requests(), ElementsAre("Accept()", "Other()", "Next()"));
    server.forget();
    for (int i = 0; i < 3; ++i, pass(100ms)) tap({620, 30});
    EXPECT_THAT(server.requests(), ElementsAre("One()", "One()", "One()"));

    Questions::getme().goOut();
    tap({320, 30});
    pass(10s);
    tryOrder("Hunt");
    server.script("hunting");
    server.forget();
    tap({320, 30});
    EXPECT_THAT(server.requests(), ElementsAre("Other()")) << "the answer was to what the client does by itself";
}

}
