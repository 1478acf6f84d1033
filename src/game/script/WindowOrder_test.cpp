#include "game/script/TestLine.h"

namespace {

template <int> struct Shown : Q8Dialog {
    Shown() : Q8Dialog(TestScreen::layout("")) {}
};

TEST_F(Line, ALateAnswerLeavesInFrontWhatThePlayerHasOpenedSince) {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<Shown<0>>("Prayer");
    dialogs.add<Shown<1>>("Bag");
    dialogs.add<Shown<2>>("Mall");
    Session::getme().ClientMapchangeComplete = true;
    Questions::getme().goOut();
    const struct {
        const char* meanwhile;
        bool ordersAndCloses;
        std::function<void()> happens;
        bool comesToTheFront;
    } cases[] = {
        {"nothing", false, [] {}, false},
        {"the answer's first part", false, [&] { server.script("opendialog`Prayer`show"), pass(2s); }, false},
        {"an order that can't be answered yet", false, [&] { order("Visit"), pass(500ms); }, false},
        {"an order that can", false, [&] { order("Visit"), pass(800ms); }, true},
        {"another window opens with a question of its own", false,
         [&] { closeDialog("Mall"), pass(100ms), ask("Wares"), openDialog("Mall"), pass(800ms); }, false},
        {"the tap that closed it ordered something", true, [&] { pass(800ms); }, true},
        {"the echo of a younger ping", false, [&] { echoAfter(800ms), pass(500ms); }, true},
        {"the answer, and the echo of a younger ping", false,
         [&] { server.script("opendialog`Prayer`show"), pass(20ms), echoAfter(800ms), pass(500ms); }, true},
    };
    for (const auto& [meanwhile, ordersAndCloses, happens, comesToTheFront] : cases) {
        SCOPED_TRACE(meanwhile);
        echoAfter(800ms);
        pass(10s);
        {
            const Window::Hearing finger{window};
            ask("Prayer");
            openDialog("Prayer");
            pass(100ms);
            if (ordersAndCloses) order("Pray");
            closeDialog("Prayer");
            pass(100ms);
            for (const char* next : {"Bag", "Mall"}) openDialog(next);
            happens();
        }
        server.script("opendialog`Prayer`show");
        const std::vector<Q8Dialog*> shown = Q8UIManager::shownDialogs(Layer::dialogs);
        ASSERT_EQ(shown.size(), 3u);
        EXPECT_EQ((comesToTheFront ? shown.back() : shown.front())->DialogName(), "Prayer");
        dialogs.closeAll();
    }
}

struct Popup : Q8Dialog {
    Popup() : Q8Dialog(TestScreen::layout("")) {
        for (const int code : {0, 1}) onCode(code, [this] { show(); });
    }
};
struct Offer : Popup {
    void onShow() override { ask(*this, "Offer"); }
};

TEST_F(Line, WhatThePlayerHasClosedStaysClosed) {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<Offer>("Offer");
    dialogs.add<Popup>("Popup");
    Session::getme().ClientMapchangeComplete = true;
    Questions::getme().goOut();
    constexpr auto offer = "opendialog`Offer`1`{}", popup = "opendialog`Popup`1`{}";
    const auto hear = [&](const char* told) {
        const Window::Hearing nobody{window, false};
        server.script(told);
        pass(100ms);
    };
    const auto open = [&] { openDialog("Offer"), pass(100ms); };
    const auto openAndClose = [&] { open(), closeDialog("Offer"); };
    const auto orderAndClose = [&](Milliseconds between) {
        open(), pass(5s), order("Pray"), pass(between), closeDialog("Offer");
    };
    const struct {
        const char* closed;
        std::function<void()> happens;
        const char* told;
        bool opens;
    } cases[] = {
        {"before the answer", [&] { openAndClose(), pass(700ms); }, offer, false},
        {"before the answer's second part", [&] { open(), pass(700ms), hear(offer), closeDialog("Offer"); }, offer, false},
        {"before the answer to an order", [&] { orderAndClose(100ms), pass(700ms); }, offer, false},
        {"by a tap that orders the next offer", [&] { orderAndClose(0ms), pass(800ms); }, offer, true},
        {"after the server had opened it", [&] { hear(offer), closeDialog("Offer"), pass(700ms); }, offer, false},
        {"and ordered anew, but that can't be answered yet", [&] { openAndClose(), order("Link"), pass(500ms); }, offer, false},
        {"and ordered anew", [&] { openAndClose(), order("Link"), pass(750ms); }, offer, true},
        {"and made anew, to show when it is answered",
         [&] { openAndClose(), pass(600ms), ask(*dialogs.creategetmeDialog("Offer"), "Anew"), pass(100ms); }, offer, true},
        {"before the server opens it of itself", [&] { openAndClose(), pass(700ms); }, "opendialog`Offer`0", true},
        {"long ago", [&] { openAndClose(), echoAfter(800ms), pass(600ms); }, offer, true},
        {"but asks nothing, and the next one comes", [&] { order("Grab"), pass(100ms), hear(popup), closeDialog("Popup"); },
         popup, true},
    };
    const auto opensAgain = [&](const auto& happens, const char* told) {
        dialogs.closeAll();
        {
            const Window::Hearing finger{window};
            happens();
        }
        hear(told);
        return !Q8UIManager::shownDialogs(Layer::dialogs).empty();
    };
    EXPECT_TRUE(opensAgain(openAndClose, offer)) << "no ping was echoed: nobody knows how long an answer takes";
    for (const auto& [closed, happens, told, opens] : cases) {
        echoAfter(800ms);
        pass(10s);
        EXPECT_EQ(opensAgain(happens, told), opens) << closed;
    }
}

}
