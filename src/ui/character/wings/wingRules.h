#pragma once

#include "engine/runtime/types.h"

#include <optional>

namespace character {

// Decides what a tap on the wing page's button does: feed the wing, buy feathers or refuse.
struct CultivationStep {
    enum Action { nothing, advance, buy, lacksFeathers, lacksIngots };

    int feathers = 0; // in the bag
    bool autoBuy = false;
    bool purchasePending = false;
    bool awaitsResult = false;    // his last order may bring feathers
    std::optional<int> perStep{}; // feathers; none until the server has sent it
    int exp = 0;                  // within the level; each feather adds 1
    std::optional<i64> price{};   // of one feather; none if the mall doesn't sell it
    i64 ingots = 0;

    Action action() const;
    int countToBuy() const;
};

}
