#pragma once

#include "engine/network/wire.h"

// Asks for a hero's attributes, which arrive as an `AvatorAbilityDecoder`.
struct HeroAbilityRequest {
    static constexpr MsgId value{3, 78};
    i8 btJob; // its index: the job minus 1
};
static_assert(wire::length<HeroAbilityRequest> == 9);
