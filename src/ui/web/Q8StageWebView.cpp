/*
 * Lays a native web view over the stage and draws a toolbar below it. The constructor opens the
 * view and builds the bar, the wish then loads the address, and `onClose` ends the page.
 * `isInnerWebShow` is true from construction until `onClose`, so other code can tell that a page
 * is open.
 */
#include "ui/web/Q8StageWebView.h"

#include "engine/config/BdfManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Platform.h"
#include "game/login/Session.h"

namespace web {

namespace {

constexpr char frame[] = R"({"dialog": {"atlas": "ui_control", "noclosebtn": 1}})";
constexpr float roomBelowPage = 100; // points, whatever the height of the toolbar

// The values are indexes into the "innerweb" texts, counted from 1, so their order has to match
// that table.
enum Setting { backPlace = 1, forwardPlace, reloadPlace, closePlace, barHeight, barColour, barAlpha, attachesEarly };
const std::string& setting(Setting index) { return text("innerweb", index); }

Point placeIn(Setting index) {
    const Fields<','> place{setting(index)};
    return {float(place.number(0)), float(place.number(1))};
}

// Where the platform offers no web view, a plain `WebView` takes its place, so there is still an
// object to call.
std::unique_ptr<WebView> openWebView() {
    const auto& open = Platform::getme().openWebView;
    return open ? open() : std::make_unique<WebView>();
}

}

Q8StageWebView::Q8StageWebView() : Q8Dialog(std::make_shared<const Layout>("innerweb", frame)), page(openWebView()) {
    onBack([this] { Close(); });
    const float height = float(leadingInt(setting(barHeight)));
    setSize(stageWidth(), height);
    setPosition(0, stageHeight() - height);
    bar.setSize(stageWidth(), height);
    bar.setColour(Colour{std::uint32_t(leadingInt(setting(barColour)))});
    bar.setAlpha(float(leadingReal(setting(barAlpha))));
    addChild(bar);

    // The close button's x counts from the right edge: 72 on a stage 1366 wide puts it at 1294.
    const Point fromRight = placeIn(closePlace);
    addButton(backButton, "web_btnBack", placeIn(backPlace), [this] { page->historyBack(); });
    addButton(forwardButton, "web_btnForward", placeIn(forwardPlace), [this] { page->historyForward(); });
    addButton(reloadButton, "web_btnRefresh", placeIn(reloadPlace), [this] { page->reload(); });
    addButton(closeButton, "web_btnClose", {stageWidth() - fromRight.x, fromRight.y}, [this] { Close(); });

    // A page normally appears once it has loaded. With `attachesEarly` set, `navigate2Url`
    // attaches it too, so `attach` may come twice for one page.
    listen(page->complete, [this] { page->attach(); });
    Session::getme().isInnerWebShow = true;
}

void Q8StageWebView::addButton(Q8Button& button, const char* skin, Point place, std::function<void()> tapped) {
    button.setBgImage(skin, "1", true);
    button.setPosition(place.x, place.y);
    button.onTap(std::move(tapped));
    addChild(button);
}

void Q8StageWebView::onWish(const Wish& wish) { navigate2Url(wish.argument); }

void Q8StageWebView::navigate2Url(const std::string& address) {
    page->loadURL(address);
    if (setting(attachesEarly) == "1") page->attach();
    // The view is placed in screen pixels, the toolbar in stage points, so the room below is
    // scaled. With a stage height of 768, a screen 768 high leaves 668 for the page, and one 1536
    // high leaves 1336.
    const Rect screen = Stage::getme().viewport();
    page->setViewPort(int(screen.x), int(screen.y), int(screen.width),
                      int(screen.height - screen.height / stageHeight() * roomBelowPage));
}

void Q8StageWebView::onClose() {
    // Loading is stopped before the view leaves the screen; the view itself is destroyed later,
    // with the dialog.
    page->stop();
    page->detach();
    Session::getme().isInnerWebShow = false;
}

}
