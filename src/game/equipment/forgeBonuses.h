#pragma once

#include "game/items/effects.h"

// What the forge adds to whatever is worn at a position. Each is null at level 0.
namespace equipment {

const stItemEffect* strenBonus(int job, int position, int level);
const stItemEffect* soulStoneBonus(int job, int step, int level); // steps count from 1

}
