/*
 * Stacks groups of links that suit the player's level in a scrolling sheet. Selecting the tab
 * calls `lvlChange`, which rebuilds the groups for a new level and shows the first through
 * `OnIndex`; the button moves on to the next group. A drag gives the sheet a fixed height, which
 * lasts until `OnIndex` fits it to a group again.
 */
#include "ui/quests/tracker/StrongerGuidePanel.h"

#include "game/creatures/MainPlayer.h"
#include "game/quests/links.h"

namespace quests {

namespace {
constexpr float groupGap = 4;
}

void StrongerGuidePanel::StrongPanel::setValue(const Suggestions& group, Q8Label& linkPattern) {
    constexpr int columns = 2;
    constexpr float indent = 10, padding = 20;
    heading.setText(group.title);
    links.emplace(linkHolder, linkPattern, RowPlaces{.at = {indent, 0}, .columns = columns});
    for (const Suggestions::Link& link : group.links) {
        Q8Label& label = links->add();
        label.setHVAlign("topleft");
        label.setText("<u>" + link.words);
        // Copies the command, because the suggestions are a local of `lvlChange` and are gone by
        // the time of a tap.
        label.onTap([command = link.command] { followLink(command); });
    }
    // Rounds up, so that an odd last link gets a line: 5 links make (5 + 1) / 2 = 3 lines, and
    // none make 0.
    const std::size_t lines = (group.links.size() + columns - 1) / columns;
    linkHolder.setHeight(float(lines) * linkPattern.height());
    setHeight(heading.height() + linkHolder.height() + padding);
}

StrongerGuidePanel::StrongerGuidePanel(Q8Dialog& hud) : Page(hud) {
    constexpr int ownTab = 1;
    constexpr float freeHeight = 147, freeButtonY = 149; // while the player scrolls by hand
    linkPattern.hide();
    sheet.setY(10);
    sheet.setStyle(Q8TouchSheet::TOUCH_STYLE_VERTICAL);
    next.onTap([this] { onNext(); });
    listen(sheet.touched, [this](const Touch& touch) {
        // A finger that moves less than the slack is still tapping a link, and must not change the
        // layout under it.
        if (touch.phase == Touch::moved && touch.movedBeyond(Tap::slack)) resizeView(freeHeight, freeButtonY);
    });

    Q8Tab& tab = get<Q8Tab>(71);
    tab.addTabPanel(ownTab, get<Q8Panel>(78));
    const auto follow = [this](int selected) {
        if (selected == ownTab) lvlChange(MainPlayer::getme().level());
    };
    listen(tab.tabselected, follow);
    // The listener hears only later selections, so a tab that is already selected is handled here.
    follow(tab.selectindex());
}

void StrongerGuidePanel::lvlChange(int level) {
    // Selecting the tab again at the same level keeps the groups and the place the player has
    // scrolled to. A level without suggestions is remembered too, and the former groups stay.
    if (std::exchange(lastLevel, level) == level) return;
    const std::vector<Suggestions> shown = suggestAt(level);
    if (shown.empty()) return;

    groups.clear();
    float y = 0;
    for (const Suggestions& group : shown) {
        StrongPanel& panel = groups.add();
        panel.setValue(group, linkPattern);
        panel.setPosition(0, y);
        y += panel.height() + groupGap;
    }
    OnIndex(0);
}

// Shows only this group and the next group's heading.
void StrongerGuidePanel::OnIndex(std::size_t group) {
    constexpr float hiddenTop = 5;
    const float peek = group + 1 < groups.size() ? groups[group + 1].heading.height() + groupGap : 0;
    const float height = groups[group].height() + peek;
    resizeView(height, sheet.y() + height + groupGap);
    // Offsets are negative further down: a group at 200 is scrolled to -205, which hides 5 above
    // its heading.
    sheet.scrollTo({0, -groups[group].y() - hiddenTop});
}

void StrongerGuidePanel::onNext() {
    if (groups.empty()) return;
    // Finds the last group that begins at or above the top edge, so the button also works after a
    // scroll by hand. At an offset of -205 the group at 200 counts as reached, and the next one
    // follows. On the last group the button stays there.
    std::size_t atTop = 0;
    while (atTop + 1 < groups.size() && groups[atTop + 1].y() <= -sheet.offset().y) ++atTop;
    OnIndex(std::min(atTop + 1, groups.size() - 1));
}

void StrongerGuidePanel::resizeView(float height, float buttonY) {
    if (sheet.height() != height) sheet.setHeight(height);
    next.setPosition(next.x(), buttonY);
}

}
