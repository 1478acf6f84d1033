#pragma once

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8ListBox.h"
#include "engine/component/Q8Tab.h"
#include "ui/social/team/teamRows.h"
#include "ui/widgets/LastingRows.h"

#include <set>

namespace social {

// The player's team, the teams and players nearby, and the open requests. It can be opened with the page "requests".
class TeamDialog final : public Q8Dialog, public One<TeamDialog> {
public:
    TeamDialog();

    bool showsPage(std::string_view name) const override;

private:
    void onWish(const Wish&) override;
    void onShow() override;

    void wirePages();
    void wireMemberMenu();

    void showHeadings();
    void freshButtons();
    void showMembers();
    void onCardTapped(singlePlayerCard&);
    void closeMemberMenu();
    void listPlayers();
    void askForTeams();
    void addTeam(const TeamInfomationDecoder&);
    void showInvite_Apply();
    void listRequests();
    void onRequestsChanged();
    void hideUnusedTab();
    void chooseMode(TeamMode);
    void showMode(int mode);

    Team& team = Team::getme();
    Q8Tab& tabs = get<Q8Tab>(8);
    Q8TabButton &ownTeamTab = get<Q8TabButton>(9), &teamsTab = get<Q8TabButton>(10), &playersTab = get<Q8TabButton>(11);
    Q8TabButton& requestsTab = get<Q8TabButton>(165);
    Q8ListBox& requestList = get<Q8ListBox>(167);
    Q8Panel& memberMenu = get<Q8Panel>(142);
    struct ModeBox {
        Q8CheckBox& box;
        TeamMode ticked, cleared;
    };
    const std::array<ModeBox, 3> modeBoxes{{{get<Q8CheckBox>(176), TEAM_MODE_AUTO, TEAM_MODE_MANUAL},
                                            {get<Q8CheckBox>(177), TEAM_MODE_MANUAL, TEAM_MODE_AUTO},
                                            {get<Q8CheckBox>(178), TEAM_MODE_REJECT, TEAM_MODE_AUTO}}};
    LastingRows<singlePlayerCard, Id64> cards;
    Rows<playerNearBycell> teamRows, playerRows;
    LastingRows<TeamApplyPanel, std::string> requestRows;

    std::set<u32> listedTeams;
    singlePlayerCard* selected = nullptr; // the card of the member whom the menu is about
    std::string menuName;
    bool tapOpenedMenu = false; // so that the tap that opens the menu doesn't close it again
};

}
