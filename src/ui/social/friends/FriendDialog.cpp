/*
 * Drives a dialog whose five tabs share one list area, one pager and one menu. selectTab remembers
 * the tab and either fills the rows at once, for requests and nearby players, or asks the server,
 * whose reply comes later through setRelationMsg. These paths meet in showPlayers, which stores
 * the players with their tab, and showRows then cuts out the current page. A tap on a row outside
 * the requests stores its name in selectedName, which the menu's buttons act on.
 */
#include "ui/social/friends/FriendDialog.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/shownNames.h"
#include "game/social/nameActions.h"
#include "ui/widgets/nameMenu.h"

#include <ranges>

namespace social {

namespace {

constexpr std::size_t MAX_NUM_PERPAGE = 5;
constexpr RowPlaces rowPlaces{.at = {0, 5}};
constexpr std::string_view friendRequestsPage = "requests";

namespace friendMenu {
enum Button { equipment = 22, whisper = 23, team = 24, blacklist = 25, unfriend = 26, befriend = 12, pardon = 45 };
// arrangeMenu hides these before it shows a tab's own buttons. A button missing here would, once
// shown, stay visible on tabs that don't offer it.
constexpr Button all[]{equipment, whisper, team, blacklist, unfriend, befriend, pardon};
}

}

// The order matters at both ends: the constructor opens the first entry, and onWish takes the last
// one for the requests. An empty list means that there is nothing to ask the server for.
const std::array<FriendDialog::Tab, 5> FriendDialog::tabs{{{5, friendTab, LIST_FRIEND},
                                                           {6, nearbyTab, {}},
                                                           {7, blacklistTab, LIST_ENEMY},
                                                           {8, blacklistTab, LIST_BLOCK},
                                                           {55, applicationTab, {}}}};

FriendDialog::FriendDialog()
    : Q8Dialog("ui_newFriends"), rows(listArea, get<Q8Panel>(14), rowPlaces),
      requestRows(requestArea, get<Q8Panel>(14), rowPlaces),
      pager(*this, {.previous = 40, .next = 43, .label = 42}, [this](int page) { turnTo(page); }) {
    for (const Tab& each : tabs) get<Q8Button>(each.button).onTap([this, &each] { selectTab(each); });
    wireMenu();
    onTap([this] { menu.hide(); });
    // An answered request leaves a gap for a while, so the page's new last row is below the area. The clip hides it until then.
    requestArea.clipRect = Rect{0, 0, listArea.width(), rowPlaces.of(MAX_NUM_PERPAGE, get<Q8Panel>(14)).y};
    listArea.addChild(requestArea);

    listen(relations.listed, [this](const stRelationGetListRet& reply) { setRelationMsg(reply); });
    renewal.on(relations.listsChanged);
    listen(relations.requestsChanged, [this] {
        requestsTab.setVisible(!relations.friendsinfos().empty());
        if (tab->kind == applicationTab) setFriendsApply();
    });
    // The handlers above read the current tab, which is null until this call. The listeners must
    // also be in place before the first list is requested.
    selectTab(tabs.front());
}

bool FriendDialog::showsPage(std::string_view name) const { return name == friendRequestsPage && tab->kind == applicationTab; }

void FriendDialog::onWish(const Wish& wish) {
    if (wish.page != friendRequestsPage) return Q8Dialog::onWish(wish);
    selectTab(tabs.back());
    // This button only announces requests, and the player sees them now.
    requestsTab.hide();
}

void FriendDialog::onShow() {
    // When the dialog is opened for the requests, the button keeps the state that onWish gave it.
    if (wish().page != friendRequestsPage) requestsTab.setVisible(!relations.friendsinfos().empty());
}

// The tabs and their rows

void FriendDialog::selectTab(const Tab& chosen) {
    constexpr int guildHeading = 36, stateHeading = 46, requestHeading = 56;
    tab = &chosen;
    for (const Tab& each : tabs) get<Q8Button>(each.button).setSelected(&each == tab);
    const bool showsRequests = tab->kind == applicationTab;
    get<Q8Label>(guildHeading).setVisible(!showsRequests);
    get<Q8Label>(stateHeading).setVisible(!showsRequests);
    get<Q8Label>(requestHeading).setVisible(showsRequests);
    requestArea.setVisible(showsRequests);
    menu.hide();

    if (showsRequests) setFriendsApply();
    else if (tab->kind == nearbyTab) showNearby();
    else askForList();
}

void FriendDialog::askForList() const {
    // A change of the lists leads here on the nearby and request tabs too, and these have no list
    // to renew.
    if (tab->list) Relations::askForList(*this, *tab->list);
}

void FriendDialog::setRelationMsg(const stRelationGetListRet& reply) {
    // An empty optional equals no list, so the nearby and request tabs drop each reply. A late
    // reply for a tab that has been left is dropped too, such as LIST_BLOCK while the friends are
    // open.
    if (tab->list != RelationList(reply.btType)) return;
    std::vector<FriendListPanel::Info> all;
    for (const stRelationInfo& one : reply.friendlist)
        all.push_back({one.szName, int(one.dwLevel), one.btJob, one.btSex, one.guildname, one.btState == stRelationInfo::online});
    showPlayers(std::move(all));
}

// Copies the data, because a player may disappear while his row is shown.
void FriendDialog::showNearby() {
    std::vector<FriendListPanel::Info> all;
    if (const CreatureManager* creatures = CreatureManager::live())
        for (const Player* one : creatures->GetNearByPlayerLst())
            all.push_back({one->name(), one->level(), one->nJob(), one->sex(), one->guildName()});
    showPlayers(std::move(all));
}

void FriendDialog::setFriendsApply() {
    std::vector<FriendListPanel::Info> all;
    // The guild stays empty and isOnline keeps its default of true, so a request is drawn in the
    // colours of an online player.
    for (const FriendRequest& one : relations.friendsinfos()) all.push_back({one.playerName, one.lvl, one.job, one.sex});
    showPlayers(std::move(all));
}

void FriendDialog::showPlayers(std::vector<FriendListPanel::Info> all) {
    players = std::move(all);
    playersTab = tab;
    showRows();
}

void FriendDialog::turnTo(int page) {
    // Until the new tab's reply comes, the stored players are still those of the previous tab.
    // Turning them would change the page number of the wrong kind.
    if (playersTab != tab) return;
    pagings[tab->kind].page = page;
    requestRows.clear();
    showRows();
}

void FriendDialog::showRows() {
    Paging& paging = pagings[tab->kind];
    // The list may have shrunk since the page was chosen: with four players left, page 3 becomes
    // page 1.
    paging.fit(players.size(), MAX_NUM_PERPAGE);
    pager.show(paging);

    rows.clear();
    // The second page drops the first 5 players and takes up to 5 more, so of 8 players it shows
    // the last three.
    const auto page = players | std::views::drop(paging.firstEntry(MAX_NUM_PERPAGE)) | std::views::take(MAX_NUM_PERPAGE);
    if (tab->kind == applicationTab)
        return requestRows.show(page, &FriendListPanel::Info::name,
                                [](FriendListPanel& row, const FriendListPanel::Info& player) {
                                    row.setInfo(player);
                                    row.showRequestButtons();
                                });
    const FriendListPanel* selected = nullptr;
    for (const FriendListPanel::Info& player : page) {
        FriendListPanel& row = rows.add();
        row.setInfo(player);
        row.onTap([this, &row](Triggered& tapped) {
            selectFriendPanel(row);
            tapped.stopped = true; // a tap that reaches the dialog hides the menu
        });
        // The rows are filled anew on each refresh, so the selection is found again by name. If
        // this page lacks the player, the menu closes.
        if (row.playerName == selectedName) selected = &row;
    }
    if (selected && menu.visible()) selectFriendPanel(*selected); // the menu stays while its player is listed
    else menu.hide();
}

// The menu

void FriendDialog::wireMenu() {
    using namespace friendMenu;
    constexpr int blacklistQuestion = 106, unfriendQuestion = 107;
    wireNameMenu(*this, selectedName, {{equipment, viewEquipment}, {team, inviteToTeam}, {befriend, add2FriendList}});
    get<Q8Button>(whisper).onTap([this] { startPrivateChat(selectedName, *this); });
    get<Q8Button>(pardon).onTap([this] { Relations::remove(selectedName, LIST_BLOCK); });
    get<Q8Button>(blacklist).onTap(
        [this] { askAboutSelected(blacklistQuestion, [](const std::string& name) { makeARelation(name, LIST_BLOCK); }); });
    get<Q8Button>(unfriend).onTap(
        [this] { askAboutSelected(unfriendQuestion, [](const std::string& name) { Relations::remove(name, LIST_FRIEND); }); });
}

void FriendDialog::arrangeMenu() {
    using namespace friendMenu;
    constexpr Point margin{14, 11};
    // Indexed by Kind, with the buttons from top to bottom. The fourth entry, for requests, is
    // empty because their rows open no menu.
    const std::vector<Button> BTN_TBL[kindCount]{{equipment, whisper, team, unfriend, blacklist},
                                                 {equipment, whisper, team, befriend, blacklist},
                                                 {equipment, befriend, pardon}};

    for (const Button id : all) get<Q8Button>(id).hide();
    const float pitch = get<Q8Button>(equipment).height();
    float y = margin.y;
    for (const Button id : BTN_TBL[tab->kind]) {
        Q8Button& button = get<Q8Button>(id);
        button.setPosition(margin.x, y);
        button.show();
        // The last button decides the height. Five buttons of height 40 end at 11 + 5 * 40 = 211,
        // so the menu becomes 222 high.
        menu.setHeight(y + button.height() + margin.y);
        y += pitch;
    }
}

void FriendDialog::selectFriendPanel(const FriendListPanel& chosen) {
    for (FriendListPanel& row : rows) row.setSelected(&row == &chosen);
    selectedName = chosen.playerName;
    arrangeMenu();
    listArea.addChild(menu); // in front of the rows
    menu.show();
}

// The name is copied into the callback, because another player may be selected while the question
// is open. The question shows the name prepared for display, but the action gets it as received.
void FriendDialog::askAboutSelected(int question, void (*yes)(const std::string& name)) {
    confirm("<font color='#e6bc6a'>" + shownName(selectedName) + "<br>" + ::text("system", question),
            [yes, name = selectedName] { yes(name); });
}

}
