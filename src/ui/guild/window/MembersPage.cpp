#include "ui/guild/window/MembersPage.h"

#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/guild/GuildDirectory.h"
#include "game/script/notice.h"
#include "game/social/nameActions.h"
#include "ui/widgets/nameMenu.h"

namespace guild {

namespace {

namespace memberMenu {
enum Button { equipment = 195, whisper = 516, befriend = 193, team = 194, blacklist = 515, expel = 147 };
enum Appointment { toDeputy = 146, toElder = 145, toCaptain = 589, toElite = 588, toOrdinary = 196, toLeader = 197 };
constexpr struct {
    Appointment button;
    Position position;
} appointments[]{{toDeputy, deputy}, {toElder, elder},       {toCaptain, captain},
                 {toElite, elite},   {toOrdinary, ordinary}, {toLeader, leader}};
// The menu's buttons in display order.
constexpr int POWER_BTNS[]{equipment, whisper,   befriend, team,       blacklist, toDeputy,
                           toElder,   toCaptain, toElite,  toOrdinary, expel,     toLeader};
}

}

MembersPage::MembersPage(Q8Dialog& frame)
    : Page(frame, {.name = "members"}), pager(frame, {.list = 27, .previous = 579, .next = 580, .label = 581}, [this](int page) {
          closeMenu();
          askForPage(page);
      }) {
    wireMenu();
    OwnGuild& guild = OwnGuild::getme();
    listen(guild.membersListed, [this](const stGlobalGuildMemberListRet& reply) { showMemberlst(reply); });
    listen(guild.memberAppointed, [this](const std::string& name, int position) { setPowerChange(name, position); });
}

void MembersPage::open() {
    area.show();
    askForPage(1);
}

void MembersPage::hideList() {
    area.hide();
    closeMenu();
}

void MembersPage::askForPage(int page) {
    pager.await(page);
    OwnGuild::askForMembers(*this, page);
}

void MembersPage::showMemberlst(const stGlobalGuildMemberListRet& reply) {
    if (!pager.answered()) return;
    const int asked = pager.page();
    pager.setPages(int(reply.dwMaxPage));
    if (reply.members.empty() && pager.page() < asked) return askForPage(pager.page()); // the requested page no longer exists
    if (pager.hasTurned()) rows.clear();
    const guildMembercell* selected = nullptr;
    const auto fill = [&](guildMembercell& row, const stSingleGuildMemberInfo& member) {
        row.setinfo(member);
        row.setOnTap([this, &row] { select(row); });
        if (row.mbName == selectedName) selected = &row;
    };
    rows.show(firstPageful(reply.members), &stSingleGuildMemberInfo::szName, fill);
    if (selected && menu.visible()) select(*selected); // the menu stays while its member is listed
    else closeMenu();
}

void MembersPage::setPowerChange(const std::string& name, int position) {
    if (position == leader) {
        askForPage(1);
        OwnGuild::askForOwnRecord(*this);
    }
    for (guildMembercell& row : rows)
        if (row.mbName == name) row.setPower(position);
}

// The menu

void MembersPage::wireMenu() {
    using namespace memberMenu;
    menu.hide();
    menu.onTap([this](Triggered& tapped) {
        if (&tapped.target == &menu) closeMenu();
    });
    wireNameMenu(*this, selectedName,
                 {{equipment, social::viewEquipment},
                  {befriend, social::add2FriendList},
                  {team, social::inviteToTeam},
                  {blacklist, social::add2BlackList}});
    get<Q8Button>(whisper).onTap([this] { social::startPrivateChat(selectedName, frame); });
    for (const auto& each : appointments) get<Q8Button>(each.button).onTap([this, &each] { appointSelected(each.position); });
    get<Q8Button>(expel).onTap([this] {
        OwnGuild::expel(selectedName);
        closeMenu();
        askForPage(pager.page());
    });
}

void MembersPage::select(const guildMembercell& chosen) {
    using namespace memberMenu;
    constexpr int isOneselfText = 126;
    if (chosen.mbName == MainPlayer::getme().name()) return notice(text("system", isOneselfText));

    for (guildMembercell& row : rows) row.setSelected(&row == &chosen);
    selectedName = chosen.mbName;
    const int own = OwnGuild::position();
    for (const auto& each : appointments) get<Q8Button>(each.button).setVisible(mayAppoint(own, chosen.mbPower, each.position));
    get<Q8Button>(expel).setVisible(mayExpel(own, chosen.mbPower));
    arrangeMenu();
    if (Q8Component* host = menu.host()) host->addChild(menu); // in front of its siblings
    menu.show();
}

void MembersPage::arrangeMenu() {
    constexpr int columns = 2;
    constexpr Point margin{5, 5}, pitch{185, 70};
    constexpr float width = 375, buttonHeight = 60, roomBetweenLines = 15;
    int shown = 0;
    for (const int id : memberMenu::POWER_BTNS) {
        Q8Button& button = get<Q8Button>(id);
        if (!button.visible()) continue;
        const int line = shown / columns, column = shown % columns;
        button.setPosition(margin + Point{float(column) * pitch.x, float(line) * pitch.y});
        ++shown;
    }
    const int lines = (shown + columns - 1) / columns;
    menu.setSize(width, margin.y + roomBetweenLines * float(lines - 1) + buttonHeight * float(lines));
}

void MembersPage::closeMenu() {
    menu.hide();
    for (guildMembercell& row : rows) row.setSelected(false);
}

void MembersPage::appointSelected(Position to) {
    constexpr int handOverQuestion = 0;
    closeMenu();
    if (to != leader) return OwnGuild::appoint(selectedName, to);
    // The window may close before the player answers.
    alertdialogmanager::confirm(OwnGuild::getme().scope,
                                formatText(text("changeguild", handOverQuestion), shownName(selectedName)),
                                [name = selectedName] { OwnGuild::appoint(name, leader); });
}

}
