#pragma once

#include "game/items/records.h"

struct GetOtherPlayerInfoEncoder {
    static constexpr MsgId value{3, 18};
    enum Type : i8 { REQUEST_TYPE_ROLE, REQUEST_TYPE_HERO1, REQUEST_TYPE_HERO2, REQUEST_TYPE_HERO3 }; // a hero's type is its job
    enum Origin : i8 { REQUEST_ORIGIN_LOOK, REQUEST_ORIGIN_FAME, REQUEST_ORIGIN_WORSHIP };
    i8 btType;
    Text<MAX_NAME_LEN> szName;
    Origin clientFlag;
};
static_assert(wire::length<GetOtherPlayerInfoEncoder> == 58);

struct GetOtherPlayerInfoDecoder {
    static constexpr MsgId value{3, 19};
    i8 btErrorCode;
    i8 btType;
    u32 dwLevel;
    i8 btSex;
    i8 btJob; // the player's, also in a reply about his hero
    u32 nFightScore;
    i8 btPlatForm;
    std::array<i8, 7> btPlatStatus;
    Text<MAX_NAME_LEN> szName, szTitle, szClanName, szSpouseName;
    GetOtherPlayerInfoEncoder::Origin clientFlag;
    // `strenLvl` and `soulStone` contain the player's ten positions, then the hero's.
    std::array<u32, 20> strenLvl;
    std::array<i8, 120> soulStone; // six for each position
    u32 mainRLvl, heroRLvl;
    std::array<i8, 8> fightSoulLvl;
    std::array<bool, 20> btSoulsAct;
    List<stItemRecord> items;
};
static_assert(wire::length<GetOtherPlayerInfoDecoder> == 461);
