#pragma once

#include "game/items/Reward.h"

// Reads the formats of rewards that servers use for events. `items::readRewards(list, "bind")` reads the usual format.
namespace events {

// A list's entries, keyed "1", "2", …, in ascending order. Unlike `Json::numbered`, it leaves out what is keyed "0".
std::vector<Json> numberedFromOne(const Json&);

struct RewardKeys {
    std::string_view id = "index", count = "num";
    std::string_view binding{}; // without one, the rewards are unbound
};

// An entry without an id is skipped.
//
//     readRewards(numberedFromOne(pack), {.id = "itemid", .binding = "bind"})
items::Rewards readRewards(const std::vector<Json>& entries, const RewardKeys& = {});

// "617=5=1-200=3": id, count and binding of each. A part without a count is skipped.
items::Rewards parseRewards(std::string_view text);

}
