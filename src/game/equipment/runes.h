#pragma once

#include "game/items/stItem.h"

#include <map>

// Runes are ordinary items, worn at the positions 20 to 27. These functions only describe them; the server has all rules.
namespace equipment {

constexpr int runeSlots = 8;
constexpr int runeGrades[] = {1, 3, 5, 7, 9}; // a property's source is 10 x its grade + its row; row 0 is the main one
constexpr int runeExtraRows = items::RUNE_MAX_NP - 1;

// Pointers into the item store, valid until its next change.
using Runes = std::vector<const items::stItem*>;
Runes wornRunes();                   // by wear position
Runes carriedRunes();                // the highest base id first, equal ones by their id
const items::stItem* findRune(Id64); // worn or carried; null for any other item

std::string runeRowLine(const items::stItem&, int row); // mark-up for the highest grade that the row has; empty if it has none

i64 runeFightPower(const Runes& worn);
std::string runeSuitSummary(const Runes& worn); // as mark-up; of several suits, mainly the one with the highest id
std::string runeTotals(const Runes& worn);      // as mark-up, a line for each property or range

// A rune in the bag is spare when the worn one of its slot scores as much or more.
bool isSpareRune(const items::stItem& carried, const items::stItem* worn, int job = 0);
std::string recycleGroupOf(const stItemBase&); // "rlvl3" by its rebirth level, or else "lvl70" by its level

struct SpareRunes {
    std::map<std::string, int> byGroup;
    i64 essence = 0; // what recycling all spare runes yields, also those of groups for which the screen has no button
};
SpareRunes spareRunes(const Runes& carried, const Runes& worn);

}
