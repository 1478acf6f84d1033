/*
 * Joins the pages of the guild window: it asks for the guild's data, switches between tabs, and
 * closes the window once the player has no guild. Applications and red packets have no tab of
 * their own but share that of the members, so whichever of the three opens must first hide the
 * other two. News of the guild, of an accepted notice and of hints comes in through the listeners
 * that the constructor sets.
 */
#include "ui/guild/window/guildDialog.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/hints/IconTip.h"
#include "game/script/notice.h"

namespace guild {

namespace {
constexpr std::string_view applicationsPage = "applications", redPacketsPage = "redpackets";
constexpr int membersIndex = 1;
}

guildDialog::guildDialog() : Q8Dialog("guildDialog") {
    wireTabs();

    OwnGuild& guild = OwnGuild::getme();
    listen(guild.guildChanged, [this] {
        if (OwnGuild::id() == 0) Close();
        else requireGuildData();
    });
    listen(guild.noticeAccepted, [this] { confirmNotice(); });
    listen(hints::IconTip::getme().changed("bh"), [this] { processIconTip(); });

    // Without a guild id, only the own record is asked for. If `guildChanged` then brings an id,
    // the listener above asks for the details.
    if (OwnGuild::id() != 0) requireGuildData();
    else OwnGuild::askForOwnRecord(*this);
    OwnGuild::askForSummary(*this);
    information.askForDividend();
}

void guildDialog::requireGuildData() {
    // The first call sets the flag, so later `guildChanged` news doesn't send the same two
    // requests again.
    if (std::exchange(hasAskedForDetails, true)) return;
    OwnGuild::askForDetails(*this);
    OwnGuild::askForOwnRecord(*this);
}

void guildDialog::onShow() {
    if (std::exchange(wasShown, true)) OwnGuild::askForDetails(*this); // at the first show, `requireGuildData` asks
    processIconTip();
}

// If the editor stayed open, it would block all other controls.
void guildDialog::onClose() { closeDialog("GuildEditDialog"); }

// Tabs and pages

void guildDialog::wireTabs() {
    listen(tabs.tabselected, [this](int) {
        members.hideMenu();
        donation.close();
    });
    onTab(informationTab, [this] { information.open(); });
    onTab(membersTab, [this] { openMembers(); });
    onTab(storehouseTab, [this] { storehouse.open(); });
    onTab(eventsTab, [this] { events.open(); });
    onTab(guildsTab, [this] { guilds.onGetguildLst(); });

    applications.opener.onTap([this] { openApplications(); });
    redPackets.opener.onTap([this] { openRedPackets(); });
    // Going back clicks the members' tab, so it takes the same path through `openMembers` as the
    // player's own tap.
    for (Q8Button* back : {&applications.back, redPackets.back})
        if (back) back->onTap([this] { get<Q8TabButton>(membersTab).callclick(); });
}

void guildDialog::onTab(TabButton button, std::function<void()> open) {
    // `TabButton` holds component numbers, but `tabs` knows its pages by `tabidx`, so the button
    // is looked up first.
    tabs.onSelect(get<Q8TabButton>(button).tabidx, std::move(open));
}

void guildDialog::openMembers() {
    applications.hideList();
    redPackets.close();
    members.open();
}

void guildDialog::openApplications() {
    members.hideList();
    redPackets.close();
    applications.open();
}

void guildDialog::openRedPackets() {
    members.hideList();
    applications.hideList();
    redPackets.open();
}

void guildDialog::onWish(const Wish& wish) {
    if (wish.page == applicationsPage) {
        // The tab must come before the page: its handler `openMembers` hides the applications and
        // the red packets, and would undo the opening if it ran afterwards.
        tabs.setSelectIndex(membersIndex);
        openApplications();
    } else if (wish.page == redPacketsPage) {
        tabs.setSelectIndex(membersIndex);
        openRedPackets();
    } else {
        Q8Dialog::onWish(wish);
    }
}

bool guildDialog::showsPage(std::string_view name) const {
    if (name == applicationsPage) return applications.isOpen();
    if (name == redPacketsPage) return redPackets.isOpen();
    return Q8Dialog::showsPage(name);
}

// The dot for the dividend is always yellow (`plain`).
void guildDialog::processIconTip() {
    const hints::Hints hints = hints::IconTip::getme()["bh"].about("bhfh");
    hints::showBadge(get<Q8TabButton>(informationTab),
                     hints.badge() == hints::Badge::none ? hints::Badge::none : hints::Badge::plain);
}

void guildDialog::confirmNotice() {
    constexpr int changedText = 214;
    // A hidden window neither closes the editor nor shows the message.
    if (!visible()) return;
    closeDialog("GuildEditDialog");
    notice(text("system", changedText));
}

}
