#pragma once

#include "server/Realm.h"

namespace instances::server {

// Replaces all living monsters on an instance's map by `count` new ones.
// Returns false and changes nothing if exactly these are there already: after a lost connection the player continues his fight.
bool callUp(SampleWorld&, int map, int monster, int count);

// In answer files, `boss MONSTER [COUNT]` calls `callUp` for the player's map.
// `lairfee COUNT` takes COUNT scrolls from the player. If he has too few, he gets a notice and the answer ends.
// The variable `damageDealt` contains the player's damage to monsters.
void installBosses(Realm&);

void installBossStatus(Realm&); // answers which of the bosses outside of the instances are alive

}
