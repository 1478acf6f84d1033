#pragma once

#include "engine/runtime/Json.h"

#include <map>

namespace instances {

std::map<int, Json> byNonzeroKey(const Json& object); // the members whose names are numbers other than 0

// Whether a floor of the tower or a level of the secret realm is meant for this number of rebirths: fewer than "mapmaxlevel",
// more than "mapminlevel", or one of "maplevel", such as "1:3:5".
bool suitsRebirths(const Json& floor, int rebirths);

}
