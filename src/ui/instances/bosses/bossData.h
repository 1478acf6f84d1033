#pragma once

#include "engine/runtime/Json.h"

#include <map>

// How several boss screens read their data.
namespace instances {

std::map<int, Json> byNonzeroKey(const Json& object); // its members "1", "2", …; "0" and other names are left out

// Whether a floor of the tower or a level of the secret realm is meant for players with this number of rebirths. The first of these members that
// is present decides: fewer than "mapmaxlevel", more than "mapminlevel", or one of the numbers in "maplevel", such as "1:3:5".
bool suitsRebirths(const Json& floor, int rebirths);

}
