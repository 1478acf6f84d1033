#pragma once

#include "engine/network/wire.h"
#include "game/items/records.h"

// One ranked player, with his values of all rankings.
struct stTopInfo {
    Text<MAX_NAME_LEN> szName;
    i32 dwLevel;
    i8 btJob;
    Id64 dwOnlyId;
    Text<MAX_NAME_LEN> szGuildName; // empty: none
    Skip<48> guildPosition;
    u32 nEquipScore; // fight power
    Skip<8> goldAndCountry;
    i32 nNowRankNum; // 0 for the first
    Skip<25> lastPlaceExperienceAndStatus;
    u32 heroPower1, heroPower2, heroPower3; // for a hero with job 1, 2 or 3
    i32 herolevel;
    i8 heroJob;
    Skip<12> wing;
    i32 fameScore;
    Skip<8> topUpHistory;
    i32 dwLvAddZSlv; // rebirths x 1000 + level
    Skip<12> heroLevelAndTimes;
    i32 dwLongHunlv; // level of the dragon soul
    Skip<4> dragonSoulTime;
    i32 dwGuanZhilv; // level of the seal
    Skip<12> sealTimeAndSoulStone;
    i32 dwFame; // the points of the cross-server battlefield
    Skip<157> eventScores;
    u32 dwMedalRank;
    Skip<4> medalTime;
    u32 dwStrenTotalLvl;
    Skip<4> strengtheningTime;
    u32 dwVipLvl;
    Skip<56> newServerScores;

    u32 heroFightPower() const { return heroJob == 1 ? heroPower1 : heroJob == 2 ? heroPower2 : heroJob == 3 ? heroPower3 : 0; }
};
static_assert(wire::size<stTopInfo> == 516);

// Sent: asks for a page. Received: the page.
struct stTopMsg {
    static constexpr MsgId value{32, 22};
    enum Type : int {
        RANK_TYPE_FIGHTPOWER = 4,
        RANK_TYPE_HERO = 8,
        RANK_TYPE_WING = 12,
        RANK_TYPE_FAME = 13,
        RANK_TYPE_LEVEL = 15,
        RANK_DRAGONSOUL = 17,
        RANK_SEAL = 18,
        RANK_TYPE_ZCFAME = 20, // the cross-server battlefield
        RANK_TYPE_CONSUME = 22,
        RANK_TYPE_CHARGE = 23,
        RANK_TYPE_SHLTJF = 55, // the trial tower
        RANK_MEDAL = 56,
        RANK_STREN = 57
    };
    i8 btErrorCode;
    u32 btType;
    u8 nPage;    // in a request the page, from 1; in a reply the number of entries in the whole ranking
    u8 nNowPage; // in a reply the page, from 1
    Text<MAX_NAME_LEN> szName;
    List<stTopInfo> TopInfos;
};
static_assert(wire::size<stTopMsg> == 59);

// Like stTopMsg, for a ranking of players from several servers. A request counts its pages from 0, a reply from 1.
struct stKuaFuTopMsg {
    static constexpr MsgId value{32, 23};
    i8 btErrorCode;
    i32 btRankType;
    u8 nPage;
    u8 nNowPage;
    Text<MAX_NAME_LEN> szName;
    List<stTopInfo> TopInfos;
};
static_assert(wire::size<stKuaFuTopMsg> == 59);

struct stMyRankRequest {
    static constexpr MsgId value{32, 50};
    u8 btType;
};
static_assert(wire::size<stMyRankRequest> == 1);

struct stMyRankReturn {
    static constexpr MsgId value{32, 51};
    u8 rankType;
    u16 nowRank;
    stTopInfo topInfo;
};
static_assert(wire::size<stMyRankReturn> == 519);
