/*
 * Ranks the players who are connected together with simulated travellers, whose values are
 * calculated from level and number. Both kinds become `stTopInfo` records, and `rankedBy` picks
 * the one value that counts for the requested type. `rankingOf` gathers, sorts and numbers the
 * records afresh for each request, so nothing has to be updated when a player changes. The page of
 * a ranking and a player's own place both come from that list, which keeps them consistent.
 */
#include "features/social/server/rankings.h"

#include "features/combat/server/Fighter.h"
#include "features/equipment/server/forge.h"
#include "features/guild/server/Guilds.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"
#include "game/combat/state/records.h"
#include "game/social/Rankings.h"
#include "server/population.h"

namespace social::server {

namespace {

// Travellers are players that the server simulates. Only the first `walkingTravellers` of them are in the world.
constexpr int walkingTravellers = 12, rankedTravellers = 21;

std::string guildOfTraveller(Realm& realm, const std::string& name, int number) {
    constexpr std::array<std::string_view, 3> elsewhere{"", "[2区]烟雨楼", "天下第一逍遥山庄"};
    // A real membership comes first, also for travellers who aren't in the world.
    if (const auto* guild = realm.state<guild::server::Guilds>().ofMember(name)) return guild->name;
    // Number 5 walks about and has no guild, 12 gives index 0 and so none either, 13 gives index 1
    // and 14 index 2.
    return std::string{number < walkingTravellers ? "" : elsewhere[std::size_t(number) % elsewhere.size()]};
}

// Travellers own nothing, so their values are made up from their level and their number.
stTopInfo madeUpRanks(Realm& realm, const PlayerIntoViewDecoder& looks, int number) {
    const int level = looks.lvl;
    // One rebirth for every four full levels above 40: level 39 gives 0 and level 47 gives 7 / 4 =
    // 1, which makes `dwLvAddZSlv` 1047.
    const int rebirths = std::max(level - 40, 0) / 4;
    // `*` and `%` bind equally and from the left, so the remainder is that of the product. Level
    // 50 and number 2 give 30000 + 15838 % 9000 = 36838.
    const u32 heroPower = u32(600 * level + 7919 * number % 9000);
    // The remainders scatter the values, yet give the same ones each time. For fame, 8 and 21 have
    // no common divisor, so the 21 numbers get 21 different scores: number 1 has 2400, number 3
    // has 24 % 21 * 300 = 900.
    return {.szName = looks.szShowName,
            .dwLevel = level,
            .btJob = looks.feature.common.Feature.job,
            .szGuildName = guildOfTraveller(realm, looks.szShowName, number),
            .nEquipScore = u32(45 * level * level + 4271 * number % 30000),
            .heroPower1 = heroPower,
            .heroPower2 = heroPower,
            .heroPower3 = heroPower,
            .herolevel = level,
            .heroJob = i8(1 + number / 2 % 3),
            .fameScore = 8 * number % rankedTravellers * 300,
            .dwLvAddZSlv = 1000 * rebirths + level,
            .dwLongHunlv = level / 2 + number % 7,
            .dwGuanZhilv = level / 3 + number % 9,
            .dwMedalRank = u32(level / 2 + number % 11),
            .dwStrenTotalLvl = u32(3 * level + number % 5 * 9),
            .dwVipLvl = u32(number % 3 == 0 ? 0 : level / 4)};
}

// A player has no fame here, since the server doesn't keep it.
stTopInfo ranksOf(Visitor& visitor) {
    using namespace items;
    const stSelectPlayerInfo& info = visitor.role.info;
    // An empty slot gives a default item, so its level can be read without a check.
    const auto worn = [&visitor](int position) {
        const stItem* item = visitor.role.state<items::server::Belongings>().at(TYPE_EQUIP, position);
        return item ? *item : stItem{};
    };
    // Rebirths outweigh levels: 2 rebirths at level 45 count as 2045, more than 1 rebirth at level
    // 99 with 1099.
    stTopInfo own{.szName = info.szName,
                  .dwLevel = info.nlevel,
                  .btJob = info.Feature.job,
                  .nEquipScore = u32(scoreOf(items::server::strengthOf(visitor), info.Feature.job)),
                  .dwLvAddZSlv = 1000 * leadingInt(visitor.variable("rebirths")) + info.nlevel,
                  .dwLongHunlv = worn(EQUIP_DRAGON_SOUL).dwLevel,
                  .dwGuanZhilv = worn(EQUIP_SEAL).dwLevel,
                  .dwStrenTotalLvl = u32(equipment::server::strengtheningOf(visitor)),
                  .dwVipLvl = u32(leadingInt(visitor.variable("vipLevel")))};
    if (const auto* guild = guild::server::guildOf(visitor)) own.szGuildName = guild->name;
    // Without a medal the base id is 0, and the subtraction would go far below zero. With one,
    // each step of the id is worth ten levels: id 160003 at level 4 gives 34.
    if (const stItem medal = worn(EQUIP_MEDAL); medal.dwBaseID != 0)
        own.dwMedalRank = u32(10 * (medal.dwBaseID - 160'000) + medal.dwLevel);
    // Job 0 stands for no hero. The hero's fields then keep their defaults.
    if (const auto& heroes = hero::server::companionsOf(visitor); heroes.job != 0) {
        own.heroPower1 = own.heroPower2 = own.heroPower3 =
            u32(hero::server::powerOf(hero::server::abilityOf(visitor, heroes.job), heroes.job));
        own.herolevel = heroes.level;
        own.heroJob = i8(heroes.job);
    }
    return own;
}

// Larger is better for every type. An unknown type gives 0 for everybody.
i64 rankedBy(u32 type, const stTopInfo& player) {
    switch (type) {
    case stTopMsg::RANK_TYPE_FIGHTPOWER: return player.nEquipScore;
    case stTopMsg::RANK_TYPE_HERO: return player.heroFightPower();
    case stTopMsg::RANK_TYPE_FAME: return player.fameScore;
    case stTopMsg::RANK_DRAGONSOUL: return player.dwLongHunlv;
    case stTopMsg::RANK_SEAL: return player.dwGuanZhilv;
    case stTopMsg::RANK_MEDAL: return player.dwMedalRank;
    case stTopMsg::RANK_STREN: return player.dwStrenTotalLvl;
    case stTopMsg::RANK_TYPE_LEVEL: return player.dwLvAddZSlv;
    default: return 0;
    }
}

std::vector<stTopInfo> rankingOf(Realm& realm, u32 type) {
    std::vector<stTopInfo> all;
    // Counts only the players found so far, so the travellers' numbers run without gaps.
    for (const Inhabitant& each : population(rankedTravellers, false))
        if (const auto* looks = std::get_if<PlayerIntoViewDecoder>(&each.looks))
            all.push_back(madeUpRanks(realm, *looks, int(all.size())));
    // A connected player appears only with a value above 0. Travellers are listed whatever their
    // value is.
    for (Visitor* visitor : realm.visitors)
        if (const stTopInfo own = ranksOf(*visitor); rankedBy(type, own) > 0) all.push_back(own);
    // Equal values keep the order in which they were gathered, so a traveller stands before a
    // player with the same value and the order doesn't change between requests.
    std::ranges::stable_sort(all, std::greater{}, [type](const stTopInfo& player) { return rankedBy(type, player); });
    // Places are counted from 0 here. Whoever shows them as ranks has to add 1.
    for (i32 place = 0; stTopInfo & player : all) player.nNowRankNum = place++;
    return all;
}

void tellRankingPage(Visitor& visitor, const stTopMsg& asked) {
    const std::vector<stTopInfo> all = rankingOf(visitor.realm, asked.btType);
    // `nPage` carries the number of ranked players, not the number of the page, which is in
    // `nNowPage`.
    stTopMsg reply{.btType = asked.btType, .nPage = u8(all.size()), .nNowPage = asked.nPage};
    // Pages are counted from 1: places 0 to size - 1 are on page 1, and the next one begins page
    // 2. A page beyond the end is answered with an empty list.
    for (const stTopInfo& player : all)
        if (player.nNowRankNum / RankingPage::size + 1 == asked.nPage) reply.TopInfos.push_back(player);
    visitor.send(reply);
}

}

void installRankings(Realm& realm) {
    constexpr u16 outsideTheList = 100, fastestOnAFloor = 25;
    realm.on(tellRankingPage);
    realm.on([](Visitor& visitor, const stMyRankRequest& asked) {
        // This place comes from a variable of the player and not from a ranking, so it's answered
        // before any list is built.
        if (const int place = leadingInt(visitor.variable("towerPlace")); asked.btType == fastestOnAFloor && place > 0)
            return visitor.send(stMyRankReturn{.rankType = asked.btType, .nowRank = u16(place)});
        const std::vector<stTopInfo> all = rankingOf(visitor.realm, asked.btType);
        const auto own = std::ranges::find_if(
            all, [&](const stTopInfo& player) { return std::string{player.szName} == std::string{visitor.role.info.szName}; });
        // Turns the place, counted from 0, into a rank: the first player gets 1. Somebody who
        // isn't listed gets 100.
        const u16 place = own == all.end() ? outsideTheList : u16(own->nNowRankNum + 1);
        visitor.send(stMyRankReturn{.rankType = asked.btType, .nowRank = place});
    });
}

}
