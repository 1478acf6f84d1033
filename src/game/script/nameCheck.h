#pragma once

#include "engine/runtime/Scope.h"

#include <functional>
#include <string>
#include <string_view>

// Other players must be able to read a name, so the font and the protocol's code page must contain each character.
bool fitsInName(char32_t);

struct SiftedName {
    std::string kept;
    std::string removed; // with commas between the characters
    bool operator==(const SiftedName&) const = default;
};
SiftedName siftName(std::string_view name, const std::function<bool(char32_t)>& fits = fitsInName);

// Returns the name without the characters that don't fit. An alert lists these; it closes when `owner` is destroyed.
std::string testNameValid(const Scope& owner, std::string_view name);
