#pragma once

#include <algorithm>
#include <span>
#include <string_view>

namespace screencheck {

// A request, a control or a message that a check must not report. `name` is the beginning of its name.
struct Exception {
    std::string_view name, why;
};

inline bool isAmong(std::span<const Exception> exceptions, std::string_view name) {
    return std::ranges::any_of(exceptions, [&](const Exception& each) { return name.starts_with(each.name); });
}

}
