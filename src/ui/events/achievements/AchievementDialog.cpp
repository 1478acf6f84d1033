/*
 * Joins the achievement list, the medal page and the fame page in one dialog. The constructor
 * connects the tabs, the popups, the hints and the two codes with which the server opens the medal
 * or fame page. When the dialog is shown, it selects the first category with a hint, or else
 * category 1. `showHints` spreads the hints of "cj" over the three tabs and the list's categories,
 * and runs again whenever they change.
 */
#include "ui/events/achievements/AchievementDialog.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/orders.h"

namespace events {

namespace {
constexpr std::string_view fameHint = "we"; // the server drops it once the player has opened the fame page
}

AchievementDialog::AchievementDialog() : Q8Dialog("achievementdialog") {
    constexpr int rebirthsForFame = 4, helpText = 8;
    fameTab.setVisible(MainPlayer::getme().m_nRLevel.get() >= rebirthsForFame);
    tabs.onSelect(medalTab.tabidx, [this] { medal.open(); });
    tabs.onSelect(fameTab.tabidx, [this] {
        fame.open();
        hints::IconTip::seen("cj", fameHint);
    });

    Q8Label& helpWords = get<Q8Label>(300).wrap();
    helpWords.setText(text("achievementMsg", helpText));
    // The label's y is the margin above the text, and is added again below it: a text 200 high at
    // y 10 gives a panel 220 high.
    help.panel.setHeight(helpWords.height() + 2 * helpWords.y());
    help.toggleWith(get<Q8Button>(107));
    help.hideOnOwnTap();
    fameTips.toggleWith(get<Q8Button>(211));
    fameTips.hideOnOwnTap();

    listen(hints::IconTip::getme().changed("cj"), [this] { showHints(); });
    onCode(200, &AchievementDialog::openAtMedal);
    onCode(201, &AchievementDialog::openAtFame);
}

bool AchievementDialog::showsPage(std::string_view name) const {
    return visible() && name == "fame" && tabs.selectindex() == fameTab.tabidx;
}

void AchievementDialog::onWish(const Wish& wish) {
    if (wish.page != "fame") return Q8Dialog::onWish(wish);
    // Must run before the answer comes, because the fame page ignores its data until it has been
    // opened.
    fame.open();
    tabs.setSelectIndex(fameTab.tabidx);
}

void AchievementDialog::onShow() {
    list.select(showHints().value_or(1));
    ask(*this, "achievementStatus");
}

// A hint "cjN" is about category N, and `fameHint` about fame. Any other code marks the medal's tab.
std::optional<int> AchievementDialog::showHints() {
    constexpr std::string_view prefix = "cj";
    std::map<int, hints::Badge> badges;
    bool isMedalHinted = false, isFameHinted = false;
    for (const hints::Hints::Entry& hint : hints::IconTip::getme()["cj"].entries) {
        const std::size_t at = hint.t2.find(prefix);
        if (at == std::string::npos) {
            // The fame hint counts only while its `st` is above 0; the other codes without the
            // prefix count whatever their `st` is.
            if (hint.t2 == fameHint) isFameHinted |= hint.st > 0;
            else isMedalHinted = true;
            continue;
        }
        const int category = leadingInt(hint.t2.substr(at + prefix.size()));
        // A badge for an unknown category would also make `onShow` select a category that has no
        // button.
        if (!list.hasCategory(category)) continue;
        const hints::Badge badge = hints::Hints{.entries = {hint}}.badge();
        if (badge != hints::Badge::none) badges[category] = badge;
    }
    list.showBadges(badges);
    hints::showBadge(listTab, hints::countedIf(!badges.empty()));
    hints::showBadge(medalTab, hints::countedIf(isMedalHinted));
    hints::showBadge(fameTab, hints::countedIf(isFameHinted));
    // The map is sorted, so hints for categories 5 and 2 return 2.
    return badges.empty() ? std::nullopt : std::optional{badges.begin()->first};
}

// Asks for the medal's data even if its tab is locked.
void AchievementDialog::openAtMedal() {
    ask(*this, "MedalPanel");
    tabs.press(medalTab);
    show();
}

void AchievementDialog::openAtFame() {
    fame.open();
    tabs.press(fameTab);
    show();
}

}
