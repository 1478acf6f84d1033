#pragma once

#include <string>
#include <string_view>

namespace login {

// A random surname and given name. In both lists a comma follows every name, so a text after the last comma is ignored, unless
// the list has no comma.
std::string randomName(std::string_view surnames, std::string_view givenNames);

bool holdsAnyOf(std::string_view name, std::string_view characters);

}
