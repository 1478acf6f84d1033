#pragma once

#include <string>
#include <string_view>

// An alert box about the login. Its message is the string table's entry `index` of `section`; if there is no such entry it is `text`, and
// if that is empty too, nothing is shown.
struct LoginAlert {
    std::string_view section;
    int index = 0;
    std::string text;
    std::string_view button;   // the button's text; empty: the usual one
    bool leadsToLogin = false; // the button calls LoginFlow::toSelectServer

    bool operator==(const LoginAlert&) const = default;
};
