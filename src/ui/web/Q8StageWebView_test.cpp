#include "app/TestClient.h"
#include "engine/runtime/Platform.h"
#include "game/creatures/PlayerController.h"
#include "game/events/publisher.h"
#include "game/map/gamemap.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A phone's web view that records its calls.
struct NotedWebView : WebView {
    explicit NotedWebView(std::vector<std::string>& calls) : calls(calls) {}
    // Logging the end of the view lets a test see that closing the dialog really frees it.
    ~NotedWebView() override { calls.emplace_back("gone"); }

    void loadURL(const std::string& address) override { calls.push_back("load " + address); }
    void stop() override { calls.emplace_back("stop"); }
    void reload() override { calls.emplace_back("reload"); }
    void historyBack() override { calls.emplace_back("back"); }
    void historyForward() override { calls.emplace_back("forward"); }
    void setViewPort(int x, int y, int width, int height) override {
        calls.push_back(formatText("at %d,%d,%d,%d", x, y, width, height));
    }
    void attach() override { calls.emplace_back("attach"); }
    void detach() override { calls.emplace_back("detach"); }

    std::vector<std::string>& calls;
};

struct WebPages : testing::Test, TestClient {
    static constexpr const char* dialog = "Q8StageWebView";
    std::vector<std::string> calls;
    NotedWebView* page = nullptr;

    WebPages() {
        // The fixed size gives the expected positions: 668 is the height of 768 less 100 for the
        // toolbar.
        window.resize(1366, 768);
        native.platform.openWebView = [this] {
            auto made = std::make_unique<NotedWebView>(calls);
            // The dialog owns the view; this pointer is for playing its events and is valid only
            // while the dialog is open.
            page = made.get();
            return made;
        };
    }
    // Hands over the log and empties it, so each check sees only the calls since the last one.
    std::vector<std::string> newCalls() { return std::exchange(calls, {}); }
    // 50 is half the toolbar's height, so the tap lands in the middle of the bar.
    void tapToolbar(float x) { TestScreen::tap({x, 768 - 50}), pass(100ms); }
};

}

TEST_F(WebPages, ThePublishersPageShowsAboveAToolbarOfHundredPoints) {
    ASSERT_TRUE(events::openPublisherPage("https://publisher.test/a"));
    pass(100ms);
    EXPECT_TRUE(dialogIsShown(dialog));
    EXPECT_TRUE(Session::getme().isInnerWebShow);
    EXPECT_THAT(newCalls(), ElementsAre(HasSubstr("load https://publisher.test/a?channelId="), "attach", "at 0,0,1366,668"));
    // Plays the end of loading, which attaches the page a second time. The taps at 72, 172 and 272
    // then reach back, forward and reload.
    page->complete();
    for (const float x : {72.f, 172.f, 272.f}) tapToolbar(x);
    EXPECT_THAT(newCalls(), ElementsAre("attach", "back", "forward", "reload"));

    tapToolbar(1366 - 72);
    EXPECT_THAT(newCalls(), ElementsAre("stop", "detach", "gone"));
    EXPECT_FALSE(Session::getme().isInnerWebShow);
}

TEST_F(WebPages, AWalkPausesMeanwhile) {
    const MainPlayer& player = MainPlayer::getme();
    const MapCell start = player.cell(), goal = start + MapCell{2, 2};
    events::openPublisherPage("https://publisher.test/a");
    // The order to walk is given while the page is open. The player hasn't moved after three
    // seconds, yet arrives once the page is closed, without a second order: the walk is held back,
    // not dropped.
    PlayerController::getme().goTo({gamemap::getme().m_nMapID, goal});
    pass(3s);
    EXPECT_EQ(player.cell(), start);
    closeDialog(dialog);
    pass(3s);
    EXPECT_EQ(player.cell(), goal);
}

TEST_F(WebPages, ItClosesWhenItsOpenerIsHiddenOrClosesAndWithNoOtherDialog) {
    for (const std::string opener : {"OfficalWebsiteDialog", "KaiFuHuoDong"})
        for (const bool hides : {true, false}) {
            openDialog(opener);
            // The bag is opened in between and closed first, to show that only the end of the
            // page's own opener takes the page along. Hiding the opener must do the same as
            // closing it.
            openDialog("bag");
            events::openPublisherPage("https://publisher.test/a");
            closeDialog("bag");
            pass(100ms);
            EXPECT_TRUE(dialogIsShown(dialog));
            if (hides) script("opendialog`" + opener + "`hide");
            else closeDialog(opener);
            pass(100ms);
            EXPECT_EQ(newCalls().back(), "gone") << opener;
        }
}

TEST_F(WebPages, OnlyWebAddressesOpenAndOnADesktopInTheBrowser) {
    EXPECT_FALSE(events::openPublisherPage("file:///etc/passwd"));
    EXPECT_FALSE(events::openPublisherPage(""));
    // Without a factory the platform counts as a desktop. The address goes to the browser, and the
    // single entry there shows that the two refused addresses never reached it.
    native.platform.openWebView = nullptr;
    EXPECT_TRUE(events::openPublisherPage("https://publisher.test/a"));
    pass(100ms);
    EXPECT_FALSE(dialogIsShown(dialog));
    EXPECT_EQ(window.browsed.size(), 1u);
    EXPECT_THAT(calls, IsEmpty());
}
