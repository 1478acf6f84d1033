#pragma once

#include <string>
#include <string_view>

// An alert box that the road into the game wants shown. Its words are the string table's entry `index` of `section`; where there is
// no such entry they are `text`, and where that is empty too, nothing is shown.
struct LoginAlert {
    std::string_view section;
    int index = 0;
    std::string text;
    std::string_view button;   // empty: the box's own
    bool leadsToLogin = false; // the button calls LoginFlow::toSelectServer

    bool operator==(const LoginAlert&) const = default;
};
