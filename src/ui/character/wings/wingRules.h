#pragma once

#include "game/items/stItem.h"
#include "ui/widgets/Grade.h"

#include <optional>

namespace character {

// What a worn wing is at its level, and what it will become. A row that the tables lack is null.
struct WingStanding {
    static constexpr int topTier = 10;

    WingStanding(const items::stItem& wing, int job);

    bool isLastLevel() const { return now && now->effectid1 == 0; }
    bool showsNextTier() const { return nextLevel && grade.tier < topTier; }

    Grade grade;
    const stItemEffect* now = nullptr;
    const stItemEffect* nextLevel = nullptr;
    const stItemEffect* nextTier = nullptr; // at its first level
    int look = 0, nextLook = 0;             // 0: no preview
};

// What one step of cultivation finds, and what it does about it.
struct CultivationStep {
    enum Action { nothing, advance, buy, lacksFeathers, lacksIngots };

    int feathers = 0; // in the bag
    bool autoBuy = false;
    bool purchasePending = false;
    std::optional<int> perStep{}; // none until the server has named the feather
    int exp = 0;                  // within the level; a feather counts 1
    std::optional<i64> price{};   // of one feather; none if the mall doesn't sell it
    i64 ingots = 0;

    Action action() const;
    int countToBuy() const;
};

}
