#pragma once

#include "server/Realm.h"

namespace instances::server {

// The word `boss MONSTER LIFE` calls that monster up near the entrance of the player's instance, in place of one that was left alive.
// The block `Slain(MAP,MONSTER)` answers the death of any monster. `lairfee COUNT` takes so many scrolls for a personal boss, or says
// that they are missing and ends the answer. The secret realm's floors ask for rebirths.
void installBosses(Realm&);

void installBossStatus(Realm&); // of the wild bosses, in step with the answer to `YeWaiBoss_Open`

}
