#pragma once

#include <algorithm>
#include <span>
#include <string_view>

namespace screencheck {

// What is no fault: an order, a control or a message whose name begins like this.
struct Exception {
    std::string_view name, why;
};

inline bool isAmong(std::span<const Exception> exceptions, std::string_view name) {
    return std::ranges::any_of(exceptions, [&](const Exception& each) { return name.starts_with(each.name); });
}

}
