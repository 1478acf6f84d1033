/*
 * Handles how players enter, found and leave guilds. An application is kept with the player's role
 * and a timer accepts it, while invitations and script words lead to membership directly. Nearly
 * every way in for a visitor passes through `join`, which refuses those who already have a guild,
 * drops open applications and calls `admit`; only `invitePlayer` calls `admit` itself. A removal
 * repairs the lead of the guild and then shows the player's new standing.
 */
#include "features/guild/server/Guilds.h"
#include "features/items/server/Belongings.h"
#include "game/items/numbering.h"
#include "game/social/guildNameRecords.h"

// The ways into a guild and out of it.
namespace guild::server {

namespace {

// The same time passes before the travellers invite a player who has left his guild.
constexpr Milliseconds timeToDecide = 3s;

// These are the player's own applications, apart from the `applicants` of a guild. They belong to
// the role and so outlast a connection; a second application to the same guild changes nothing.
struct Applications {
    std::set<u32> guildIds;
};

void listGuilds(Visitor& visitor, const stGlobalGuildGetList& asked) {
    const SampleGuild* own = guildOf(visitor);
    std::vector<stSingleGuildinfo> all;
    for (const SampleGuild& guild : visitor.realm.state<Guilds>().all)
        if (!guild.members.empty()) all.push_back(describe(guild, own));
    visitor.send(stGlobalGuildGetListRet{asked.btType, pagesFor(all.size()), pageOf(all, asked.dwPageNum)});
}

void listApplications(Visitor& visitor, const stGlobalGuildGetAskJoinList&) {
    stGlobalGuildGetAskJoinListRet reply;
    for (const u32 id : visitor.role.state<Applications>().guildIds)
        reply.guilds.push_back(describe(*visitor.realm.state<Guilds>().withId(id)));
    visitor.send(reply);
}

void join(Visitor& visitor, SampleGuild& guild, Position position = ordinary) {
    // This check keeps a player in one guild at most, so callers need not repeat it.
    if (guildOf(visitor)) return;
    // Clearing the set also cancels the waiting timers, which look for their id in it.
    visitor.role.state<Applications>().guildIds.clear();
    // A new leader replaces the old one.
    for (stSingleGuildMemberInfo& member : guild.members)
        if (position == leader && member.dwGuildPowerLvl == leader) member.dwGuildPowerLvl = deputy;
    // Any old leader must already be a deputy at this point, or the guild would have two leaders.
    // A newly founded guild is still empty, so there the loop does nothing.
    admit(visitor.realm, guild, asApplicant(visitor.self), position);
    listApplications(visitor, {}); // sends an empty list
}

// Every guild admits the player after `timeToDecide`.
void awaitDecision(Visitor& visitor, u32 guildId) {
    visitor.after(timeToDecide, [&visitor, guildId] {
        // The id is gone if the player has withdrawn or `join` has run since. With two
        // applications open, the first timer to fire joins its guild and the second ends here.
        if (!visitor.role.state<Applications>().guildIds.contains(guildId)) return;
        SampleGuild& guild = *visitor.realm.state<Guilds>().withId(guildId);
        join(visitor, guild);
        visitor.notice("你加入了" + guild.name);
    });
}

void takeApplication(Visitor& visitor, const stGlobalGuildAskJoinGuild& asked) {
    SampleGuild* guild = visitor.realm.state<Guilds>().named(asked.szGuildName);
    const bool isTaken = guild && !guildOf(visitor);
    // The code 0 means that the application is accepted for waiting, not that the player has
    // joined.
    visitor.send(stGlobalGuildAskJoinGuildRet{.btErrorCode = !isTaken});
    if (!isTaken) return;
    // The id must be stored before the timer starts, since the timer does nothing without it.
    visitor.role.state<Applications>().guildIds.insert(guild->id);
    awaitDecision(visitor, guild->id);
}

void withdrawApplication(Visitor& visitor, const stGlobalGuildCancelAskJoin& asked) {
    // The timer keeps running, but finds the id missing and does nothing.
    if (const SampleGuild* guild = visitor.realm.state<Guilds>().named(asked.szGuildName))
        visitor.role.state<Applications>().guildIds.erase(guild->id);
}

void foundGuild(Visitor& visitor, const stCreatGlobalGuild& asked) {
    enum Refusal : i8 { none, nameTaken, itemLacking, hasGuild }; // the numbers of the texts "guildErrorCode"
    Guilds& guilds = visitor.realm.state<Guilds>();
    const bool creates = asked.btOPType == stCreatGlobalGuild::create;
    stCreatGlobalGuildRet result{.btOPType = asked.btOPType};
    // The item is taken last, so a player who has a guild or picks a used name does not lose it.
    // Any other operation only checks and costs nothing.
    if (guildOf(visitor)) result.errorcode = hasGuild;
    else if (guilds.named(asked.szGuildName)) result.errorcode = nameTaken;
    else if (creates && !items::server::take(visitor, items::GUILD_ITEM_ID)) result.errorcode = itemLacking;

    if (creates && result.errorcode == none) {
        SampleGuild& guild = guilds.add(asked.szGuildName);
        guild.notice = "帮会初建，百废待兴。";
        // The same two applicants come to each new guild, unless they have already been admitted
        // somewhere.
        for (const szAskJoinUserInfo& applicant : firstApplicants())
            if (!guilds.ofMember(applicant.szName)) guild.applicants.push_back(applicant);
        // The guild has no members yet, so `admit` logs this one as the founder.
        join(visitor, guild, leader);
        result.dwGuildId = guild.id;
    }
    visitor.send(result);
}

void inviteToTravellers(Visitor& visitor) {
    const SampleGuild& guild = visitor.realm.state<Guilds>().ofTravellers();
    if (guildOf(visitor) || guild.members.empty()) return;
    // The first member speaks for the guild. This only sends the question; the player joins in
    // `answerInvitation`.
    const stSingleGuildMemberInfo& inviter = guild.members.front();
    visitor.send(stGlobalGuildInviteInterRet{.szName = inviter.szName,
                                             .szGuildName = guild.name,
                                             .dwGuildLevel = guild.level,
                                             .dwPowerLevel = inviter.dwGuildPowerLvl});
}

void answerInvitation(Visitor& visitor, const stGlobalGuildInviteInterRet& answer) {
    SampleGuild* guild = visitor.realm.state<Guilds>().named(answer.szGuildName);
    if (guild && answer.btAgree == stGlobalGuildInviteInterRet::accept) join(visitor, *guild);
}

// An invited player becomes a member immediately, without being asked.
void invitePlayer(Visitor& visitor, const stGlobalGuildInviteInter& asked) {
    enum Failure { offline = 1, hasGuild, notAllowed };
    const auto fail = [&](Failure why) { visitor.send(stGlobalGuildInviteInter{.nError = why, .szName = asked.szName}); };
    const Inhabitant* invited = playerNamed(visitor.realm, asked.szName);
    // The sender's guild is checked first, so the call of `admit` below can rely on it.
    if (!guildOf(visitor)) return fail(notAllowed);
    if (!invited) return fail(offline);
    if (visitor.realm.state<Guilds>().ofMember(asked.szName)) return fail(hasGuild);
    // The invited player may be a simulated one without a connection, so `join`, which needs a
    // visitor, cannot be used.
    admit(visitor.realm, *guildOf(visitor), asApplicant(*invited));
    visitor.notice(asked.szName + "加入了帮会");
}

void removeMember(Visitor& visitor, const stGlobalGuildMemberLeave& asked) {
    const bool leaves = asked.btType == stGlobalGuildMemberLeave::leave;
    const std::string name = leaves ? nameOf(visitor) : asked.szName;
    SampleGuild* guild = guildOf(visitor);
    const stSingleGuildMemberInfo* member = guild ? guild->member(name) : nullptr;
    // Leaving needs no rank, but expelling does; an unknown name or a missing right ends without a
    // reply.
    if (!member || (!leaves && !mayExpel(positionOf(visitor), int(member->dwGuildPowerLvl)))) return;

    // The rank must be read before the erasure, after which `member` is no longer valid.
    const bool hasLed = member->dwGuildPowerLvl == leader;
    guild->members.erase(guild->members.begin() + (member - guild->members.data()));
    // New members are appended, so the front is the one who has been in the guild longest: if the
    // leader at index 0 leaves, the member from index 1 takes over.
    if (hasLed && !guild->members.empty()) guild->members.front().dwGuildPowerLvl = leader;
    guild->log(SampleGuild::ofMembers, name + (leaves ? " 退出了帮会" : " 被逐出了帮会"));
    // The record is already gone, so this resets the guild and position in the player's look to 0.
    if (Inhabitant* player = playerNamed(visitor.realm, name)) showStanding(visitor.realm, *player);
    if (!leaves) return;
    visitor.script(R"(opendialog`IconTip`1`{"bh": {"bh": {"content": {}}}})"); // the dividend is only for members
    visitor.after(timeToDecide, [&visitor] { inviteToTravellers(visitor); });
}

}

void installJoining(Realm& realm) {
    realm.listen(realm.emptied, [](Visitor& visitor) { // the timers of `awaitDecision` ended with the previous connection
        // Each open application waits the full time again after a new connection.
        for (const u32 guildId : visitor.role.state<Applications>().guildIds) awaitDecision(visitor, guildId);
    });
    realm.on(listGuilds);
    realm.on(takeApplication);
    realm.on(withdrawApplication);
    realm.on(listApplications);
    realm.on(foundGuild);
    realm.on(answerInvitation);
    realm.on(invitePlayer);
    realm.on(removeMember);
    realm.answers.addWord("joinguild", 1, [](Visitor& visitor, const Fields<' '>& words) {
        join(visitor, visitor.realm.state<Guilds>().ofTravellers(),
             Position(std::clamp<int>(words.number(0), ordinary, captain)));
        return true;
    });
    // This word changes nothing; a script uses it to ask whether the player is a member, and the
    // notice explains a refusal.
    realm.answers.addWord("formembers", 0, [](Visitor& visitor, const Fields<' '>&) {
        if (guildOf(visitor)) return true;
        visitor.notice("请先加入帮会");
        return false;
    });
    realm.answers.addWord("guildinvitation", 0, [](Visitor& visitor, const Fields<' '>&) {
        inviteToTravellers(visitor);
        return true;
    });
}

}
