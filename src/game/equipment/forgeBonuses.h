#pragma once

#include "game/items/effects.h"

// The bonuses that the forge gives to a wear position, not to an item. They are null at level 0 and above the highest level.
namespace equipment {

const stItemEffect* strenBonus(int job, int position, int level);
const stItemEffect* soulStoneBonus(int job, int step, int level); // steps count from 1

}
