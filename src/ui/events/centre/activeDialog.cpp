/*
 * Ties four tab buttons to their hint badges and to the requests that go out when a tab is
 * selected. Which tab is pressed at opening depends first on a wish for the limited-time page, and
 * otherwise on the hints.
 */
#include "ui/events/centre/activeDialog.h"

#include "game/events/centre/CentreLanding.h"
#include "game/script/orders.h"

namespace events {

namespace {

struct CentreTab {
    int button;
    std::string_view hint, request;
};
constexpr CentreTab limitedTab{22, "xshd", "LimitActivities"};
constexpr CentreTab centreTabs[] = {
    limitedTab, {21, "rchd", "DailyTaskClientOpen"}, {157, "clfb", "CaiLiaoFuBenClientOpen"}, {158, "hyd", "HuoYueDuClientOpen"}};

}

activeDialog::activeDialog() : Q8Dialog("activeDialog"), badges(*this, "activity") {
    for (const CentreTab& tab : centreTabs) {
        Q8TabButton& button = get<Q8TabButton>(tab.button);
        badges.add(button, std::string{tab.hint});
        tabs.onSelect(button.tabidx, [this, &tab] {
            ask(*this, tab.request);
            if (tab.button == limitedTab.button) badges.acknowledge(tab.button);
        });
    }
    onCode(8, [this] { Close(); });
}

void activeDialog::onWish(const Wish& wish) {
    // Stays set once a wish has named the first page, so this dialog lands there at later openings
    // too.
    opensOnLimited |= wish.page == "first";
    Q8Dialog::onWish(wish);
}

void activeDialog::landOnHint() {
    if (opensOnLimited) return press(limitedTab.hint);
    const hints::Hints& hints = hints::IconTip::getme()["activity"];
    const auto [passed, page] = CentreLanding::of(hints);
    press(passed);
    // Pressing both tabs sends both requests, such as LimitActivities and then
    // DailyTaskClientOpen.
    if (page != passed) press(page);
    else if (page == limitedTab.hint && !hints.entries.empty()) hints::IconTip::seen("activity", page);
}

void activeDialog::press(std::string_view hint) {
    // The hint must be one of those in centreTabs, since the result of the search is dereferenced
    // directly.
    tabs.press(get<Q8TabButton>(std::ranges::find(centreTabs, hint, &CentreTab::hint)->button));
}

}
