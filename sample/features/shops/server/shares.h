/*
 * Declares the functions that install each shop feature on a realm.
 */
#pragma once

#include "features/items/server/Belongings.h"

namespace shops::server {

void installMall(Realm&);
void installMarket(Realm&);
void installVip(Realm&);
void installTreasureHunt(Realm&);

}
