/*
 * Defines the request for the bosses' status, which carries no fields, and the answer with one
 * record per boss.
 */
#pragma once

#include "engine/network/wire.h"

struct stGlobalGetBossStatus {
    static constexpr MsgId value{40, 200};
};

struct stBossStatus {
    u32 bossId = 0; // its row of the monster table
    Text<MAX_NAME_LEN> bossName, mapName;
    u32 bossLvl = 0;
    u32 nowHp = 0; // 0: it is dead
    u32 maxHp = 0;
    Text<MAX_NAME_LEN> lastKillName;
};
// Changing a field's type or length breaks the build here.
static_assert(wire::size<stBossStatus> == 160);

struct stGlobalGetBossStatusRet {
    static constexpr MsgId value{40, 201};
    List<stBossStatus> bosses;
};
