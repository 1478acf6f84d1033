#include "features/social/server/rankings.h"

#include "game/social/Rankings.h"
#include "server/population.h"

namespace social::server {

namespace {

// The first twelve walk in the world; the others are offline, and fill the third page.
constexpr int rankedTravellers = 21;

// Travellers own nothing, so their values are made up from their level and their number.
stTopInfo madeUpRanks(const PlayerIntoViewDecoder& looks, int number) {
    constexpr std::array<std::string_view, 4> guilds{"青石盟", "", "[2区]烟雨楼", "天下第一逍遥山庄"};
    const int level = looks.lvl;
    const int rebirths = std::max(level - 40, 0) / 4;
    const int heroPower = 600 * level + 7919 * number % 9000;
    return {.szName = looks.szShowName,
            .dwLevel = level,
            .btJob = looks.feature.common.Feature.job,
            .szGuildName = guilds[std::size_t(number) % guilds.size()],
            .nEquipScore = 45 * level * level + 4271 * number % 30000,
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

i64 rankedBy(u32 type, const stTopInfo& player) {
    switch (type) {
    case stTopMsg::RANK_TYPE_FIGHTPOWER: return player.nEquipScore;
    case stTopMsg::RANK_TYPE_HERO: return player.heroFightPower();
    case stTopMsg::RANK_TYPE_FAME: return player.fameScore;
    case stTopMsg::RANK_DRAGONSOUL: return player.dwLongHunlv;
    case stTopMsg::RANK_SEAL: return player.dwGuanZhilv;
    case stTopMsg::RANK_MEDAL: return player.dwMedalRank;
    case stTopMsg::RANK_STREN: return player.dwStrenTotalLvl;
    default: return player.dwLvAddZSlv;
    }
}

std::vector<stTopInfo> rankingOf(u32 type) {
    std::vector<stTopInfo> all;
    for (const Inhabitant& each : population(rankedTravellers, false))
        if (const auto* looks = std::get_if<PlayerIntoViewDecoder>(&each.looks))
            all.push_back(madeUpRanks(*looks, int(all.size())));
    std::ranges::stable_sort(all, std::greater{}, [type](const stTopInfo& player) { return rankedBy(type, player); });
    for (i32 place = 0; stTopInfo & player : all) player.nNowRankNum = place++;
    return all;
}

void tellRankingPage(Visitor& visitor, const stTopMsg& asked) {
    const std::vector<stTopInfo> all = rankingOf(asked.btType);
    stTopMsg reply{.btType = asked.btType, .nPage = u8(all.size()), .nNowPage = asked.nPage};
    for (const stTopInfo& player : all)
        if (player.nNowRankNum / RankingPage::size + 1 == asked.nPage) reply.TopInfos.push_back(player);
    visitor.send(reply);
}

}

void installRankings(Realm& realm) {
    constexpr u16 outsideTheList = 100;
    realm.on(tellRankingPage);
    realm.on([](Visitor& visitor, const stMyRankRequest& asked) {
        visitor.send(stMyRankReturn{.rankType = asked.btType, .nowRank = outsideTheList});
    });
}

}
