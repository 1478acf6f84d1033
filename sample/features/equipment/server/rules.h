#pragma once

#include "features/items/server/Belongings.h"

// The three rules by which equipment improves in the sample world. Answer files can use each of them: see src/game/equipment/README.md.
namespace equipment::server {

constexpr int activatedLegend = 8; // a bit of the item's binding

// Adds 1 to a variable of the role. False, with nothing changed, when it has reached `top`.
bool raise(Visitor&, const std::string& counter, int top);

// "200*5 gold*800 for 2015@13": takes all that stands before "for" and gives what follows it. If anything is short, it tells the
// player, changes nothing and returns false.
bool trade(Visitor&, std::string_view terms);

items::stItem* findOwn(Visitor&, Id64);                                       // worn or in the bag
void setProperty(Visitor&, items::stItem&, int source, int index, int value); // 0 removes it; the item is sent
void tellItem(Visitor&, const items::stItem&);

void installRules(Realm&);

}
