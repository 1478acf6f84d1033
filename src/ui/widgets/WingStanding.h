#pragma once

#include "game/items/stItem.h"
#include "ui/widgets/Grade.h"

// What a worn wing is at its level, and what it will become. A row that the tables lack is null.
struct WingStanding {
    static WingStanding ofPlayer(const items::stItem& wing, int job); // its first row is that of level 1
    static WingStanding ofHero(const items::stItem& wing, int job);   // its first row is that of level 0

    bool isLastLevel() const { return now && now->effectid1 == 0; }

    Grade grade;
    const stItemEffect* now = nullptr;
    const stItemEffect* nextLevel = nullptr;
    const stItemEffect* nextTier = nullptr; // a player's at its first level, a hero's at its last
    int look = 0, nextLook = 0;             // 0: no preview
    bool showsGains = true, showsNextTier = false;
};
