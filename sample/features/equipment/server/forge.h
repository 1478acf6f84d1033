#pragma once

#include "server/Visitor.h"

namespace equipment::server {

int strengtheningOf(Visitor&); // the levels of all positions together
void installForge(Realm&);     // strengthening, soul stones and legend equipment

}
