/*
 * Runs the ranking window: a tab picks the ranking, Rankings is asked for a page, and the answer
 * comes back through a signal that fills the rows. An answer counts only while its ranking is the
 * selected one, so a late one for another tab is dropped. A tap on a row makes its player the
 * target of the menu's buttons. The target is kept by name and hero job, not by row, so it
 * outlives a refill of the list.
 */
#include "ui/social/rank/RankDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/social/nameActions.h"
#include "ui/widgets/nameMenu.h"

namespace social {

namespace {

struct RankingTab {
    int button, type;
};
constexpr RankingTab rankingTabs[] = {{25, stTopMsg::RANK_TYPE_LEVEL}, {30, stTopMsg::RANK_TYPE_FIGHTPOWER},
                                      {28, stTopMsg::RANK_TYPE_HERO},  {29, stTopMsg::RANK_MEDAL},
                                      {71, stTopMsg::RANK_SEAL},       {70, stTopMsg::RANK_DRAGONSOUL},
                                      {24, stTopMsg::RANK_STREN},      {79, stTopMsg::RANK_TYPE_FAME}};

constexpr RowPlaces rankRowPlaces{.at = {0, 0}, .pitch = {0, 65}};

const std::string& rankingHelp() { return text("uidescript", 12); }

}

RankDialog::RankDialog()
    : Q8Dialog("rankCenterDialog"), rows(get<Q8Panel>(12), get<Q8Panel>(19), rankRowPlaces),
      pager(*this, {.previous = 59, .next = 60, .label = 62}, [this](int page) { Rankings::askForPage(*this, type, page); }) {
    // The handlers keep references to table entries, which stay valid because the table lives as
    // long as the program.
    for (const RankingTab& tab : rankingTabs)
        get<Q8Button>(tab.button).onTap([this, &tab] {
            selectRanking(tab.type);
            askForBookmarkedPage();
        });
    // Selects without asking the server, since onShow sends the request.
    selectRanking(stTopMsg::RANK_TYPE_LEVEL);

    Q8Label& helpText = get<Q8Label>(51);
    helpText.wrap("topleft").setText(rankingHelp());
    help.hide();
    helpButton.onTap([this] { help.setVisible(!help.visible()); });

    wireMenu();
    onTap([this](Triggered& tap) { hidePopups(tap.target); });
    listen(rankings.page, [this](const RankingPage& page) {
        if (page.type == type) displayRankInfos(page);
    });
}

void RankDialog::onClose() { closeDialog("otherEqinfoDialog"); }

void RankDialog::wireMenu() {
    enum Button { equipment = 53, privateChat = 75, befriend = 76, team = 77, blacklist = 78 };
    wireNameMenu(*this, targetName, {{befriend, add2FriendList}, {team, inviteToTeam}, {blacklist, add2BlackList}});
    get<Q8Button>(equipment).onTap([this] { viewEquipment(targetName, targetHeroJob); });
    get<Q8Button>(privateChat).onTap([this] { startPrivateChat(targetName, *this); });
}

void RankDialog::selectRanking(int wanted) {
    type = wanted;
    menu.hide();
    for (const RankingTab& tab : rankingTabs) get<Q8Button>(tab.button).setSelected(tab.type == type);
    valueHeader.setText(text("rankTypeItem", type));
    jobHeader.setText(type == stTopMsg::RANK_TYPE_HERO ? "英雄职业" : "职业");
}

// Sets the pager at once. Otherwise it would keep the previous ranking's page until the server answers.
void RankDialog::askForBookmarkedPage() {
    const Rankings::Bookmark bookmark = rankings.bookmark(type);
    pager.show({bookmark.page, bookmark.pages});
    Rankings::askForPage(*this, type, bookmark.page);
}

void RankDialog::displayRankInfos(const RankingPage& page) {
    // Has to come before the pager is set, which reads the number of pages back from the bookmark.
    rankings.remember(page);
    pager.show({page.number, rankings.bookmark(type).pages});

    rows.clear();
    // One less than the first row's place, because ++place runs before the value is used.
    int place = int(pager.shown().firstEntry(RankingPage::size));
    // The limit keeps first() within the rows received and drops those beyond a page.
    for (const stTopInfo& player : page.rows.first(std::min<std::size_t>(page.rows.size(), RankingPage::size))) {
        RankPanel& row = rows.add();
        row.setRankInfo(type, ++place, player);
        // The rows are new, so the mark is found again by name. If the target isn't on this page,
        // no row is marked.
        row.setSelected(row.playerName == targetName);
        row.onTap([this, &row](Triggered& tap) { selectedPlayer(row, tap.at); });
    }
}

void RankDialog::selectedPlayer(const RankPanel& tapped, Point onStage) {
    for (RankPanel& row : rows) row.setSelected(&row == &tapped);
    targetName = tapped.playerName;
    targetHeroJob = tapped.heroJob;

    // Keeps the menu on the stage: if the stage is 1000 wide and the menu 200, a tap at x = 900
    // puts its left edge at 800.
    const Point corner{std::min(onStage.x, stageWidth() - menu.width()), std::min(onStage.y, stageHeight() - menu.height())};
    menu.setPosition(menu.parent()->toLocal(corner));
    menu.show();
}

void RankDialog::hidePopups(const Q8Component& tapped) {
    // This button's own handler toggles the help, and hiding it here as well would upset the
    // toggle.
    if (&tapped == &helpButton) return;
    help.hide();
    // A tapped row opens the menu itself. A tap elsewhere closes it, and so does one on the menu's
    // own buttons.
    if (!dynamic_cast<const RankPanel*>(&tapped)) menu.hide();
}

}
