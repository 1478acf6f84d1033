#pragma once

#include "game/items/stItem.h"
#include "ui/widgets/Grade.h"

// A worn wing's level, the next level and the next tier. A row that the tables lack is null.
struct WingStanding {
    static WingStanding ofPlayer(const items::stItem& wing, int job); // the wing's rows begin with level 1
    static WingStanding ofHero(const items::stItem& wing, int job);   // the wing's rows begin with level 0

    bool isLastLevel() const { return now && now->effectid1 == 0; }

    Grade grade;
    const stItemEffect* now = nullptr;
    const stItemEffect* nextLevel = nullptr;
    const stItemEffect* nextTier = nullptr; // the first level of that tier for a player's wing, the last one for a hero's
    int look = 0, nextLook = 0;             // 0: no preview
    bool showsGains = true, showsNextTier = false;
};
