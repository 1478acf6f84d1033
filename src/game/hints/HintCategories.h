#pragma once

#include "engine/runtime/Client.h"

#include <map>
#include <string>

namespace hints {

// The categories into which the server sorts its hints, which the client shows as dots on buttons. A feature registers its own in its install():
//
//     HintCategories::getme().add("xinfu", {.icon = "main_xinfuhuodong"});
struct HintRules {
    std::string icon{};      // the picture of the activity icon that carries the category's badge
    std::string seenByTap{}; // the code of the hint that a tap on this icon acknowledges
};
class HintCategories : public One<HintCategories, Lifetime::run> {
public:
    using Category = std::pair<const std::string, HintRules>;

    void add(const std::string& name, HintRules = {}); // throws when the name is taken
    bool has(std::string_view name) const { return all.contains(name); }
    const std::string& nameOf(std::string_view name) const; // throws if no feature has registered it
    const Category* onIcon(std::string_view picture) const; // or null

private:
    std::map<std::string, HintRules, std::less<>> all;
};

}
