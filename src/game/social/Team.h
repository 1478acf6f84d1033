#pragma once

#include "engine/runtime/Client.h"
#include "game/script/Ordered.h"
#include "game/script/Questions.h"
#include "game/social/teamRecords.h"

namespace social {

using TeamMember = stSendSingleMemberInfoBase;

struct TeamRequest {
    enum Kind { application, invitation };
    Kind kind;
    std::string playerName;
    int level = 0, job = 0, sex = 0;
    int teamSize = 0; // of the inviter's team
    Milliseconds arrived{};
};

// The player's team, and the requests that wait for his answer. MainPlayer has the team's id, the captain flag and the TeamMode.
class Team : public One<Team, Lifetime::role> {
public:
    static constexpr std::size_t capacity = 6;
    static constexpr std::ptrdiff_t mostRequests = 200; // of each kind; more are dropped

    Team();

    // Without a team, this creates one first.
    void InviteByName(const std::string& name);

    const std::vector<TeamMember>& members() const { return ownMembers; } // the captain first
    bool isCaptain(const TeamMember& member) const { return member.dwOnlyId.low() == captainId; }
    void reload(const Asker&); // clears the members, and asks for them if there is a team

    // Nothing changes here until the server answers.
    static void Createteam();
    static void invite(const std::string& name);
    static void applyTo(const std::string& captain);
    static void leave();
    static void remove(Id64 member);
    static void makeCaptain(const std::string& name);
    static void askForTeam(const Asker&, u32 id);
    static void sendGroupTypeset(int mode);
    void chooseMode(int mode); // without a connection, it is sent at the next login
    int mode() const;          // the last choice, or what the server has told since

    const std::vector<TeamRequest>& requests() const { return waiting; }
    void dropExpiredRequests(); // doesn't emit `requestsChanged`
    void accept(TeamRequest::Kind, const std::string& name);
    void dismiss(TeamRequest::Kind, const std::string& name); // the other player gets no answer

    Signal<> membersChanged, requestsChanged, modeTold;
    Signal<> requestsExpired; // the last request has expired
    Signal<const TeamInfomationDecoder&> otherTeamListed;

private:
    void hearServer();
    void hearHud();
    void onCreation(const TeamBuildDecoder&);
    void onList(const TeamInfomationDecoder&);
    void onQuit(const TeamQuitDecoder&);
    void onRemoval(const TeamKickoutDecoder&);
    void onMode(const TeamBaseInfoDecoder&);
    void onOwnLook();
    void forgetMembers();
    void inviteWaiting();
    void queue(TeamRequest);
    void announceRequests();

    u32 knownTeamId;
    std::optional<int> wantedMode; // none until he has chosen or the server has told one
    Ordered<int> chosenMode;
    std::vector<TeamMember> ownMembers;
    u32 captainId = 0;
    std::string waitingInvitee;
    std::vector<TeamRequest> waiting;
    Scope scope;
};

}
