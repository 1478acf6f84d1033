#pragma once

#include "server/Realm.h"

namespace instances::server {

// Brings so many such monsters to the entrance of an instance, in place of those that are left there. If just these are, they stay with
// their wounds, since a player who has lost the line goes on with them; then it is false.
bool callUp(SampleWorld&, int map, int monster, int count);

// The word `boss MONSTER [COUNT]` does that where the player is, and the variable `damageDealt` counts what they suffer. The block
// `Struck(MAP)` answers a blow on any monster, `Slain(MAP,MONSTER)` its death, and `BossSlain` any boss's. `lairfee COUNT` takes so many
// scrolls for a personal boss, or says that they are missing and ends the answer. The secret realm's floors ask for rebirths.
void installBosses(Realm&);

void installBossStatus(Realm&); // of the wild bosses, in step with the answer to `YeWaiBoss_Open`

}
