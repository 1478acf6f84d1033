#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace login {

// A surname and a given name, each drawn from a list in which every name has a comma behind it: what follows the last comma is
// never drawn, unless it is all there is.
std::string randomName(std::string_view surnames, std::string_view givenNames);

// Other players must be able to read a name: the font has to draw each character, and the wire's code page to carry it.
bool fitsInName(char32_t);

struct SiftedName {
    std::string kept;
    std::string removed; // with commas between the characters
    bool operator==(const SiftedName&) const = default;
};
SiftedName siftName(std::string_view name, const std::function<bool(char32_t)>& fits = fitsInName);

bool holdsAnyOf(std::string_view name, std::string_view characters);

}
