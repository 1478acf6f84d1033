#pragma once

#include "server/Visitor.h"

namespace equipment::server {

void installForge(Realm&); // strengthening, soul stones and legend equipment

}
