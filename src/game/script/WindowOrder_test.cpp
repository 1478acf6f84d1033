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

}
