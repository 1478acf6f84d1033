/*
 * Connects the treasures' requests, answer word and item listeners to a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace equipment::server {

void installTreasures(Realm&);

}
