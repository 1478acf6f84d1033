#include "game/script/TestLine.h"
#include "game/script/notice.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

TEST_F(Line, AnAnswerIsAwaitedUntilTheServerHasHeardAllAndItsScriptsHadTheirTime) {
    tryOrder("Buy");
    const Milliseconds sentAt = Clock::getme().now();
    const auto isUnderWay = [&] { return Answers::getme().isUnderWay(sentAt); };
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

TEST_F(Line, OneWishIsOneOrderUntilThePlayerCouldSeeWhatCameOfIt) {
    Questions::getme().goOut();
    const auto tapFor = [&](std::string_view name) {
        const Window::Hearing finger{window};
        EXPECT_TRUE(order(name));
    };
    const struct {
        const char* meanwhile;
        std::function<void()> happens;
        bool goesOutAgain;
    } cases[] = {
        {"nothing", [&] { pass(1200ms); }, false},
        {"words that can't be the answer yet", [&] { pass(100ms), server.script("other"), pass(900ms); }, false},
        {"words that can't be the answer yet, as after the orders before",
         [&] {
             for (const char* name : {"Attack", "Loot", "SignUp"}) tapFor(name), pass(100ms), server.script("other"), pass(900ms);
             server.forget();
         },
         false},
        {"after a lost connection, words of the re-login",
         [&] {
             server.close(), comeBack();
             for (const char* name : {"Cancel", "SignUp"}) tapFor(name), pass(100ms);
             server.script("other"), pass(300ms);
         },
         false},
        {"the answer, which nobody has read", [&] { pass(800ms), server.script("done"), pass(100ms); }, false},
        {"the answer", [&] { pass(800ms), server.script("done"), pass(350ms); }, true},
        {"the answer of a slow script", [&] { pass(1s), server.script("done"), pass(doubleTapTime); }, true},
        {"a notice of the client's own", [&] { pass(800ms), notice("full"), pass(350ms); }, false},
        {"the echo of a younger ping", [&] { pass(1400ms); }, true},
        {"another order", [&] { pass(400ms), tapFor("Cancel"); }, true},
        {"a server that is silent", [&] { delay = 1h, pass(10s); }, true},
    };
    for (const auto& [meanwhile, happens, goesOutAgain] : cases) {
        echoAfter(800ms);
        pass(10s);
        server.forget();
        EXPECT_FALSE(Answers::getme().awaitsResult()) << meanwhile;
        tapFor("SignUp");
        EXPECT_TRUE(Answers::getme().awaitsResult()) << meanwhile;
        EXPECT_THAT(server.requests(), ElementsAre("SignUp()"));
        happens();
        server.forget();
        tapFor("SignUp");
        EXPECT_EQ(server.requests().size(), goesOutAgain) << meanwhile;
    }
}

TEST_F(Line, NoMeantTapIsIgnoredForLongIfEchoesAreMissing) {
    Questions::getme().goOut();
    echoAfter(100ms); // at first the server echoes pings
    delay = 1h;
    int ignored = 0;
    for (int tap = 0; tap < 40; ++tap) {
        server.forget();
        const Window::Hearing finger{window};
        order("Buy");
        ignored += server.requests().empty();
        pass(150ms);
        server.script("bought");
        pass(450ms);
    }
    EXPECT_LE(ignored, 5);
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
    tap({180, 30}); // where the first tap has hidden a button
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

TEST_F(Line, OnlyTheFirstAnswerHoldsTapsBack) {
    Q8Dialog dialog{layout(R"({"id": 1, "type": "button", "rect": "0,0,200,60"})")};
    dialog.show();
    dialog.get<Q8Button>(1).onTap([] { order("Buy"); });
    Questions::getme().goOut();
    tap({20, 30});
    for (const Milliseconds wait : {100ms, 250ms, 100ms}) server.script("fighting"), pass(wait);
    tap({20, 30});
    EXPECT_THAT(server.requests(), ElementsAre("Buy()", "Buy()"));
}

}
