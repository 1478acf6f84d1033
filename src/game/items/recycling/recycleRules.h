#pragma once

#include "engine/runtime/Json.h"
#include "game/items/stItem.h"

// Which equipment is offered for recycling, and under which button.
namespace items {

// "lv&50<=" selects equipment up to wear level 50 that requires no rebirths. "zs&1" selects equipment that requires one rebirth.
class RecycleRule {
public:
    explicit RecycleRule(std::string_view configured);

    bool isByLevel() const { return byLevel; }
    bool matches(const stItemBase&) const;
    std::string label(std::size_t count) const;

private:
    bool byLevel = false;
    i64 least = 1, most = 0; // this default matches nothing
    std::string range, bound;
};

// The rules of the first entry that covers the day, else of the last. An entry is {"day": "8-", "limits": [rule, …]}; "8-" means
// up to day 8.
std::vector<RecycleRule> rulesForDay(const Json& entries, int day);

bool isSpare(const stItem&); // weapon, clothes or jewellery that is of no use to the player and his heroes

struct Candidates {
    struct Group {
        std::vector<Id64> ids;
        i64 experience = 0;
    };
    std::vector<Group> byRule;
    Group byLevel, byRebirths;
};
// Finds the spare items in the bag; unless `among` is null, only those with these ids. An item counts for the first rule that
// matches.
Candidates collectCandidates(std::span<const RecycleRule>, const std::vector<Id64>* among);

}
