#pragma once

#include <string>
#include <string_view>

namespace login {

// A surname and a given name, each drawn from a list in which every name has a comma behind it: what follows the last comma is
// never drawn, unless it is all there is.
std::string randomName(std::string_view surnames, std::string_view givenNames);

bool holdsAnyOf(std::string_view name, std::string_view characters);

}
