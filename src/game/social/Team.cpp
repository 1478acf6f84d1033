/*
 * Follows the player's team and queues the applications and invitations that wait for his answer.
 * The orders just send; the handlers set up in hearServer change the state when the server
 * replies. The team's id belongs to MainPlayer, and onOwnLook compares it with `knownTeamId` to
 * notice a change. Members come in through onList, while news of a departure either clears them or
 * asks for the list again. Requests pass through queue, carry their arrival time, and leave when
 * they are answered, expire or the team changes.
 */
#include "game/social/Team.h"

#include "engine/component/Q8UIManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/roleModels.h"
#include "game/creatures/shownNames.h"
#include "game/hud/Hud.h"
#include "game/hud/gates.h"
#include "game/login/Session.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace social {

namespace {

constexpr Milliseconds teamRequestLife = 60s;
enum JoiningText { joinedTheirTeam = 0, joinedOwnTeam = 3 }; // entries of "teambeadd"

u32 ownTeamId() { return MainPlayer::getme().groupId(); }
bool namesMainPlayer(std::string_view name) { return name == MainPlayer::getme().name(); }

// The limit applies to both signs: 19 and -19 are told if the table has a text for them, 20 and
// -20 are not.
void tellTeamError(int code) {
    constexpr int firstSilentCode = 20;
    if (code == 0 || std::abs(code) >= firstSilentCode) return;
    if (BdfManager::getme().has("teamsystemecode", code)) notice(text("teamsystemecode", code));
}

void tellJoining(JoiningText which, std::string_view name) { notice(formatText(text("teambeadd", which), shownName(name))); }

// The news is told from the player's side: as captain he reads who joined, as applicant whose team
// he is in. If he is neither, nothing is shown.
void onApplicantJoined(const TeamAgreeJoinDecoder& news) {
    if (news.btErrorCode != 0) tellTeamError(news.btErrorCode);
    else if (namesMainPlayer(news.szMasterName)) tellJoining(joinedOwnTeam, news.szName);
    else if (namesMainPlayer(news.szName)) tellJoining(joinedTheirTeam, news.szMasterName);
}

void onInviteeJoined(const TeamAgreeInviteEnDecoder& news) {
    if (news.btErrorCode != 0) tellTeamError(news.btErrorCode);
    else if (!namesMainPlayer(news.szMasterName)) tellJoining(joinedTheirTeam, news.szMasterName);
}

// The captaincy is accepted at once, without asking the player. The name of the one who offers it
// goes into both name fields.
void acceptCaptaincy(const TeamChangeCaptainEnDecoder& offer) {
    tryOrder(TeamReplyCaptainEnDecoder{.szName = offer.szName, .szMasterName = offer.szName, .boAllow = true});
}

// The predicate owns a copy of the name. A reference could point into `waiting`, where
// std::erase_if moves the elements while it still compares.
auto isTeamRequest(TeamRequest::Kind kind, std::string name) {
    return
        [kind, name = std::move(name)](const TeamRequest& request) { return request.kind == kind && request.playerName == name; };
}

}

// Starting with the current id keeps the first look from counting as a change of team.
Team::Team() : knownTeamId(ownTeamId()) {
    hearServer();
    hearHud();
    scope.listen(MainPlayer::getme().lookTold, [this] { onOwnLook(); });
    scope.listen(MainPlayer::getme().returned, [this] { // the answer to the team's creation may have been lost
        // Back without a team, the player has nothing to invite to, so the name is forgotten and
        // inviteWaiting does nothing. With a team, the invitation goes out now.
        if (ownTeamId() == 0) waitingInvitee.clear();
        inviteWaiting();
    });
}

void Team::hearServer() {
    MsgProc& messages = MsgProc::getme();
    messages.on(scope, [this](const TeamBuildDecoder& reply) { onCreation(reply); });
    messages.on(scope, [this](const TeamInfomationDecoder& list) { onList(list); });
    messages.on(scope, [this](const TeamQuitDecoder& news) { onQuit(news); });
    messages.on(scope, [this](const TeamKickoutDecoder& news) { onRemoval(news); });
    messages.on(scope, [this](const TeamBaseInfoDecoder& reply) { onMode(reply); });
    // The record names don't tell the direction: this one arrives here as somebody's application,
    // and applyTo sends the same type.
    messages.on(scope, [this](const TeamAgreeJoinEncoder& from) {
        queue({TeamRequest::application, from.szName, int(from.dwLevel), from.btJob, from.btSex});
    });
    messages.on(scope, [this](const TeamInviteEnDecoder& from) {
        queue({TeamRequest::invitation, from.szName, int(from.dwLevel), from.btJob, from.btSex, from.btNum});
    });
    messages.on(scope, [](const TeamAgreeJoinDecoder& news) { onApplicantJoined(news); });
    messages.on(scope, [](const TeamAgreeInviteEnDecoder& news) { onInviteeJoined(news); });
    messages.on(scope, [](const TeamChangeCaptainEnDecoder& offer) { acceptCaptaincy(offer); });
    messages.on(scope, [](const TeamInviteMasterDecoder& result) { tellTeamError(result.btErrorCode); });
    messages.on(scope, [](const TeamInvitePlayerDecoder& result) { tellTeamError(result.btErrorCode); });
    messages.on(scope, [](const stGlobalPlayerGroupChange& now) {
        if (now.dwGroupId == 0) notice("离开队伍");
    });
    // The server sends these, but they need no action.
    messages.on(scope, [](const TeamReplyCaptainEnDecoder&) {});
    messages.on(scope, [](const UpdateAvaterLocationDecoder&) {});
}

void Team::hearHud() {
    using hud::Hud;
    // Each time the flag turns true, the wanted mode is sent, which also delivers a choice made
    // without a connection.
    scope.listen(Hud::getme().isluaReady.changed, [this](bool) {
        if (Hud::getme().isluaReady) sendGroupTypeset(wantedMode.value_or(TEAM_MODE_MANUAL));
    });
    scope.listen(Hud::getme().tipTapped, [this](Hud::Tip tip) {
        if (tip != Hud::team || waiting.empty()) return;
        hud::openOrAlert("TeamDialog", {.page = "requests"});
        Hud::getme().setTip(Hud::team, false);
    });
}

void Team::InviteByName(const std::string& name) {
    if (name.empty()) return;
    if (ownTeamId() != 0) return invite(name);
    // There is room for one name: inviting a second player before the team exists replaces the
    // first. If the order fails, the name isn't kept, so a team created later won't invite him.
    if (order(TeamBuildEncoder{})) waitingInvitee = name;
}

void Team::inviteWaiting() {
    // The name is taken out before it is used, so a second creation reply invites nobody.
    if (const std::string name = std::exchange(waitingInvitee, {}); !name.empty()) invite(name);
}

void Team::reload(const Asker& asker) {
    forgetMembers();
    if (ownTeamId() != 0) askForTeam(asker, ownTeamId());
}

void Team::Createteam() { order(TeamBuildEncoder{}); }

void Team::invite(const std::string& name) { orderAtEnd(ThisRole::getme(), TeamInviteEnDecoder{.szName = name}); }

void Team::applyTo(const std::string& captain) { order(TeamAgreeJoinEncoder{.szName = captain}); }

void Team::leave() { order(TeamQuitEncoder{Session::getme().dwUserOnlyId}); }

void Team::remove(Id64 member) { order(TeamKickoutEncoder{member}); }

void Team::makeCaptain(const std::string& name) { order(TeamChangeCaptainEnDecoder{.szName = name}); }

void Team::askForTeam(const Asker& asker, u32 id) { ask(asker, TeamInfomationDecoder{.dwGroupId = id}); }

void Team::sendGroupTypeset(int mode) { ask(TeamBaseInfoEncoder{i8(mode)}); }

void Team::chooseMode(int mode) {
    // `wantedMode` makes mode() show the choice at once, before the server has answered.
    // `chosenMode` keeps it for onMode.
    wantedMode = mode;
    chosenMode = mode;
    sendGroupTypeset(mode);
}

int Team::mode() const { return wantedMode.value_or(MainPlayer::getme().m_nGroupType); }

void Team::onCreation(const TeamBuildDecoder& reply) {
    if (reply.btErrorCode == 0) return inviteWaiting();
    // Otherwise the next team that is created would still invite this player.
    waitingInvitee.clear();
    notice("创建失败，errorid:" + std::to_string(reply.btErrorCode));
}

void Team::onList(const TeamInfomationDecoder& list) {
    // askForTeam works for other teams too, so a list is the player's own if he is among its
    // members. Another team's list goes to its listeners and leaves `ownMembers` alone.
    const bool isOwn = std::ranges::any_of(list.members, [](const TeamMember& member) { return namesMainPlayer(member.szName); });
    if (!isOwn) return otherTeamListed(list);
    ownMembers = list.members;
    // This must come before the partition, because isCaptain compares with `captainId`.
    captainId = list.dwMasterId.low();
    // The captain moves to the front and the others keep their order: A, B, C with captain C
    // becomes C, A, B.
    std::ranges::stable_partition(ownMembers, [this](const TeamMember& member) { return isCaptain(member); });
    membersChanged();
}

void Team::onQuit(const TeamQuitDecoder& news) {
    tellTeamError(news.btErrorCode);
    // After a failure, or when somebody else has left, the members stay until the new list
    // arrives.
    if (news.btErrorCode == 0 && news.dwLeaveOnlyId == Session::getme().dwUserOnlyId) forgetMembers();
    else askForTeam(ThisRole::getme(), ownTeamId());
}

void Team::onRemoval(const TeamKickoutDecoder& news) {
    tellTeamError(news.btErrorCode);
    // With the id already 0 there is no team left to ask for, so the members go, whoever was
    // removed.
    const bool isOut = news.dwKickOutOnlyId == Session::getme().dwUserOnlyId || ownTeamId() == 0;
    if (news.btErrorCode == 0 && isOut) forgetMembers();
    else askForTeam(ThisRole::getme(), ownTeamId());
}

void Team::onMode(const TeamBaseInfoDecoder& reply) {
    // A reference, so the assignment below updates MainPlayer itself.
    int& told = MainPlayer::getme().m_nGroupType;
    if (reply.btErrorCode == 0) {
        told = u8(reply.btType);
    } else {
        tellTeamError(reply.btErrorCode);
        // A refusal leaves `told` as it was and clears the choice, so the old mode counts again.
        chosenMode = {};
    }
    wantedMode = chosenMode.soon(told);
    modeTold(); // also after a refusal: the window then shows the old mode again
}

// After a change of team, the old requests are dropped, unless their dialog is open.
void Team::onOwnLook() {
    // A look that keeps the same id ends here; otherwise `knownTeamId` already holds the new id
    // below.
    if (std::exchange(knownTeamId, ownTeamId()) == ownTeamId()) return;
    if (knownTeamId == 0) forgetMembers();
    if (dialogIsShown("TeamDialog")) return;
    waiting.clear();
    announceRequests();
}

void Team::forgetMembers() {
    ownMembers.clear();
    membersChanged();
}

void Team::dropExpiredRequests() {
    const Milliseconds now = Clock::getme().now();
    // The comparison includes the limit, so that the timer that queue starts for exactly this time
    // finds its own request expired.
    std::erase_if(waiting, [now](const TeamRequest& request) { return now - request.arrived >= teamRequestLife; });
    if (waiting.empty()) hud::Hud::getme().setTip(hud::Hud::team, false);
}

void Team::accept(TeamRequest::Kind kind, const std::string& name) {
    ThisRole& role = ThisRole::getme();
    const bool isOut =
        kind == TeamRequest::invitation
            ? orderAtEnd(role, TeamAgreeInviteEnDecoder{.szInvitorName = name, .szMasterName = name, .boAllow = true})
            : orderAtEnd(role, TeamAgreeJoinDecoder{.szName = name, .boAllow = true});
    // If the answer couldn't be sent, the request stays and can be accepted again.
    if (isOut) dismiss(kind, name);
}

void Team::dismiss(TeamRequest::Kind kind, const std::string& name) {
    std::erase_if(waiting, isTeamRequest(kind, name));
    dropExpiredRequests();
    announceRequests();
}

void Team::queue(TeamRequest request) {
    // Expired requests go first, so that they neither block a new one of the same name nor fill up
    // the limit.
    dropExpiredRequests();
    if (std::ranges::any_of(waiting, isTeamRequest(request.kind, request.playerName))) return;
    // The kinds are counted apart: 200 invitations don't keep an application out.
    if (std::ranges::count(waiting, request.kind, &TeamRequest::kind) >= mostRequests) return;
    request.arrived = Clock::getme().now();
    waiting.push_back(std::move(request));
    // Each request gets its own timer. With requests at 0 s and 30 s, the first timer drops one at
    // 60 s, and the second empties the queue at 90 s and emits the signal.
    scope.after(teamRequestLife, [this] {
        dropExpiredRequests();
        if (waiting.empty()) requestsExpired();
    });
    announceRequests();
}

void Team::announceRequests() {
    hud::Hud::getme().setTip(hud::Hud::team, !waiting.empty());
    requestsChanged();
}

}
