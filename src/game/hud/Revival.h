#pragma once

#include "engine/runtime/Client.h"

namespace hud {

// What other screens tell the revive dialog.
struct Revival : One<Revival, Lifetime::map> {
    // The city contest's panel sets this: the buttons of the next revival then leave the HUD's instance state alone.
    bool lczb = false;
};

}
