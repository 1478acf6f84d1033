#pragma once

#include "engine/runtime/Client.h"

#include <map>
#include <string>

namespace hints {

// The categories of the server's hints. A feature registers its categories in its install():
//
//     HintCategories::getme().add("xinfu", {.icon = "main_xinfuhuodong"});
struct HintRules {
    std::string icon{};      // the picture of the activity icon that shows the badge
    std::string seenByTap{}; // the code of the hint that counts as seen after a tap on this icon
};
class HintCategories : public One<HintCategories, Lifetime::run> {
public:
    using Category = std::pair<const std::string, HintRules>;

    void add(const std::string& name, HintRules = {});
    bool has(std::string_view name) const { return all.contains(name); }
    const std::string& nameOf(std::string_view name) const; // throws if no feature has registered it
    const Category* onIcon(std::string_view picture) const; // null if there is none

private:
    std::map<std::string, HintRules, std::less<>> all;
};

}
