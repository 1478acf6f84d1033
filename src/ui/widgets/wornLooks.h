#pragma once

#include "game/items/Wearer.h"
#include "ui/widgets/PaperDoll.h"

// How `looksOfWorn` differs between screens.
struct WornLookRules {
    bool female = false;                  // shows a woman's bare body if no clothes are worn
    int (*wingStep)(int level) = nullptr; // what a wing's level adds to its `looks`; by default its tier
};

bool isWornBy(const items::stItem&, const items::Wearer&); // by the item's position

// How a paper doll shows the items that `wearer` wears. Other items are skipped.
//
//     doll.setLooks(looksOfWorn(other.items, other.wearer, {.female = true}));
DollLooks looksOfWorn(const std::vector<items::stItem>&, const items::Wearer& wearer, WornLookRules);
