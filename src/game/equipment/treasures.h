#pragma once

#include "game/items/stItem.h"

#include <optional>

namespace equipment {

// One of the four treasures: a single item at a wear position of its own, activated once and then raised level by level.
struct Treasure {
    enum Kind { bloodJade, shield, seal, dragonSoul, kindCount }; // also its tab's index
    static constexpr int topLevel = 120, stageCount = 12;

    static const Treasure& of(Kind);
    static bool isWornAt(int position);

    Kind kind;
    std::string_view page; // its name as a page of the dialog
    std::string_view hint; // its code in the server's hints
    items::WearPosition position;
    std::string_view panelRequest, activateRequest, upgradeRequest;
    std::string_view shopRequest{}; // empty: the server offers nothing for it

    int openingLevel() const;
    const std::string& resourceName() const; // the name of the resource that a level costs
    int firstStageItem(int job) const;       // the items of the later stages have the ids after it
};

// What the server has sent about a treasure's next level.
struct TreasureStatus {
    static TreasureStatus read(const Json&);

    bool isActive = false, isFull = false;
    i64 needed = 0, gathered = 0;

    // Only for the shield. It is repaired with a material from the bag, and rises when the repair is complete.
    int material = 0;
    int innerValue = 0; // the inner force that the next level adds
    int exchanges = 0;  // how many exchanges the player could make now
};

// The texts and numbers with which a screen describes what a worn treasure gives.
struct TreasureStanding {
    TreasureStanding(Treasure::Kind, const items::stItem&, int innerValue, int job);

    int power = 0;
    std::optional<i64> addedPower; // what the next level adds; none at the last level
    std::string lines, nextLines;  // mark-up; empty where the table has no effect row
};

}
