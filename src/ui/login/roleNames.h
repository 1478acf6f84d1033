#pragma once

#include <string>
#include <string_view>

namespace login {

// A random surname and given name. In both lists a comma must follow every name, also the last.
std::string randomName(std::string_view surnames, std::string_view givenNames);

bool holdsAnyOf(std::string_view name, std::string_view characters);

}
