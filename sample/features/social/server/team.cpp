/*
 * Runs the teams of a realm: forming, joining, leaving, removing members and handing over. No list
 * of teams is kept; the team id and captain's mark in each player's looks are the record, and
 * TeamIds holds only the last id given out. Message handlers find players by name, let whyNotJoin
 * decide, change looks through setTeam, and have tellTeam send the new list to members with a
 * client. For a traveller, who can't answer, the handlers act at once, and timers let travellers
 * apply or invite later.
 */
#include "features/social/server/team.h"

#include "features/settings/server/Stored.h"
#include "game/social/teamRecords.h"

// The members of a team are the players whose `looks` contain its id. Travellers are players that the server simulates.
namespace social::server {

namespace {

// The client shows text("teamsystemecode", error).
enum TeamError : i8 { noTeamError, notOnline, hasTeamAlready, teamIsFull, notTheCaptain, hasNoTeam, isMemberAlready };

// Counts the captain too: a sixth player can join a team of five, and a seventh is refused.
constexpr std::size_t fullTeam = 6;
constexpr Milliseconds travellersNotice = 8s; // until a traveller applies to a new team, or invites a player who left a team

// Ids start at 1, because 0 in a player's looks means that he has no team. While `last` is 0, the
// realm hasn't had a team yet.
struct TeamIds {
    u32 last = 0;
};

// How the player wants invitations and applications to be treated.
struct Treatment {
    int mode = TEAM_MODE_MANUAL;
    // Set by quitTeam. Together with TEAM_MODE_AUTO it holds back the travellers' invitation in
    // sendTeamInvitation.
    bool hasLeftTeam = false;
};
int teamModeOf(const Visitor& visitor) { return visitor.role.state<Treatment>().mode; }

// std::get throws if the looks are of another kind, so searches through the world test isPlayer()
// first.
const PlayerIntoViewDecoder& playerLooks(const Inhabitant& player) { return std::get<PlayerIntoViewDecoder>(player.looks); }
u32 teamOf(const Inhabitant& player) { return playerLooks(player).feature.btGroupId; }
bool leadsTeam(const Inhabitant& player) { return playerLooks(player).feature.btGroupMaster != 0; }

// Compares addresses, so `player` must be the realm's own object and not a copy. A null result is
// how the rest of the code recognises a traveller.
Visitor* visitorBehind(Realm& realm, const Inhabitant& player) {
    const auto found = std::ranges::find(realm.visitors, &player, [](const Visitor* visitor) { return &visitor->self; });
    return found == realm.visitors.end() ? nullptr : *found;
}

// The id by which clients know a member; removeMember compares against the same value. A traveller
// has no account, so the one with id 5 becomes 1000005.
Id64 memberId(Realm& realm, const Inhabitant& player) {
    constexpr u64 firstTravellerId = 1'000'000;
    const Visitor* visitor = visitorBehind(realm, player);
    return visitor ? visitor->role.info.dwUserOnlyId : Id64{firstTravellerId + player.id};
}

Inhabitant* firstPlayerWho(Realm& realm, const std::function<bool(const Inhabitant&)>& fits) {
    for (Inhabitant& each : realm.world.inhabitants())
        if (each.isPlayer() && fits(each)) return &each;
    return nullptr;
}

Inhabitant* playerCalled(Realm& realm, std::string_view name) {
    return firstPlayerWho(realm, [&](const Inhabitant& each) { return playerLooks(each).szShowName == name; });
}

Inhabitant* loneTraveller(Realm& realm) {
    return firstPlayerWho(realm, [&](const Inhabitant& each) { return teamOf(each) == 0 && !visitorBehind(realm, each); });
}

// Team 0 gives an empty list, so players without a team don't count as a team of their own. The
// result is a snapshot, which lets callers change teams while they walk through it.
std::vector<Inhabitant*> teamMembers(Realm& realm, u32 team) {
    std::vector<Inhabitant*> members;
    for (Inhabitant& each : realm.world.inhabitants())
        if (team != 0 && each.isPlayer() && teamOf(each) == team) members.push_back(&each);
    return members;
}

TeamInfomationDecoder teamList(Realm& realm, u32 team) {
    TeamInfomationDecoder list{.dwGroupId = team};
    for (const Inhabitant* member : teamMembers(realm, team)) {
        const PlayerIntoViewDecoder& looks = playerLooks(*member);
        const stSimpleFeature& look = looks.feature.common.Feature;
        list.members.push_back({.dwOnlyId = memberId(realm, *member),
                                .szName = std::string{looks.szShowName},
                                .job = look.job,
                                .lvl = looks.lvl,
                                .Feature = look,
                                .btSex = look.sex});
        // Taken from the entry just added, so that the captain's id matches the one in the member
        // list.
        if (leadsTeam(*member)) list.dwMasterId = list.members.back().dwOnlyId;
    }
    return list;
}

void tellTeam(Realm& realm, u32 team) {
    for (const Inhabitant* member : teamMembers(realm, team))
        if (Visitor* visitor = visitorBehind(realm, *member)) visitor->send(teamList(realm, team));
}

// A player with a client is changed through his Visitor. A traveller's looks are changed in place,
// and the world has to be told separately.
void setTeam(Realm& realm, Inhabitant& player, u32 team, bool leads) {
    const auto change = [=](PlayerIntoViewDecoder& looks) {
        looks.feature.btGroupId = team;
        looks.feature.btGroupMaster = leads;
    };
    if (Visitor* visitor = visitorBehind(realm, player)) return visitor->changeLook(change);
    change(std::get<PlayerIntoViewDecoder>(player.looks));
    realm.world.changed(player);
}

void leaveTeam(Realm& realm, Inhabitant& player) {
    const u32 team = teamOf(player);
    if (team == 0) return;
    // Must be read before setTeam clears the mark, or the team would be left without a captain.
    const bool led = leadsTeam(player);
    setTeam(realm, player, 0, false);
    const std::vector<Inhabitant*> rest = teamMembers(realm, team);
    // The first remaining member in the world's order takes over. If the captain was alone, the
    // team simply ceases to exist, as nobody carries its id.
    if (led && !rest.empty()) setTeam(realm, *rest.front(), team, true);
    tellTeam(realm, team);
}

// A traveller who is invited to another team leaves his own.
TeamError whyNotJoin(Realm& realm, const Inhabitant* newcomer, const Inhabitant* host) {
    if (!newcomer || !host) return notOnline;
    const u32 team = teamOf(*host);
    if (team == 0) return hasNoTeam;
    // Tested before isMemberAlready, so a player with a client gets hasTeamAlready even if it is
    // the host's own team. Only a traveller can reach the next line with a team.
    if (teamOf(*newcomer) != 0 && visitorBehind(realm, *newcomer)) return hasTeamAlready;
    if (teamOf(*newcomer) == team) return isMemberAlready;
    return teamMembers(realm, team).size() >= fullTeam ? teamIsFull : noTeamError;
}

TeamError joinTeam(Realm& realm, Inhabitant* newcomer, const Inhabitant* host) {
    // Also covers null pointers, so both players can be dereferenced below.
    if (const TeamError error = whyNotJoin(realm, newcomer, host)) return error;
    const u32 team = teamOf(*host);
    // Does nothing for a newcomer without a team. A traveller's old team gets a new captain if he
    // led it, and is told before he enters the new one.
    leaveTeam(realm, *newcomer);
    setTeam(realm, *newcomer, team, false);
    tellTeam(realm, team);
    return noTeamError;
}

// When the first player logs in, two travellers form a team.
void formTravellersTeam(Visitor& visitor) {
    Realm& realm = visitor.realm;
    u32& last = realm.state<TeamIds>().last;
    // Any team made earlier, also by a player, has raised `last` and prevents this.
    if (last != 0 || realm.world.crowd) return;
    ++last;
    for (const bool leads : {true, false})
        if (Inhabitant* traveller = loneTraveller(realm)) setTeam(realm, *traveller, last, leads);
}

void admitApplicant(Visitor& visitor, const TeamAgreeJoinDecoder& asked) {
    Inhabitant* applicant = playerCalled(visitor.realm, asked.szName);
    // A player without a team passes here, so that joinTeam can answer with the more fitting
    // hasNoTeam.
    const bool mayAdmit = teamOf(visitor.self) == 0 || leadsTeam(visitor.self);
    const TeamError error = mayAdmit ? joinTeam(visitor.realm, applicant, &visitor.self) : notTheCaptain;
    const TeamAgreeJoinDecoder news{asked.szName, visitor.role.info.szName, teamOf(visitor.self), true, error};
    visitor.send(news);
    // The applicant hears only of success; a refusal goes to the captain alone.
    if (Visitor* other = applicant && error == noTeamError ? visitorBehind(visitor.realm, *applicant) : nullptr)
        other->send(news);
}

// Takes the message by value, because it goes back to the player with the result written into it.
void followInvitation(Visitor& visitor, TeamAgreeInviteEnDecoder asked) {
    asked.btErrorCode = joinTeam(visitor.realm, &visitor.self, playerCalled(visitor.realm, asked.szInvitorName));
    visitor.send(asked);
}

void sendApplication(Visitor& captain, const Inhabitant& applicant) {
    if (teamModeOf(captain) == TEAM_MODE_REJECT) return;
    const PlayerIntoViewDecoder& looks = playerLooks(applicant);
    // Acts as if the captain had accepted by hand, so the same checks and messages apply.
    if (teamModeOf(captain) == TEAM_MODE_AUTO) return admitApplicant(captain, {.szName = looks.szShowName});
    const stSimpleFeature& look = looks.feature.common.Feature;
    captain.send(TeamAgreeJoinEncoder{std::string{looks.szShowName}, look.job, looks.lvl, look.sex});
}

// Rejection by mode or by the player's stored settings is silent. In automatic mode the invitation
// is accepted on his behalf and the client isn't asked.
void sendInvitation(Visitor& invitee, const Inhabitant& captain) {
    const int mode = teamModeOf(invitee);
    if (mode == TEAM_MODE_REJECT || invitee.role.state<settings::server::Stored>().record.boBlockTeaminvited) return;
    const PlayerIntoViewDecoder& looks = playerLooks(captain);
    if (mode == TEAM_MODE_AUTO)
        return followInvitation(invitee, {.szInvitorName = looks.szShowName, .szMasterName = looks.szShowName, .boAllow = true});
    const stSimpleFeature& look = looks.feature.common.Feature;
    const i8 size = i8(teamMembers(invitee.realm, teamOf(captain)).size());
    invitee.send(TeamInviteEnDecoder{std::string{looks.szShowName}, looks.lvl, look.job, look.sex, size});
}

void createTeam(Visitor& visitor, const TeamBuildEncoder&) {
    if (teamOf(visitor.self) != 0) return visitor.send(TeamBuildDecoder{.btErrorCode = hasTeamAlready});
    const u32 team = ++visitor.realm.state<TeamIds>().last;
    setTeam(visitor.realm, visitor.self, team, true);
    visitor.send(TeamBuildDecoder{.dwGroupId = team});
    tellTeam(visitor.realm, team);
    // The traveller is chosen when the time is up, since he may have found a team by then. The
    // player must still be a captain too.
    visitor.after(travellersNotice, [&visitor] {
        const Inhabitant* applicant = loneTraveller(visitor.realm);
        if (applicant && leadsTeam(visitor.self)) sendApplication(visitor, *applicant);
    });
}

// A traveller joins immediately. A player with a client is only sent the invitation.
void invite(Visitor& visitor, const TeamInviteEnDecoder& asked) {
    Inhabitant* invitee = playerCalled(visitor.realm, asked.szName);
    Visitor* other = invitee ? visitorBehind(visitor.realm, *invitee) : nullptr;
    // For a player with a client this only checks; he joins later through followInvitation. For a
    // traveller, or an unknown name, joinTeam does the work or gives the error.
    const TeamError error =
        other ? whyNotJoin(visitor.realm, invitee, &visitor.self) : joinTeam(visitor.realm, invitee, &visitor.self);
    if (other && error == noTeamError) sendInvitation(*other, visitor.self);
    if (!other && error == noTeamError)
        visitor.send(TeamAgreeJoinDecoder{asked.szName, visitor.role.info.szName, teamOf(visitor.self), true, error});
    visitor.send(TeamInviteMasterDecoder{asked.szName, error});
}

void applyTo(Visitor& visitor, const TeamAgreeJoinEncoder& asked) {
    const Inhabitant* captain = playerCalled(visitor.realm, asked.szName);
    Visitor* other = captain ? visitorBehind(visitor.realm, *captain) : nullptr;
    // Here the host has a client and must decide first, so the applicant gets no answer yet.
    // Otherwise joinTeam either repeats the error just found, or lets him into a travellers' team
    // at once.
    if (other && whyNotJoin(visitor.realm, &visitor.self, captain) == noTeamError) return sendApplication(*other, visitor.self);
    const TeamError error = joinTeam(visitor.realm, &visitor.self, captain);
    visitor.send(TeamAgreeJoinDecoder{visitor.role.info.szName, asked.szName, teamOf(visitor.self), true, error});
}

void quitTeam(Visitor& visitor, const TeamQuitEncoder&) {
    leaveTeam(visitor.realm, visitor.self);
    visitor.send(TeamQuitDecoder{.dwLeaveOnlyId = visitor.role.info.dwUserOnlyId});
    visitor.send(stGlobalPlayerGroupChange{});
    visitor.role.state<Treatment>().hasLeftTeam = true;
    // By then sendTeamInvitation checks again whether he has found another team.
    visitor.after(travellersNotice, [&visitor] { sendTeamInvitation(visitor); });
}

void removeMember(Visitor& visitor, const TeamKickoutEncoder& asked) {
    if (!leadsTeam(visitor.self)) return visitor.send(TeamKickoutDecoder{asked.dwOnlyid, notTheCaptain});
    const TeamKickoutDecoder news{asked.dwOnlyid, noTeamError};
    for (Inhabitant* member : teamMembers(visitor.realm, teamOf(visitor.self))) {
        if (memberId(visitor.realm, *member) != asked.dwOnlyid) continue;
        // May pass on the captain's mark or shrink the team, but the loop goes over the list made
        // before.
        leaveTeam(visitor.realm, *member);
        if (Visitor* other = visitorBehind(visitor.realm, *member)) {
            other->send(news);
            other->send(stGlobalPlayerGroupChange{});
        }
    }
    visitor.send(news);
}

void handOverTeam(Visitor& visitor, const TeamChangeCaptainEnDecoder& asked) {
    Inhabitant* heir = playerCalled(visitor.realm, asked.szName);
    const u32 team = teamOf(visitor.self);
    if (!heir || !leadsTeam(visitor.self) || teamOf(*heir) != team) return;
    // The old captain is cleared first. If he names himself, the second call makes him captain
    // again; in the other order the team would lose its captain.
    setTeam(visitor.realm, visitor.self, team, false);
    setTeam(visitor.realm, *heir, team, true);
    tellTeam(visitor.realm, team);
}

// For tools/screencheck: the player leads a team of four.
bool stageTeam(Visitor& visitor, const Fields<' '>&) {
    constexpr int companions = 3;
    createTeam(visitor, {});
    // If travellers run out, loneTraveller returns null and joinTeam only reports notOnline.
    for (int i = 0; i < companions; ++i) joinTeam(visitor.realm, loneTraveller(visitor.realm), &visitor.self);
    return true;
}

}

void sendTeamInvitation(Visitor& visitor) {
    // He would accept, and be back in the team that he has left.
    if (visitor.role.state<Treatment>().hasLeftTeam && teamModeOf(visitor) == TEAM_MODE_AUTO) return;
    Realm& realm = visitor.realm;
    // Finds a captain without a client, such as the one from formTravellersTeam. It is null if no
    // traveller leads a team.
    const Inhabitant* captain =
        firstPlayerWho(realm, [&](const Inhabitant& each) { return leadsTeam(each) && !visitorBehind(realm, each); });
    if (captain && teamOf(visitor.self) == 0) sendInvitation(visitor, *captain);
}

void installTeams(Realm& realm) {
    realm.listen(realm.loggedIn, formTravellersTeam);
    realm.on(createTeam);
    realm.on(invite);
    realm.on(admitApplicant);
    realm.on(applyTo);
    realm.on([](Visitor& visitor, const TeamAgreeInviteEnDecoder& asked) { followInvitation(visitor, asked); });
    realm.on(quitTeam);
    realm.on(removeMember);
    realm.on(handOverTeam);
    realm.on(
        [](Visitor& visitor, const TeamInfomationDecoder& asked) { visitor.send(teamList(visitor.realm, asked.dwGroupId)); });
    realm.on([](Visitor& visitor, const TeamBaseInfoEncoder& asked) {
        // Only TEAM_MODE_REJECT and TEAM_MODE_AUTO are tested for elsewhere; with another value
        // the client is asked, as in manual mode.
        visitor.role.state<Treatment>().mode = asked.btType;
        visitor.send(TeamBaseInfoDecoder{.btType = asked.btType});
    });
    realm.answers.addWord("leadteam", 0, stageTeam);
    realm.answers.addWord("teaminvitation", 0, [](Visitor& visitor, const Fields<' '>&) {
        sendTeamInvitation(visitor);
        return true;
    });
}

}
