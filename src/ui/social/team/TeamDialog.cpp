/*
 * Runs the team window, with tabs for the own team, nearby teams, nearby players and requests.
 * Taps go out as calls on Team, and signals from Team and the main player bring the changes back,
 * mostly by reading the current state again. The cards, the selected card and the member menu
 * belong together: a refill keeps the selection by member id, or else closes the menu. The
 * requests tab appears when there are requests, and goes once there are none and another tab is
 * selected.
 */
#include "ui/social/team/TeamDialog.h"

#include "engine/component/doubleTap.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/notice.h"
#include "game/social/nameActions.h"
#include "ui/widgets/nameMenu.h"

#include <ranges>

namespace social {

namespace {

constexpr RowPlaces teamRowPlaces{.at = {12, 8}, .pitch = {0, 112}};
constexpr std::string_view teamRequestsPage = "requests";

void inviteToOwnGuild(const std::string& name) {
    constexpr int noGuildText = 2;
    if (MainPlayer::getme().guildId() == 0) notice(text("teambeadd", noGuildText));
    else inviteToGuild(name);
}

}

TeamDialog::TeamDialog()
    : Q8Dialog("teammDialog"), cards(get<Q8TouchSheet>(115), get<Q8Panel>(64), teamRowPlaces),
      teamRows(get<Q8TouchSheet>(114), get<Q8Panel>(97), teamRowPlaces),
      playerRows(get<Q8TouchSheet>(96), get<Q8Panel>(97), teamRowPlaces), requestRows(requestList, get<Q8Panel>(168)) {
    // Comes before the calls at the end, since onRequestsChanged may switch tabs and the tab
    // listeners should be in place by then.
    wirePages();
    wireMemberMenu();
    for (const ModeBox& each : modeBoxes)
        each.box.onTap([this, &each] { chooseMode(each.box.selected() ? each.ticked : each.cleared); });
    get<Q8Button>(58).onTap([] { Team::Createteam(); });
    get<Q8Button>(55).onTap([] { Team::leave(); });
    get<Q8Button>(57).onTap([this] { team.reload(*this); });

    listen(team.membersChanged, [this] { showMembers(); });
    listen(team.otherTeamListed, [this](const TeamInfomationDecoder& list) { addTeam(list); });
    listen(team.requestsChanged, [this] { onRequestsChanged(); });
    listen(team.modeTold, [this] { showMode(team.mode()); });
    listen(MainPlayer::getme().lookTold, [this] { freshButtons(); });
    listen(MainPlayer::getme().returned, [this] {
        // The member list of a new team may have been lost with the connection.
        if (const u32 id = MainPlayer::getme().groupId()) Team::askForTeam(*this, id);
    });

    // Asked for only after the listeners above are set, so that no answer is missed.
    team.reload(*this);
    Team::sendGroupTypeset(team.mode());
    showMode(TEAM_MODE_MANUAL); // until the server answers
    showHeadings();
    freshButtons();
    onRequestsChanged();
}

void TeamDialog::wirePages() {
    for (const int sheet : {115, 114, 96}) get<Q8TouchSheet>(sheet).setCross(false);
    listen(tabs.tabselected, [this](int) {
        showHeadings();
        hideUnusedTab();
    });
    listen(team.requestsExpired, [this] { hideUnusedTab(); });
    tabs.onSelect(teamsTab.tabidx, [this] { askForTeams(); });
    tabs.onSelect(playersTab.tabidx, [this] { listPlayers(); });
    tabs.onSelect(requestsTab.tabidx, [this] { listRequests(); });
    get<Q8Button>(94).onTap([this] { askForTeams(); });
    get<Q8Button>(110).onTap([this] { listPlayers(); });
}

void TeamDialog::wireMemberMenu() {
    wireNameMenu(
        *this, menuName,
        {{144, startPrivateChat}, {54, viewEquipment}, {143, inviteToOwnGuild}, {56, add2FriendList}, {145, Team::makeCaptain}});
    get<Q8Button>(147).onTap([this] {
        // Nothing is selected once the menu has closed, so there may be no member to remove.
        if (selected) Team::remove(selected->member.dwOnlyId);
    });
    onTap([this] {
        // The tap that opens the menu on a card reaches this handler too. The flag saves the menu
        // from that one tap, and the exchange uses it up, so the next tap closes the menu.
        if (!std::exchange(tapOpenedMenu, false)) closeMemberMenu();
    });
    memberMenu.hide();
}

bool TeamDialog::showsPage(std::string_view name) const {
    return name == teamRequestsPage && tabs.selectindex() == requestsTab.tabidx;
}

void TeamDialog::onWish(const Wish& wish) {
    if (wish.page == teamRequestsPage) showInvite_Apply();
}

// Requests may have expired while the window was hidden.
void TeamDialog::onShow() {
    team.dropExpiredRequests();
    // If requests are waiting and another tab is selected, nothing is done, so showing the window
    // doesn't pull the user away. Otherwise the rows may be out of date or the tab may have to go.
    if (team.requests().empty() || tabs.selectindex() == requestsTab.tabidx) onRequestsChanged();
}

void TeamDialog::showHeadings() {
    constexpr int headings = 155, guildHeading = 161, sizeHeading = 163;
    const int tab = tabs.selectindex();
    get<Q8Panel>(headings).setVisible(tab != ownTeamTab.tabidx);
    get<Q8Label>(guildHeading).setVisible(tab == playersTab.tabidx);
    get<Q8Label>(sizeHeading).setVisible(tab != playersTab.tabidx);
}

void TeamDialog::freshButtons() {
    constexpr int create = 58, invitation = 179, forMembers[] = {55, 57}, forTheCaptain[] = {145, 147};
    constexpr float captainsMenuHeight = 483, membersMenuHeight = 327;
    const MainPlayer& player = MainPlayer::getme();
    const bool hasTeam = player.groupId() != 0;
    get<Q8Button>(create).setVisible(!hasTeam);
    if (Q8Panel* hint = find<Q8Panel>(invitation)) hint->setVisible(!hasTeam); // the layout may lack it
    for (const int id : forMembers) get<Q8Button>(id).setVisible(hasTeam);
    if (!hasTeam) return;
    for (const int id : forTheCaptain) get<Q8Button>(id).setVisible(player.isGroupMater());
    // The captain's menu is taller because it shows two more buttons.
    memberMenu.setHeight(player.isGroupMater() ? captainsMenuHeight : membersMenuHeight);
}

// The menu stays open while its member is in the team.
void TeamDialog::showMembers() {
    // Remembers the member, not the card, as a card may be gone or hold someone else after the
    // refill. The pointer is cleared first and set again only if that member turns up.
    const Id64 chosen = selected ? selected->member.dwOnlyId : Id64{};
    selected = nullptr;
    const auto fill = [&](singlePlayerCard& card, const TeamMember& member) {
        card.showMember(member);
        card.markAsCaptain(team.isCaptain(member), team.members().size());
        card.setOnTap([this, &card] { onCardTapped(card); });
        card.setSelected(member.dwOnlyId == chosen);
        if (member.dwOnlyId == chosen) selected = &card;
    };
    // Members beyond the team's capacity get no card.
    cards.show(team.members() | std::views::take(Team::capacity), &TeamMember::dwOnlyId, fill);
    if (!selected) closeMemberMenu();
    freshButtons();
}

void TeamDialog::onCardTapped(singlePlayerCard& card) {
    // Leaves the flag unset, so the window's own handler closes the menu: a second tap on the
    // selected card shuts it, and the player's own card never opens it.
    if (&card == selected || card.member.szName == MainPlayer::getme().name()) return;
    // Must run before the new selection is stored, because it unmarks the old card and clears the
    // pointer.
    closeMemberMenu();
    selected = &card;
    menuName = card.member.szName;
    card.setSelected(true);
    memberMenu.show();
    tapOpenedMenu = true;
}

void TeamDialog::closeMemberMenu() {
    memberMenu.hide();
    if (selected) selected->setSelected(false);
    selected = nullptr;
}

void TeamDialog::listPlayers() {
    playerRows.clear();
    for (const Player* player : CreatureManager::getme().GetNearByPlayerLst())
        playerRows.add().showPlayer({player->name(), player->nJob(), player->sex(), player->level()}, player->guildName());
}

// The list is empty at once and fills again team by team, as the answers reach addTeam.
void TeamDialog::askForTeams() {
    teamRows.clear();
    listedTeams.clear();
    for (const u32 id : CreatureManager::getme().GetNearByGroupIdLst()) Team::askForTeam(*this, id);
}

void TeamDialog::addTeam(const TeamInfomationDecoder& list) {
    // Only the low halves of the ids are compared.
    const auto captain =
        std::ranges::find(list.members, list.dwMasterId.low(), [](const TeamMember& member) { return member.dwOnlyId.low(); });
    // The captain is checked first, so a list without one doesn't enter its team in listedTeams,
    // and a later list can still add the row. For a team already entered, insert reports false and
    // no second row appears.
    if (captain == list.members.end() || !listedTeams.insert(list.dwGroupId).second) return;
    teamRows.add().showTeam({captain->szName, captain->job, captain->btSex, int(captain->lvl)}, list.members.size());
}

void TeamDialog::showInvite_Apply() {
    closeMemberMenu();
    // The tab may have been hidden while there were no requests, so it is shown before it is
    // selected.
    requestsTab.show();
    tabs.setSelectIndex(requestsTab.tabidx);
    listRequests();
}

void TeamDialog::listRequests() {
    // Expired requests go first, so that none of them gets a row.
    team.dropExpiredRequests();
    requestRows.show(team.requests(), &TeamRequest::playerName,
                     [](TeamApplyPanel& row, const TeamRequest& request) { row.showRequest(request); });
}

void TeamDialog::onRequestsChanged() {
    // Read before anything below switches tabs, since both branches depend on where the user was.
    const bool showsPage = tabs.selectindex() == requestsTab.tabidx;
    if (!team.requests().empty()) {
        showInvite_Apply();
        // The page has just replaced another one, so taps meant for the old page must not land on
        // a request. If it was already showing, taps are meant for it.
        if (!showsPage) dropTapsUntilRest(requestList);
        return;
    }
    listRequests();
    // Moves off the page first, as hideUnusedTab keeps a tab that is still selected.
    if (showsPage) tabs.setSelectIndex(ownTeamTab.tabidx);
    hideUnusedTab();
}

void TeamDialog::hideUnusedTab() {
    if (team.requests().empty() && tabs.selectindex() != requestsTab.tabidx) requestsTab.hide();
}

void TeamDialog::chooseMode(TeamMode mode) {
    // Shows the choice at once; the boxes are set again when the server tells the mode.
    showMode(mode);
    team.chooseMode(mode);
}

void TeamDialog::showMode(int mode) {
    for (const auto& [box, ticked, _] : modeBoxes) {
        // While the mode is to reject, the other boxes are disabled. The reject box stays enabled,
        // so the user can always get out of it.
        if (ticked != TEAM_MODE_REJECT) box.setEnabled(mode != TEAM_MODE_REJECT);
        // A mode outside this range leaves the ticks as they are.
        if (mode >= TEAM_MODE_MANUAL && mode <= TEAM_MODE_AUTO) box.setSelected(mode == ticked);
    }
}

}
