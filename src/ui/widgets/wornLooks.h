#pragma once

#include "game/items/Wearer.h"
#include "ui/widgets/PaperDoll.h"

// What screens differ in when they dress a paper doll from worn items.
struct WornLookRules {
    bool female = false;                  // shows a woman's bare body if no clothes are worn
    int (*wingStep)(int level) = nullptr; // what a wing's level adds to its `looks`; by default its tier
};

bool isWornBy(const items::stItem&, const items::Wearer&); // by the item's position

// Items that `wearer` doesn't wear, and those that the item table lacks, are skipped. A hero has no shield.
//
//     doll.setLooks(looksOfWorn(other.items, other.wearer, {.female = true}));
DollLooks looksOfWorn(const std::vector<items::stItem>&, const items::Wearer& wearer, WornLookRules);
