/*
 * Shows a single tip for all soul chains, opened by a tap on an attached button or by a `Wish`. It
 * hides at the next touch, and when a dialog with `showControlBg` is hidden or closed. A touch on
 * an attached button first sets a flag that the stage's listener uses up, so that this touch
 * doesn't hide the tip.
 */
#include "ui/widgets/SoulChainTip.h"

#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"

SoulChainTip::SoulChainTip() : Q8Dialog("lhsl") {
    onBack([this] { hide(); });
    body.setLeading(4);
    // The touched button gets the touch first, and sets `touchIsOnChainButton`.
    listen(Stage::getme().UIRoot.touched, [this](const Touch& touch) {
        // The exchange runs only when a touch begins, and clears the flag, so each mark spares the
        // tip for one touch.
        if (touch.phase == Touch::began && !std::exchange(touchIsOnChainButton, false)) hide();
    });
    Q8UIManager& dialogs = Q8UIManager::getme();
    for (auto* gone : {&dialogs.dialogHidden, &dialogs.dialogClosed})
        listen(*gone, [this](const Q8Dialog& dialog) {
            if (dialog.showControlBg) hide();
        });
}

void SoulChainTip::attach(Q8Component& button, SoulChain chain, std::function<bool()> isMain) {
    button.listen(button.touched, [](const Touch& touch) {
        if (touch.phase == Touch::began && live()) live()->touchIsOnChainButton = true;
    });
    button.onTap(
        [&button, chain, isMain = std::move(isMain)] { getme().showSoulChain(button.toGlobal({}), chain, !isMain || isMain()); });
}

void SoulChainTip::showSoulChain(Point anchor, SoulChain chain, bool isMain) {
    constexpr float margin = 20;
    constexpr Point besideAnchor{45, 45};
    constexpr std::string_view lineBreak = "<br>";
    SoulChainText words = describeSoulChain(chain, isMain);
    if (words.body.ends_with(lineBreak)) words.body.resize(words.body.size() - lineBreak.size());
    get<Q8Label>(1).setPlainText(words.title);
    body.setText(words.body);
    // The height follows the wrapped text, so it must be set before the corner is fitted to the
    // stage below.
    setHeight(body.y() + body.height() + margin);
    show();

    Point corner = anchor + besideAnchor;
    // On a stage 1000 wide, a tip 300 wide with its anchor at x = 700 would reach from 745 to
    // 1045, so it moves to 680.
    if (corner.x + width() > stageWidth()) corner.x = stageWidth() - width() - margin;
    if (corner.y + height() > stageHeight()) corner.y = stageHeight() - height() - margin;
    setPosition(corner);
}

void SoulChainTip::onWish(const Wish& wish) {
    constexpr std::array<std::string_view, 4> pages{"strengthen", "level", "soulstones", "legend"}; // in SoulChain's order
    const auto page = std::ranges::find(pages, wish.page);
    if (page == pages.end()) return Q8Dialog::onWish(wish);
    const Fields<','> given{wish.argument};
    // The index in `pages` becomes the enum value: "soulstones" gives 2.
    showSoulChain({float(given.number(0)), float(given.number(1))}, SoulChain(page - pages.begin()), given[2] != "hero");
}
