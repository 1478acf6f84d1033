#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Redraw.h"
#include "game/social/Relations.h"
#include "ui/social/friends/FriendListPanel.h"
#include "ui/widgets/LastingRows.h"
#include "ui/widgets/Pager.h"

namespace social {

// Friends, nearby players, enemies, the blacklist and friend requests. It can be opened with the page "requests".
class FriendDialog final : public Q8Dialog, public One<FriendDialog> {
public:
    FriendDialog();

    bool showsPage(std::string_view name) const override;

private:
    // Tabs of one kind share their menu and their page number.
    enum Kind { friendTab, nearbyTab, blacklistTab, applicationTab, kindCount };
    struct Tab {
        int button;
        Kind kind;
        std::optional<RelationList> list; // the list to request from the server
    };
    static const std::array<Tab, 5> tabs;

    void onWish(const Wish&) override;
    void onShow() override;

    void selectTab(const Tab&);
    void askForList() const;
    void setRelationMsg(const stRelationGetListRet&);
    void showNearby();
    void setFriendsApply();
    void showPlayers(std::vector<FriendListPanel::Info>);
    void turnTo(int page);
    void showRows();

    void wireMenu();
    void arrangeMenu();
    void selectFriendPanel(const FriendListPanel&);
    void askAboutSelected(int question, void (*yes)(const std::string& name));

    Relations& relations = Relations::getme();
    Q8Panel& listArea = get<Q8Panel>(44);
    Q8Panel& menu = get<Q8Panel>(21);
    Q8Button& requestsTab = get<Q8Button>(55);
    Rows<FriendListPanel> rows;
    Q8Panel requestArea; // inside `listArea`
    LastingRows<FriendListPanel, std::string> requestRows;
    Pager pager;

    Redraw renewal{*this, [this] { askForList(); }};

    const Tab* tab = nullptr;
    std::array<Paging, kindCount> pagings;
    std::vector<FriendListPanel::Info> players;
    const Tab* playersTab = nullptr; // the tab that `players` belongs to
    std::string selectedName;
};

}
