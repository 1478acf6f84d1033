/*
 * Turns event rewards, given as JSON entries or as compact text, into `items::Rewards`. A JSON
 * entry without a count counts as one, whereas a text part without a count is dropped.
 */
#include "game/events/rewards.h"

#include "engine/runtime/text.h"

namespace events {

std::vector<Json> numberedFromOne(const Json& data) {
    std::vector<Json> entries = data.numbered();
    // The entries are in ascending order, so one keyed "0" can only be the first.
    if (data.has("0")) entries.erase(entries.begin());
    return entries;
}

items::Rewards readRewards(const std::vector<Json>& entries, const RewardKeys& keys) {
    items::Rewards rewards;
    for (const Json& entry : entries) {
        if (!entry.has(keys.id)) continue;
        rewards.push_back({.id = entry.number(keys.id),
                           .count = entry.number64(keys.count, 1),
                           .binding = keys.binding.empty() ? 0 : entry.number(keys.binding, 0),
                           .luck = entry.number("addlucky", 0)});
    }
    return rewards;
}

items::Rewards parseRewards(std::string_view text) {
    items::Rewards rewards;
    for (const std::string_view part : splitText(text, '-')) {
        const Fields<'='> item{part};
        // Of "617=5=1-200", the part "617=5=1" is kept, while "200" has a single field and is
        // dropped.
        if (item.size() >= 2) rewards.push_back({.id = item.number(0), .count = item.number64(1), .binding = item.number(2)});
    }
    return rewards;
}

}
