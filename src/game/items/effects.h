#pragma once

#include "engine/config/itemRows.h"

#include <array>
#include <span>

// The properties in a row of the effect table. Where a function takes a job, 0 means the main player's.
namespace items {

enum PropertyIndex : int {
    PROP_INDEX_HP = 1,
    PROP_INDEX_MP = 2,
    PROP_INDEX_MAXDC = 5,
    PROP_INDEX_MINDC = 6,
    PROP_INDEX_MAXMC = 7,
    PROP_INDEX_MINMC = 8,
    PROP_INDEX_MAXSC = 9,
    PROP_INDEX_MINSC = 10,
    PROP_INDEX_MAXAC = 11,
    PROP_INDEX_MINAC = 12,
    PROP_INDEX_MAXMAC = 13,
    PROP_INDEX_MINMAC = 14,
    PROP_INDEX_HIT = 15,
    PROP_INDEX_JUCK = 17,
    PROP_INDEX_CRIT = 19,
    PROP_INDEX_CRIT_RATIO = 20,
    PROP_INDEX_CRIT_RES = 21,
    PROP_INDEX_ATKCRIT = 23,
    PROP_INDEX_LUCKY = 24,
    PROP_INDEX_HP_RESTORE = 25,
    PROP_INDEX_MP_RESTORE = 26,
    PROP_INDEX_HARM2BOSS = 39,
    PROP_INDEX_HARM2HERO = 41,
    PROP_INDEX_INTERNAL = 43,
    PROP_INDEX_INTERNAL_REST = 44,
    PROP_INDEX_CRIT2BOSS = 48,
    PROP_INDEX_ATKCRIT2BOSS = 49
};
constexpr int propertyCount = 56;

// The index of one property, or of the two ends of a range.
struct PropRange {
    int floor = 0;
    int ceil = 0; // 0: it is no range

    bool operator==(const PropRange&) const = default;
};
PropRange rangeOf(int index);       // the range to which the property belongs, else the property alone
PropRange attackRange(int job = 0); // zeros for an unknown job

int jobOrOwn(int job); // 0 until the server has sent the player's job

const stItemBase* getItemBase(int id); // null for an unknown id
void logIfUnknown(int id);             // for ids from the server; 0 means no item
const stItemEffect* getItemEffect(int id);
const stItemEffect* effectFor(const stItemBase&, int job = 0);
std::string_view getItemName(int id); // empty for an unknown id

int getValue(const stItemEffect&, int index);                                                  // 0 for an unknown index
std::string getAttackValue(const stItemEffect&, int job = 0);                                  // such as "3-7"
std::string getAttackValueAdd(const stItemEffect& now, const stItemEffect& next, int job = 0); // how much each end grows

double getFightFactorByIdx(int index, int job = 0);
int getFightPower(const stItemEffect&, int job = 0);
int getSpecialFightPower(const stItemEffect&, std::span<const PropRange>, int job = 0); // uses only the `floor` of each entry
int getEquipScore(const stItemBase&, int job = 0);                                      // without an item's extra properties

// Property values by their index; [0] is unused.
using Properties = std::array<i64, propertyCount + 1>;
Properties propertiesOf(const stItemEffect*); // zeros for null
int scoreOf(const Properties&, int job = 0);

}
