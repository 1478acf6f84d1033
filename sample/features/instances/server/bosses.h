#pragma once

#include "server/Realm.h"

namespace instances::server {

// Puts `count` such monsters near the entrance of an instance, in place of all monsters there. If exactly these are alive there already, it
// changes nothing and returns false: a player who has lost the connection goes on with the same fight.
bool callUp(SampleWorld&, int map, int monster, int count);

// In answer files, `boss MONSTER [COUNT]` does that on the player's map, and the variable `damageDealt` counts the player's damage. The block
// `Struck(MAP)` runs when the player hits a monster, and `Slain(MAP,MONSTER)` when he kills one. `lairfee COUNT` takes COUNT scrolls, the
// price of a personal boss; if he has too few, he gets a notice and the answer ends. Also answers the request for a floor of the secret realm.
void installBosses(Realm&);

void installBossStatus(Realm&); // answers which of the bosses outside of the instances are alive

}
