#pragma once

#include "game/items/ItemStore.h"

namespace equipment {

// The weapons worth blessing: those worn by the player and his heroes, then those in the bag whose score for one of the jobs is
// high enough. The pointers are valid until the store changes.
std::vector<const items::stItem*> weaponsToBless(const items::ItemStore&);

int luckOf(const items::stItem&);

}
