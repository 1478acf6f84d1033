#pragma once

#include "engine/network/wire.h"

// An effect is placed on a cell.
struct MapMagicEventAdd {
    static constexpr MsgId value{2, 158};
    i32 dwId;    // the magic
    i32 dwTmpId; // the effect's id, to replace or end it
    u16 wX, wY;
    i32 dwTime; // seconds; 0: one loop of its pictures
};
static_assert(wire::length<MapMagicEventAdd> == 24);

struct MapMagicEventDel {
    static constexpr MsgId value{2, 159};
    i32 dwId, dwTmpId;
    u16 wX, wY;
};
static_assert(wire::length<MapMagicEventDel> == 20);
