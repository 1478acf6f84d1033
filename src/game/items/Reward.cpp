/*
 * Reads rewards from JSON entries or from bare lists of ids, and turns a reward into an item that
 * can be shown.
 */
#include "game/items/Reward.h"

namespace items {

stItem Reward::item() const {
    stItem shown{.dwBaseID = id, .dwCount = count, .btBinding = binding};
    // Luck has no field of its own in an item, so it travels as an extra property; a luck of 0
    // adds none.
    if (luck != 0) shown.Nonpareils.push_back({.btNpType = PROP_INDEX_LUCKY, .dwNpNum = luck});
    return shown;
}

Reward readReward(const Json& entry, std::string_view bindingKey) {
    return {.id = entry.number("index"),
            .count = entry.number64("num", 1),
            .binding = bindingKey.empty() ? 0 : entry.number(bindingKey, 0),
            .luck = entry.number("addlucky", 0)};
}

Rewards readRewards(const Json& entries, std::string_view bindingKey) {
    Rewards rewards;
    if (entries.isNull()) return rewards;
    // The entries may be an object with numbered keys or a plain list.
    for (const Json& entry : entries.isObject() ? entries.numbered() : entries.list())
        rewards.push_back(readReward(entry, bindingKey));
    return rewards;
}

Rewards rewardsOfIds(std::string_view ids) {
    Rewards rewards;
    // Both "#" and "," separate ids, and empty fields are skipped: "101##102,103" gives three
    // rewards.
    for (const std::string& id : Fields<','>{replaceAll(ids, "#", ",")})
        if (!id.empty()) rewards.push_back({.id = leadingInt(id)});
    return rewards;
}

Rewards rewardsOfIds(const std::vector<Json>& ids) {
    Rewards rewards;
    for (const Json& id : ids) rewards.push_back({.id = id.number()});
    return rewards;
}

}
