#pragma once

#include "game/items/stItem.h"

namespace items {

// An item that a screen promises or asks for.
struct Reward {
    int id = 0; // the base id
    int count = 1;
    int binding = 0;
    int luck = 0;

    stItem item() const;
    bool operator==(const Reward&) const = default;
};
using Rewards = std::vector<Reward>;

// Scripts write {"index": 617, "num": 5, "addlucky": 2}. Their key for the binding varies ("bing", "bind", "binding"), so the caller
// names it; without one, the reward is unbound.
Reward readReward(const Json& entry, std::string_view bindingKey = {});
Rewards readRewards(const Json& entries, std::string_view bindingKey = {}); // an array, or an object with the keys "1", "2", …

Rewards rewardsOfIds(std::string_view ids); // between "," or "#"
Rewards rewardsOfIds(const std::vector<Json>& ids);

}
