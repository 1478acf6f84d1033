/*
 * Answers what members ask of their guild: lists, ranks, applicants, the notice, wars, and the
 * upgrades bought through script words. Most handlers are registered with `fromMember`, so they
 * receive a guild that is known to contain the sender; the script words look it up themselves. A
 * handler checks the sender's rank where it needs one, changes the stored guild and then sends the
 * new state. The guild's level also feeds the strength of its members through a hook.
 */
#include "features/combat/server/Fighter.h"
#include "features/guild/server/Guilds.h"
#include "features/items/server/Belongings.h"

// The members' requests to their guild.
namespace guild::server {

namespace {

void welcomeToGuilds(Visitor& visitor) {
    // The simulated players get their guild's look here too, at the first login; later logins
    // change only what differs.
    for (Inhabitant& one : visitor.realm.world.inhabitants())
        if (one.isPlayer()) showStanding(visitor.realm, one);
    tellWars(visitor);
    tellWhetherApplicantsWait(visitor);
}

void tellGuildName(Visitor& visitor, const stClientGetSingleGuildInfo& asked) {
    // An unknown id gets no reply. The sender needs no guild, since he may be asking about another
    // player's.
    if (const SampleGuild* guild = visitor.realm.state<Guilds>().withId(asked.guildId))
        visitor.send(stClientGetSingleGuildInfoRet{.guildId = guild->id, .guildName = guild->name});
}

void tellOwnRecord(Visitor& visitor, SampleGuild& guild, const stGlobalGuildSelfInfo&) {
    // The record cannot be null, because `fromMember` found the guild by this same name.
    visitor.send(stGlobalGuildSelfInfoRet{*guild.member(nameOf(visitor))});
}

void listMembers(Visitor& visitor, SampleGuild& guild, const stGlobalGuildMemberList& asked) {
    static constexpr u32 fromTheTop[]{leader, deputy, elder, captain, elite, ordinary};
    std::vector<stSingleGuildMemberInfo> all;
    // One pass for each rank sorts the list from the top and keeps the order of joining within a
    // rank. 25 members make two pages, of 20 and 5; page 0 wraps to a huge start and comes out
    // empty.
    for (const u32 position : fromTheTop)
        for (stSingleGuildMemberInfo member : guild.members) {
            // `member` is a copy, so the online mark is worked out for each request and is not
            // stored in the guild.
            member.boOnline = playerNamed(visitor.realm, member.szName) != nullptr;
            if (member.dwGuildPowerLvl == position) all.push_back(member);
        }
    const std::size_t waiting = runsTheGuild(positionOf(visitor)) ? guild.applicants.size() : 0;
    visitor.send(stGlobalGuildMemberListRet{pagesFor(all.size()), u32(waiting), pageOf(all, asked.dwPageNum)});
}

void appointMember(Visitor& visitor, SampleGuild& guild, const stGlobalGuildChangePowerLvl& asked) {
    stSingleGuildMemberInfo* member = guild.member(asked.szName);
    // The order matters: the member must exist before his rank is read, and the number must be in
    // range before it is turned into a `Position`.
    const bool isAllowed = member && asked.dwPowerLvl <= captain &&
                           mayAppoint(positionOf(visitor), int(member->dwGuildPowerLvl), Position(asked.dwPowerLvl));
    if (isAllowed) {
        member->dwGuildPowerLvl = asked.dwPowerLvl;
        // A guild has one leader, so handing over the lead makes the sender an ordinary member.
        // Both ranks must be stored before `showStanding` reads them.
        if (asked.dwPowerLvl == leader) guild.member(nameOf(visitor))->dwGuildPowerLvl = ordinary;
        guild.log(SampleGuild::ofMembers, asked.szName + " 成为了" + positionName(int(asked.dwPowerLvl)));
        showStanding(visitor.realm, visitor.self);
        if (Inhabitant* player = playerNamed(visitor.realm, asked.szName)) showStanding(visitor.realm, *player);
        // A handover gives the right to one member and takes it from another, so all members
        // online are told.
        for (Visitor* each : visitor.realm.visitors) // only who runs the guild sees its applicants
            if (guildOf(*each) == &guild) tellWhetherApplicantsWait(*each);
    }
    // A refusal is answered too, with the last field false.
    visitor.send(stGlobalGuildChangePowerLvlRet{nameOf(visitor), asked.szName, asked.dwPowerLvl, isAllowed});
}

void listApplicants(Visitor& visitor, SampleGuild& guild, const stGlobalGuildAskJoinGuildUser& asked) {
    const std::size_t count = guild.applicants.size();
    visitor.send(stGlobalGuildAskJoinGuildUserRet{asked.nPage, i32(pagesFor(count)), i32(count),
                                                  pageOf(guild.applicants, std::size_t(asked.nPage))});
}

void decideOnApplicant(Visitor& visitor, SampleGuild& guild, const stGlobalGuildMasterRetAskJoin& decision) {
    if (!runsTheGuild(positionOf(visitor))) return visitor.notice("只有帮主和副帮主才能处理申请");
    const std::string& name = decision.szJoinName;
    // `name` belongs to the request and not to the list, so it stays valid when the applicant is
    // erased.
    const auto applicant = std::ranges::find_if(guild.applicants, [&name](const auto& one) { return name == one.szName; });
    if (applicant == guild.applicants.end() || decision.dwGuildId != guild.id) return;
    // `admit` erases the applicant itself, after which the iterator is invalid; only a refusal
    // erases him here.
    if (decision.boAllow) admit(visitor.realm, guild, *applicant);
    else guild.applicants.erase(applicant);
    tellWhetherApplicantsWait(visitor);
}

void changeGuildNotice(Visitor& visitor, SampleGuild& guild, const stGlobalGuildChangeNotice& asked) {
    const bool isAllowed = runsTheGuild(positionOf(visitor));
    if (isAllowed) guild.notice = asked.szGuildNotice;
    // The error code is 0 if the notice was changed and 1 if not.
    visitor.send(stGlobalGuildChangeNoticeRet{.btErrorCode = !isAllowed});
}

void listEvents(Visitor& visitor, SampleGuild& guild, const stGloalClientGuildEvent& asked) {
    // The comparison turns any type into index 0 or 1, so an unexpected number cannot leave the
    // array; 0 is the events of members.
    visitor.send(stGloalClientGuildEventRet{guild.events[asked.btType != 0]});
}

void searchGuild(Visitor& visitor, SampleGuild& guild, const stGlobalClientSearchGuild& asked) {
    const SampleGuild* found = visitor.realm.state<Guilds>().named(asked.szName);
    // The sender's guild is passed along so that the reply shows whether the two are at war. An
    // unknown name gets an empty record.
    visitor.send(stGlobalClientSearchGuildRet{found ? describe(*found, &guild) : stSingleGuildinfo{}});
}

void declareWar(Visitor& visitor, SampleGuild& guild, const stGlobalGuildAddToDiplomacy& asked) {
    SampleGuild* enemy = visitor.realm.state<Guilds>().named(asked.szGuildName);
    const bool isAllowed = enemy && enemy != &guild && runsTheGuild(positionOf(visitor));
    if (isAllowed) {
        // Both sets must change together. A repeated declaration adds nothing to them but is
        // logged again.
        guild.wars.insert(enemy->id);
        enemy->wars.insert(guild.id);
        guild.log(SampleGuild::ofMembers, nameOf(visitor) + " 向" + enemy->name + "宣战");
        tellWars(visitor);
    } else {
        visitor.notice(enemy == &guild ? "不能向自己的帮会宣战" : "只有帮主和副帮主才能宣战");
    }
    visitor.send(stGlobalGuildAddToDiplomacyRet{asked.btType, asked.szGuildName, !isAllowed});
}

bool upgradeGuild(Visitor& visitor, const Fields<' '>&) {
    SampleGuild* guild = guildOf(visitor);
    if (!guild || guild->funds < guild->upgradePrice()) {
        visitor.notice("帮会资金不足");
        return false;
    }
    // Pay before raising the level, because the price depends on it: a guild at level 3 with
    // 168,000 pays 150,000 and keeps 18,000, and the next step costs 200,000. The check above
    // keeps the unsigned funds from wrapping.
    guild->funds -= guild->upgradePrice();
    ++guild->level;
    tellSummary(visitor);
    for (Visitor* each : visitor.realm.visitors)
        if (guildOf(*each) == guild) combat::server::tellAbility(*each);
    return true;
}

// The rows 4201 to 4209 of the table `mydb_drugbuff_tbl` tell the players the same percentages.
void addGuildBuff(Visitor& visitor, items::Properties& strength) {
    using namespace items;
    const SampleGuild* guild = guildOf(visitor);
    if (!guild) return;
    // The share is rounded up: 150 at level 3 gains (450 + 99) / 100 = 5, and 30 gains 1. A
    // property of 0 stays 0. It is taken from the sum reached so far, so values added later are
    // not raised.
    for (std::size_t property = PROP_INDEX_MAXDC; property <= PROP_INDEX_MINMAC; ++property)
        strength[property] += (strength[property] * guild->level + 99) / 100; // at least 1
}

bool expandGuild(Visitor& visitor, const Fields<' '>& words) {
    constexpr u32 morePlaces = 5;
    SampleGuild* guild = guildOf(visitor);
    // Payment comes last in the condition, so a player without a guild is not charged.
    if (!guild || !items::server::payMoney(visitor, words.number(0))) return false;
    guild->memberLimit += morePlaces;
    tellDetails(visitor);
    return true;
}

}

void installGuildLife(Realm& realm) {
    realm.listen(realm.loggedIn, welcomeToGuilds);
    realm.listen(realm.emptied, [](Visitor& visitor) {
        if (guildOf(visitor)) visitor.answer("Guild_HintDividend");
    });
    realm.on(tellGuildName);
    realm.on([](Visitor& visitor, const stGlobalGuildChangeGuild&) { tellSummary(visitor); });
    realm.on([](Visitor& visitor, const stGlobalGuildCurGuildInfo&) { tellDetails(visitor); });
    // Requests registered with `fromMember` get no reply at all if the sender has no guild.
    fromMember(realm, tellOwnRecord);
    fromMember(realm, listMembers);
    fromMember(realm, appointMember);
    fromMember(realm, listApplicants);
    fromMember(realm, decideOnApplicant);
    fromMember(realm, changeGuildNotice);
    fromMember(realm, listEvents);
    fromMember(realm, searchGuild);
    fromMember(realm, declareWar);
    realm.listen(realm.state<items::server::Hooks>().strengthDue, addGuildBuff); // after the features that add fixed values
    realm.answers.addWord("upgradeguild", 0, upgradeGuild);
    realm.answers.addWord("guildlevel", 1, [](Visitor& visitor, const Fields<' '>& words) {
        const SampleGuild* guild = guildOf(visitor);
        // The script names the variable that receives the level; without a guild it stays
        // untouched and the word answers false.
        if (guild) visitor.role.variables[words[0]] = toText(guild->level);
        return guild != nullptr;
    });
    realm.answers.addWord("expandguild", 1, expandGuild);
}

}
