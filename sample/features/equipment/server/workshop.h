/*
 * Connects the compounding requests and the starting gifts to a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace equipment::server {

void installWorkshop(Realm&);

}
