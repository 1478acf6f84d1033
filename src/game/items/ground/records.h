#pragma once

#include "engine/network/wire.h"

// An item on the ground has come into view.
struct MapItemEventAdd {
    static constexpr MsgId value{2, 184};
    u16 wX, wY;
    Id64 i64ItemID;
    i32 dwBaseID;
    i32 dwCount;
    u32 dwEffId;
    i8 btQuality;
    Id64 i64OwnerId;
    i8 coldTime; // seconds until it may be picked up
};
static_assert(wire::size<MapItemEventAdd> == 34);

struct MapItemEventDel {
    static constexpr MsgId value{2, 157};
    Id64 i64Id;
    u16 wX, wY;
};
static_assert(wire::size<MapItemEventDel> == 12);
