#pragma once

#include "engine/network/wire.h"
#include "game/items/records.h"

// The guild's storehouse: message group 43.

struct stDonateLog {
    Text<MAX_NAME_LEN> szName;
    i8 btAction;
    stItemRecord item;
    u32 dwTime;
};
static_assert(wire::size<stDonateLog> == 478);
