#pragma once

#include <string>
#include <string_view>

// An alert box about the login. It shows the string table's entry `index` of `section`, or `text` if there is no such entry.
struct LoginAlert {
    std::string_view section;
    int index = 0;
    std::string text;
    std::string_view button;   // empty: the usual text
    bool leadsToLogin = false; // the button calls LoginFlow::toSelectServer

    bool operator==(const LoginAlert&) const = default;
};
