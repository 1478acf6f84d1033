#pragma once

#include "game/items/stItem.h"

#include <map>

// Runes are items that are worn at the positions 20 to 27.
namespace equipment {

constexpr int runeSlots = 8;
constexpr int runeGrades[] = {1, 3, 5, 7, 9}; // a property's `ntNpFrom` is 10 x grade + row; row 0 is the main property
constexpr int runeExtraRows = items::RUNE_MAX_NP - 1;

// Pointers into the item store, valid until its next change.
using Runes = std::vector<const items::stItem*>;
Runes wornRunes();                   // by wear position
Runes carriedRunes();                // the highest base id first
const items::stItem* findRune(Id64); // worn or carried; null for any other item

std::string runeRowLine(const items::stItem&, int row); // mark-up for the highest grade that the row has; empty if it has none

i64 runeFightPower(const Runes& worn);
std::string runeSuitSummary(const Runes& worn); // as mark-up
std::string runeTotals(const Runes& worn);      // as mark-up

// A rune in the bag is spare if the rune worn in its slot has at least the same score.
bool isSpareRune(const items::stItem& carried, const items::stItem* worn, int job = 0);
std::string recycleGroupOf(const stItemBase&); // "rlvl3" for rebirth level 3; without rebirth "lvl70" for wear level 70

struct SpareRunes {
    std::map<std::string, int> byGroup;
    i64 essence = 0; // what recycling all spare runes yields
};
SpareRunes spareRunes(const Runes& carried, const Runes& worn);

}
