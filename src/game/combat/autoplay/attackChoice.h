#pragma once

#include "game/path/MapCell.h"

// Pure functions that choose a job's next action against its target.
namespace combat {

struct Attack {
    enum Kind {
        wait,
        hit, // a hit with the effect of `skill`
        cast,
        step,    // one step towards `cell`
        closeIn, // walks straight to the target
        pursue   // walks to the target along a path
    };
    Kind kind = wait;
    int skill = 0;
    MapCell cell{};
    bool operator==(const Attack&) const = default;
};

struct WarriorSituation {
    MapCell me{}, target{};
    int steps = 0;                                                           // to the cell that the target is stepping to
    bool pierce = false, sweep = false, fireBlow = false, heavyBlow = false; // ready for the next hit

    // In the direction of the target. Only monsters without a master count.
    bool monsterTwoAhead = false;
    int monstersInFront = 0; // on five cells: ahead, diagonally ahead and to both sides
    bool wayIsFree = false;  // the next cell is walkable and empty
};
Attack warriorChoice(const WarriorSituation&);

struct SpellOption {
    int skill = 0;
    bool ready = false, inRange = false;
};

struct MageSituation {
    SpellOption fireRain, iceBurst, usual;
    bool targetIsSurrounded = false;
};
Attack mageChoice(const MageSituation&);

struct TaoistSituation {
    SpellOption poison, usual;
    bool targetIsPoisoned = false;
};
Attack taoistChoice(const TaoistSituation&);

inline constexpr int pierceReach = 2, heavyBlowReach = 4; // cells, in a straight line

}
