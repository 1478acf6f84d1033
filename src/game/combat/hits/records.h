#pragma once

#include "engine/network/wire.h"

// A creature's health or magic points have changed, but not by a hit.
struct LifeOrMagicChangeDecoder {
    static constexpr MsgId value{2, 52};
    static constexpr i8 showsNumber = 2; // a bit of `btIsInFight`
    u32 dwtempid;
    i32 nNowHP, nMaxHP, nNowMP, nMaxMP;
    i8 btIsInFight;
    i32 nChangeHP; // what it has lost; below 0 for a heal
    i32 nChangeMP;
};
static_assert(wire::length<LifeOrMagicChangeDecoder> == 37);
