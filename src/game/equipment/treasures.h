#pragma once

#include "game/items/stItem.h"

#include <optional>

namespace equipment {

// One of the four treasures. Each has its own wear position, is activated once, and then gains levels.
struct Treasure {
    enum Kind { bloodJade, shield, seal, dragonSoul, kindCount }; // also the tabs' indices
    static constexpr int topLevel = 120, stageCount = 12;

    static const Treasure& of(Kind);
    static bool isWornAt(int position);

    Kind kind;
    std::string_view page; // its name as a page of the dialog
    std::string_view hint; // its code in the server's hints
    items::WearPosition position;
    std::string_view panelRequest, activateRequest, upgradeRequest;
    std::string_view shopRequest{}; // empty: it has no shop

    int openingLevel() const;
    const std::string& resourceName() const; // the resource that a level costs
    int firstStageItem(int job) const;       // the later stages have the ids after it
};

// What the server has sent about a treasure's next level.
struct TreasureStatus {
    static TreasureStatus read(const Json&);

    bool isActive = false, isFull = false;
    i64 needed = 0, gathered = 0;

    // Only for the shield, which is repaired with a material from the bag.
    int material = 0;
    int innerValue = 0; // the inner force that the next level adds
    int exchanges = 0;  // how many times the player can trade other items for the material now
};

// What a screen shows about a worn treasure.
struct TreasureStanding {
    TreasureStanding(Treasure::Kind, const items::stItem&, int innerValue, int job);

    int power = 0;
    std::optional<i64> addedPower; // what the next level adds; none at the last level
    std::string lines, nextLines;  // mark-up; empty without an effect row
};

}
