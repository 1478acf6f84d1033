#pragma once

#include "game/items/stItem.h"

namespace items {

// An item and its count, for a screen that offers or requires it.
struct Reward {
    int id = 0; // the base id
    i64 count = 1;
    int binding = 0;
    int luck = 0;

    stItem item() const;
    bool operator==(const Reward&) const = default;
};
using Rewards = std::vector<Reward>;

// Reads {"index": 617, "num": 5, "addlucky": 2}. `bindingKey` is the key of the binding; if empty, the binding is 0.
Reward readReward(const Json& entry, std::string_view bindingKey = {});
Rewards readRewards(const Json& entries, std::string_view bindingKey = {}); // an array, or an object with numbers as keys

Rewards rewardsOfIds(std::string_view ids); // separated by "," or "#"
Rewards rewardsOfIds(const std::vector<Json>& ids);

}
