#pragma once

#include "server/Visitor.h"

namespace social::server {

void installRelations(Realm&);

}
