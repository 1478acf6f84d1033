#pragma once

#include "game/items/ItemStore.h"

namespace equipment {

// The weapons worth blessing: the player's, its heroes', and then those in the bag that are no worse than the best of these.
// The pointers are valid until the store changes.
std::vector<const items::stItem*> weaponsToBless(const items::ItemStore&);

int luckOf(const items::stItem&);

}
