#pragma once

#include "features/items/server/Belongings.h"

// VIP, the privilege card and the treasure hunt.
namespace shops::server {

void installVip(Realm&);
void installTreasureHunt(Realm&);

void tellNotice(Visitor&, const std::string& words);
bool spendIngots(Visitor&, int price); // tells the player when it has too few

}
