#pragma once

#include "server/Realm.h"

namespace instances::server {

// The personal boss's lair. The word `lairboss MONSTER LIFE` puts that boss there, in place of one that was left alive; its death
// is answered by the block `Lair_Won`. `lairfee COUNT` takes so many scrolls, or says that they are missing and ends the answer.
void installLair(Realm&);

void installBossStatus(Realm&); // of the wild bosses, in step with the answer to `YeWaiBoss_Open`

}
