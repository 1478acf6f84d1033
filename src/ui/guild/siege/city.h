#pragma once

#include "game/script/teleport.h"

namespace guild {

// The servers' scripts expect single quotes around the `findpoint` command.
inline void travelToCity() { teleport({"1002~67~68~'findpoint`1002`67`68'"}); }

}
