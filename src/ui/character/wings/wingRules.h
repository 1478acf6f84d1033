#pragma once

#include "engine/runtime/types.h"

#include <optional>

namespace character {

// The conditions of one step of cultivation, and the action that follows from them.
struct CultivationStep {
    enum Action { nothing, advance, buy, lacksFeathers, lacksIngots };

    int feathers = 0; // in the bag
    bool autoBuy = false;
    bool purchasePending = false;
    std::optional<int> perStep{}; // feathers; none until the server has sent it
    int exp = 0;                  // within the level; a feather counts 1
    std::optional<i64> price{};   // of one feather; none if the mall doesn't sell it
    i64 ingots = 0;

    Action action() const;
    int countToBuy() const;
};

}
