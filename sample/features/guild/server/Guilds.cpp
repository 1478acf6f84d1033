/*
 * Holds the guilds of the world, fills them with sample members and history, and sends their state
 * to clients. A player is tied to his guild only by name: lookups search the member lists anew
 * each time, so a change in a list takes effect at once. The tell functions build a record from
 * that state for one visitor. `admit` is the common way in: it changes the lists first and then
 * uses `showStanding` and the tell functions to pass the result on.
 */
#include "features/guild/server/Guilds.h"

#include "features/combat/server/Fighter.h"

namespace guild::server {

namespace {

// The first nine members are also simulated players, who walk about on the maps.
std::vector<stSingleGuildMemberInfo> travellingMembers() {
    constexpr std::string_view names[]{
        "沈长风",   "叶听雨",   "顾星河",   "柳如烟", "萧子墨",   "白若兰", "陆千山",   "楚晚晴", "江青云", "[2区]一蓑烟雨任平生",
        "醉卧沙场", "小桥流水", "南山客",   "北冥鱼", "剑胆琴心", "踏歌行", "半盏清茶", "孤舟",   "听雪",   "山鬼",
        "不语",     "青衫旧",   "月满西楼", "拾柒",   "归去来"};
    // Ranks go to the first six names in this order, so index 0 is the leader; the other names
    // become ordinary members.
    constexpr Position officers[]{leader, deputy, elder, captain, elite, elite};
    std::vector<stSingleGuildMemberInfo> members;
    // The remainders spread the values without random numbers: i = 3 gives job 1, sex 2, level 8 +
    // 51 % 45 = 14 and dedication 12800 / 4 = 3200. Levels stay within 8 to 52.
    for (u32 i = 0; i < std::size(names); ++i)
        members.push_back({.szName = names[i],
                           .btJob = i8(1 + i % 3),
                           .btSex = i8(1 + i % 2),
                           .dwLevel = 8 + i * 17 % 45,
                           .dwGuildPowerLvl = u32(i < std::size(officers) ? officers[i] : ordinary),
                           .dwGuildDedication = 12'800 / (i + 1)});
    return members;
}

void writeHistory(SampleGuild& guild) {
    // Each step back towards now is a little shorter than 7 hours, so no event falls in the
    // future. With 25 members the first joined 175 hours ago and the last about 12 hours ago.
    std::chrono::seconds ago = 7h * std::ssize(guild.members);
    for (const stSingleGuildMemberInfo& member : guild.members) {
        const std::string name = "<font color='#9fd4f0'>" + member.szName + "</font>";
        guild.log(SampleGuild::ofMembers, name + (member.dwGuildPowerLvl == leader ? " 创建了帮会" : " 加入了帮会"), ago);
        // `ago - 1h` is one hour after joining. These are only texts: neither the funds nor the
        // storehouse change.
        if (member.btSex == 1) guild.log(SampleGuild::ofDonations, name + " 向仓库捐献了+2001", ago - 1h);
        else guild.log(SampleGuild::ofDonations, name + formatText(" 捐献了%d万金币", member.dwLevel), ago - 1h);
        ago -= 6h + 47min + 13s;
    }
}

}

// The pointer leads into the vector `members`, so adding or erasing a member can make it invalid.
stSingleGuildMemberInfo* SampleGuild::member(std::string_view wanted) {
    const auto found = std::ranges::find_if(members, [wanted](const auto& one) { return one.szName == wanted; });
    return found == members.end() ? nullptr : &*found;
}

// Events are appended, so a list is in order of time only if the callers log in that order. The
// guild needs its id before the first call.
void SampleGuild::log(Log category, std::string text, std::chrono::seconds ago) {
    const std::time_t time = std::chrono::system_clock::to_time_t(Clock::getme().date() - ago);
    events[category].push_back({.dwGuildId = id, .dwEventTime = u32(time), .szEventText = std::move(text)});
}

Guilds::Guilds() {
    // The travellers must be added first, because `ofTravellers` returns the front of the list.
    // This reference outlives the later calls of `add`, since a deque keeps its elements in place
    // when it grows at the end.
    SampleGuild& travellers = add("青石盟");
    travellers.level = 3;
    travellers.funds = 168'000;
    travellers.notice = "欢迎来到青石盟！每晚八点在镇中广场集合，一同前往落霞原。"
                        "用不上的装备请捐进仓库，留给新来的同伴。帮中兄弟有难，务必出手相助。"
                        "每日记得领取分红；龙城争霸当晚，请各位提前备足药品，听从帮主号令。";
    travellers.members = travellingMembers();
    travellers.applicants = firstApplicants();
    writeHistory(travellers);

    // The other guilds have only a leader. If you change the length of a list, check that all names still differ.
    constexpr std::string_view places[]{"烟雨", "血煞", "凌霄", "听涛", "天下第一逍遥", "落霞", "青云"};
    constexpr std::string_view kinds[]{"楼", "盟", "阁", "门"};
    constexpr std::string_view surnames[]{"[2区]独孤", "欧阳", "司马", "令狐", "东方", "南宫", "西门"};
    constexpr std::string_view givenNames[]{"无忌", "飞雪", "问天", "明月"};
    // 7 places and 4 kinds have no common factor, so the pairs repeat only after 28 guilds, and 23
    // stay distinct. Beyond 24 guilds, `3 - i / 8` would also reach level 0.
    constexpr u32 others = 23;
    for (u32 i = 0; i < others; ++i) {
        const auto pick = [i](const auto& words) { return std::string{words[i % std::size(words)]}; };
        SampleGuild& other = add(pick(places) + pick(kinds));
        other.level = 3 - i / 8;
        other.members = {
            {.szName = pick(surnames) + pick(givenNames), .btJob = 1, .btSex = 1, .dwLevel = 50, .dwGuildPowerLvl = leader}};
    }
    // A war is stored on both sides, as `declareWar` does too; `all[2]` has the id 3.
    travellers.wars = {all[2].id};
    all[2].wars = {travellers.id};
}

std::vector<szAskJoinUserInfo> firstApplicants() {
    return {{.szName = "秦知秋", .btSex = 2, .btJob = 1, .dwLevel = 26},
            {.szName = "[2区]独钓寒江雪", .btSex = 1, .btJob = 3, .dwLevel = 61}};
}

SampleGuild& Guilds::add(std::string name) {
    // The id is computed before the element is added, so an empty list gives 1. Names are not
    // compared here; `foundGuild` does that before it calls.
    return all.emplace_back(SampleGuild{.id = u32(all.size() + 1), .name = std::move(name)});
}

// The id 0 gives null, which fits its use as "no guild" in `showStanding`.
SampleGuild* Guilds::withId(u32 id) { return id >= 1 && id <= all.size() ? &all[id - 1] : nullptr; }

SampleGuild* Guilds::named(std::string_view name) {
    const auto found = std::ranges::find(all, name, &SampleGuild::name);
    return found == all.end() ? nullptr : &*found;
}

// The first match is enough, because a player belongs to one guild at most; those who admit
// players must keep it so.
SampleGuild* Guilds::ofMember(std::string_view name) {
    const auto found = std::ranges::find_if(all, [name](SampleGuild& guild) { return guild.member(name) != nullptr; });
    return found == all.end() ? nullptr : &*found;
}

// What is sent to clients

const std::string& nameOf(const Visitor& visitor) { return std::get<PlayerIntoViewDecoder>(visitor.self.looks).szShowName; }

SampleGuild* guildOf(Visitor& visitor) { return visitor.realm.state<Guilds>().ofMember(nameOf(visitor)); }

int positionOf(Visitor& visitor) {
    SampleGuild* guild = guildOf(visitor);
    // Without a guild the result is also `ordinary`, so use `guildOf` to tell the two cases apart.
    // The member cannot be null here, as the guild was found by the same name.
    return guild ? int(guild->member(nameOf(visitor))->dwGuildPowerLvl) : ordinary;
}

int extraExperience(Visitor& visitor) {
    const SampleGuild* guild = guildOf(visitor);
    // Level 1 gives 4 percent and level 3 gives 10.
    return guild ? 3 * int(guild->level) + 1 : 0;
}

stSingleGuildinfo describe(const SampleGuild& guild, const SampleGuild* seenBy) {
    // A guild without members has no leader, and its master is then sent as an empty text.
    const auto head = std::ranges::find(guild.members, u32{leader}, &stSingleGuildMemberInfo::dwGuildPowerLvl);
    return {.db = {.dwID = guild.id,
                   .szName = guild.name,
                   .dwLevel = guild.level,
                   .dwCurExp = guild.funds,
                   .dwLevelUpExp = guild.upgradePrice(),
                   .dwMaxPlayerCount = guild.memberLimit,
                   .szNotice = guild.notice},
            .dwCurGuildPlayerCount = u32(guild.members.size()),
            .szAllMasters = head == guild.members.end() ? "" : head->szName.c_str(),
            .dwRank = guild.id,
            .btRelation = seenBy && seenBy->wars.contains(guild.id)};
}

void tellSummary(Visitor& visitor) {
    const SampleGuild* guild = guildOf(visitor);
    if (!guild) return;
    visitor.send(stGlobalGuildChangeGuild{.guildinfo = {.dwGuildId = guild->id,
                                                        .dwGuildLevel = guild->level,
                                                        .dwPowerLeve = u32(positionOf(visitor)),
                                                        .szGuildName = guild->name,
                                                        .dwCurExp = guild->funds,
                                                        .dwLevelUpExp = guild->upgradePrice()}});
}

void tellDetails(Visitor& visitor) {
    if (const SampleGuild* guild = guildOf(visitor)) visitor.send(stGlobalGuildCurGuildInfoRet{.guildinfo = describe(*guild)});
}

void tellWars(Visitor& visitor) {
    if (const SampleGuild* guild = guildOf(visitor))
        visitor.send(strGlobalGuildSendFightList{.guildIds = std::vector<u32>(guild->wars.begin(), guild->wars.end())});
}

void tellWhetherApplicantsWait(Visitor& visitor) {
    // A false state is sent as well, so that the client's mark goes out after the last applicant
    // is dealt with or the player loses his rank.
    if (const SampleGuild* guild = guildOf(visitor))
        visitor.send(stGuildApply{.btState = runsTheGuild(positionOf(visitor)) && !guild->applicants.empty()});
}

// Membership

Inhabitant* playerNamed(Realm& realm, std::string_view name) {
    // Inhabitants that are not players hold another type in `looks`; `get_if` gives null for them
    // and they are passed over.
    for (Inhabitant& one : realm.world.inhabitants())
        if (const auto* looks = std::get_if<PlayerIntoViewDecoder>(&one.looks); looks && looks->szShowName == name) return &one;
    return nullptr;
}

szAskJoinUserInfo asApplicant(const Inhabitant& player) {
    const auto& looks = std::get<PlayerIntoViewDecoder>(player.looks);
    const stSimpleFeature& figure = looks.feature.common.Feature;
    // The level is copied as it is now; the member record does not follow the player by itself.
    return {.szName = looks.szShowName.c_str(), .btSex = figure.sex, .btJob = figure.job, .dwLevel = looks.lvl};
}

// `who` is taken by value because `decideOnApplicant` passes an element of the very list that is
// cleaned below. The caller makes sure that the player has no guild yet.
void admit(Realm& realm, SampleGuild& guild, szAskJoinUserInfo who, Position position) {
    const std::string& name = who.szName;
    // The name leaves the lists of all guilds, so no other guild can admit the same applicant
    // later.
    for (SampleGuild& each : realm.state<Guilds>().all)
        std::erase_if(each.applicants, [&name](const szAskJoinUserInfo& one) { return name == one.szName; });
    guild.members.push_back(
        {.szName = name, .btJob = who.btJob, .btSex = who.btSex, .dwLevel = who.dwLevel, .dwGuildPowerLvl = u32(position)});
    // The new member is already counted, so a size of 1 means the founder.
    guild.log(SampleGuild::ofMembers, name + (guild.members.size() == 1 ? " 创建了帮会" : " 加入了帮会"));
    if (Inhabitant* player = playerNamed(realm, name)) showStanding(realm, *player);

    for (Visitor* visitor : realm.visitors) {
        if (nameOf(*visitor) != name) continue;
        tellDetails(*visitor);
        tellWars(*visitor);
        tellWhetherApplicantsWait(*visitor);
        visitor->answer("Guild_Joined()");
    }
}

void showStanding(Realm& realm, Inhabitant& player) {
    auto& looks = std::get<PlayerIntoViewDecoder>(player.looks);
    SampleGuild* guild = realm.state<Guilds>().ofMember(looks.szShowName);
    const auto id = i32(guild ? guild->id : 0);
    const auto position = i8(guild ? guild->member(looks.szShowName)->dwGuildPowerLvl : 0);
    // Nothing is sent if the look is already right, which lets `welcomeToGuilds` call this for
    // every player.
    if (looks.feature.dwClanId == id && looks.feature.btClanMaster == position) return;

    const auto change = [=](PlayerIntoViewDecoder& changed) {
        changed.feature.dwClanId = id;
        changed.feature.btClanMaster = position;
    };
    for (Visitor* visitor : realm.visitors)
        if (&visitor->self == &player) {
            visitor->changeLook(change);
            // The guild's level adds to the strength of its members, so a player who enters or
            // leaves needs new ability values.
            return combat::server::tellAbility(*visitor);
        }
    change(looks);
    realm.world.changed(player);
}

}
