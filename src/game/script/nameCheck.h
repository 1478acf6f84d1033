#pragma once

#include "engine/runtime/Scope.h"

#include <functional>
#include <string>
#include <string_view>

// What the name of a role or a guild may hold.

// Other players must be able to read a name: the font has to draw each character, and the wire's code page to carry it.
bool fitsInName(char32_t);

struct SiftedName {
    std::string kept;
    std::string removed; // with commas between the characters
    bool operator==(const SiftedName&) const = default;
};
SiftedName siftName(std::string_view name, const std::function<bool(char32_t)>& fits = fitsInName);

// Returns what is kept of the name. If characters were removed, an alert that ends with `owner` lists them.
std::string testNameValid(const Scope& owner, std::string_view name);
