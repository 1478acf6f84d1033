#pragma once

#include "engine/runtime/types.h"

#include <algorithm>
#include <bit>

// The highest set bit from 4 to 18 decides: bits 4 to 7 give level 1, bit 8 level 2, and so on.
constexpr int vipLevelOf(u32 vipWord) {
    constexpr u32 levelBits = 0x7FFF0;
    const int highest = int(std::bit_width(vipWord & levelBits)) - 1;
    return highest < 0 ? 0 : std::max(highest - 6, 1);
}
