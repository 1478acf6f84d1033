#pragma once

#include "server/Visitor.h"

namespace hud::server {

void installTeleports(Realm&);

}
