#pragma once

#include "game/items/Reward.h"

namespace shops {

// The base ids of the equipment that neither the player nor a hero has a use for, each once.
struct RecycleSets {
    static RecycleSets of(std::span<const items::Reward>);
    std::vector<int> plain;  // it needs no rebirth
    std::vector<int> reborn; // it needs one or two
};

}
