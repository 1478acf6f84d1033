#pragma once

#include "game/items/effects.h"
#include "server/Visitor.h"

namespace equipment::server {

int strengtheningOf(Visitor&);                                   // the sum of all strengthening levels, without the hero's
void addForged(Visitor&, int side, int job, items::Properties&); // side 0 is the player, 1 his hero
void installForge(Realm&);                                       // strengthening, soul stones and legend equipment

}
