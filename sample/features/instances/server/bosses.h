#pragma once

#include "server/Realm.h"

namespace instances::server {

// Puts `count` such monsters near the entrance of an instance, in place of all that live there. False: just these live there already, and
// keep their wounds, since a player who has lost the line goes on with them.
bool callUp(SampleWorld&, int map, int monster, int count);

// The word `boss MONSTER [COUNT]` does that on the player's map, and the variable `damageDealt` counts the player's damage. The block
// `Struck(MAP)` answers a blow on any monster, and `Slain(MAP,MONSTER)` its death. `lairfee COUNT` takes so many scrolls for a personal
// boss, or says that they are missing and ends the answer. The secret realm's floors require rebirths.
void installBosses(Realm&);

void installBossStatus(Realm&); // of the wild bosses, in step with the answer to `YeWaiBoss_Open`

}
