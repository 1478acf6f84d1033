/*
 * Keeps the hint categories that features register and finds them by name or by icon; a name
 * registered twice or not at all throws.
 */
#include "game/hints/HintCategories.h"

#include <algorithm>
#include <stdexcept>

namespace hints {

void HintCategories::add(const std::string& name, HintRules rules) {
    if (!all.emplace(name, std::move(rules)).second) throw std::logic_error("the hint category " + name + " is registered twice");
}

// The result is the map's own key, so it outlives the argument.
const std::string& HintCategories::nameOf(std::string_view name) const {
    const auto found = all.find(name);
    if (found == all.end()) throw std::logic_error("no feature has registered the hint category " + std::string{name});
    return found->first;
}

const HintCategories::Category* HintCategories::onIcon(std::string_view picture) const {
    // Categories without an icon have an empty picture, which must not match. If several share a
    // picture, the first by name wins.
    const auto found = std::ranges::find(all, picture, [](const Category& category) { return category.second.icon; });
    return picture.empty() || found == all.end() ? nullptr : &*found;
}

}
