/*
 * Declares the guild window, which owns its pages as members and hands control to the one that is
 * wanted. Members are built in the order of their declaration, so `pages` stands after the tabs
 * and pages that it refers to.
 */
#pragma once

#include "ui/guild/window/ApplicationsPage.h"
#include "ui/guild/window/DonationPanel.h"
#include "ui/guild/window/EventsPage.h"
#include "ui/guild/window/GuildListPage.h"
#include "ui/guild/window/InfoPage.h"
#include "ui/guild/window/MembersPage.h"
#include "ui/guild/window/RedPacketPage.h"
#include "ui/guild/window/StorehousePage.h"

namespace guild {

// The window of a player who has a guild. It can be opened with the page "information", "members", "storehouse", "events",
// "guilds", or, on the members' tab, "applications" or "redpackets".
class guildDialog final : public Q8Dialog, public One<guildDialog> {
public:
    guildDialog();

    bool showsPage(std::string_view name) const override;

private:
    // These are component numbers for `get`, not places in the row of tabs. `membersIndex` in the
    // source file is such a place.
    enum TabButton { membersTab = 3, informationTab = 4, storehouseTab = 5, eventsTab = 465, guildsTab = 476 };

    void onWish(const Wish&) override;
    void onShow() override;
    void onClose() override;

    void wireTabs();
    void onTab(TabButton, std::function<void()> open);
    void openMembers();
    void openApplications();
    void openRedPackets();
    void requireGuildData();
    void processIconTip();
    void confirmNotice();

    Q8Tab& tabs = get<Q8Tab>(88);
    InfoPage information{*this};
    DonationPanel donation{*this};
    MembersPage members{*this};
    ApplicationsPage applications{*this};
    RedPacketPage redPackets{*this};
    StorehousePage storehouse{*this};
    EventsPage events{*this};
    GuildListPage guilds{*this};
    // Applications and red packets aren't listed, because they share the members' tab. `onWish`
    // and `showsPage` handle their names.
    Pages pages{tabs,
                {{informationTab, information},
                 {membersTab, members},
                 {storehouseTab, storehouse},
                 {eventsTab, events},
                 {guildsTab, guilds}}};

    // Both turn true once and stay so for the life of the window.
    bool hasAskedForDetails = false, wasShown = false;
};

}
