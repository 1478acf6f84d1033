#pragma once

#include "features/items/server/Belongings.h"

namespace shops::server {

void installMall(Realm&);
void installMarket(Realm&);
void installVip(Realm&);
void installTreasureHunt(Realm&);

void tellNotice(Visitor&, const std::string& words);
bool spendIngots(Visitor&, int price); // tells the player when it has too few

}
