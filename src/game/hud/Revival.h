#pragma once

#include "engine/runtime/Client.h"

namespace hud {

// Values that other screens set for the revive dialog.
struct Revival : One<Revival, Lifetime::map> {
    // The city contest's panel sets this. Then the buttons of the next revival don't call `Hud::setUpAnew`.
    bool lczb = false;
};

}
