/*
 * Turns the showing and hiding of a dialog, and the switching of its tabs, into the callbacks of
 * its pages. A page without a tab button follows its frame's visibility directly, while `Pages`
 * decides for the pages it holds from both the frame and the selected tab. Both ways end in
 * `setShown`, which lets only real changes through.
 */
#include "engine/component/Page.h"

#include "engine/runtime/log.h"

Page::Page(Q8Dialog& frame, const PageRules& rules) : frame(frame), pageName(rules.name), deafUntilShown(rules.deafUntilShown) {
    if (!rules.layout.empty()) frame.ContentPanel().build(rules.layout, get<Q8Panel>(rules.into));
    frame.ownPages.push_back(this);
    listen(frame.shownOrHidden, [this] { followFrame(); });
}

void Page::followFrame() {
    // `press` is set for a page tied to a tab. `Pages::settle` then decides instead.
    if (!press) setShown(frame.visible());
}

Page::~Page() { std::erase(frame.ownPages, this); }

void Page::setShown(bool on) {
    // The flag changes before a callback runs, so a nested call with the same value returns here.
    if (frame.closed() || std::exchange(shown, on) == on) return;
    guarded(frame.DialogName(), [&] {
        if (!std::exchange(wasShown, true)) onFirstShow();
        if (frame.closed() || shown != on) return; // onFirstShow closed the dialog or switched the tab
        if (on) onShow();
        else onHide();
        shownOrHidden();
    });
}

Pages::Pages(Q8Tab& tab, std::initializer_list<Entry> entries) : tab(tab) {
    for (const Entry& entry : entries) {
        Q8TabButton& button = entry.page.get<Q8TabButton>(entry.button);
        pages.emplace_back(&button, &entry.page);
        if (!entry.page.press) entry.page.press = [&tab, &button] { return tab.press(button); };
    }
    if (pages.empty()) return;
    scope.listen(tab.tabselected, [this](int) { settle(); });
    // Only the first page's frame is watched, so the entries must share one dialog.
    scope.listen(pages.front().second->frame.shownOrHidden, [this] { settle(); });
}

// Hides the old page before it shows the new one. Two buttons may share one page.
void Pages::settle() {
    const auto isWanted = [this](const Page* page) {
        return page->frame.visible() && std::ranges::any_of(pages, [&](const auto& entry) {
                   return entry.second == page && entry.first->tabidx == tab.selectindex();
               });
    };
    for (const bool on : {false, true})
        for (const auto& [button, page] : pages)
            if (isWanted(page) == on) page->setShown(on);
}
