/*
 * Queues the text of each gain and lets a check once a second write the queue to three labels. A
 * new line therefore appears at the next check, and an old one leaves at a check too. Hiding the
 * messages in the settings empties the queue.
 */
#include "ui/hud/frame/IncomeLines.h"

#include "game/combat/state/Gains.h"
#include "game/settings/UserSettings.h"

namespace hud {

IncomeLines::IncomeLines(Q8Dialog& frame) : HudPage(frame) {
    get<Q8Panel>(622).touchable = false;
    listen(combat::Gains::getme().gained, [this](const combat::Gain& gain) { showIncomeMsg(gain.incomeLine()); });
    follow(&IncomeLines::obeySetting, UserSettings::getme().changed);
    every(1s, [this] { checkIncomeMsg(); });
}

void IncomeLines::obeySetting() {
    get<Q8Panel>(622).setVisible(!settinginfo().isHideIncomeMsg);
    if (!settinginfo().isHideIncomeMsg) return;
    lines.clear();
    // Blanks the labels at once, so that old lines don't reappear when the setting is turned back.
    checkIncomeMsg();
}

void IncomeLines::showIncomeMsg(std::string markup) {
    if (markup.empty() || settinginfo().isHideIncomeMsg) return;
    // A fourth line pushes out the oldest, which keeps the queue within the labels.
    if (lines.size() == labels.size()) lines.erase(lines.begin());
    lines.push_back({std::move(markup), Clock::getme().now()});
}

void IncomeLines::checkIncomeMsg() {
    // At most one line leaves at a check, so three that came together go one second apart.
    if (!lines.empty() && Clock::getme().now() - lines.front().came >= 5s) lines.erase(lines.begin());
    for (std::size_t i = 0; i < labels.size(); ++i) {
        labels[i]->setVisible(i < lines.size());
        if (i < lines.size()) labels[i]->setText(lines[i].markup);
    }
}

}
