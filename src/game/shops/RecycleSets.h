#pragma once

#include "game/items/Reward.h"

namespace shops {

// The base ids of the equipment that neither the player nor a hero needs.
struct RecycleSets {
    static RecycleSets of(std::span<const items::Reward>);
    std::vector<int> plain;  // can be worn without a rebirth
    std::vector<int> reborn; // can be worn after one or two rebirths
};

}
