#pragma once

#include "engine/runtime/Client.h"

namespace hud {

struct Revival : One<Revival, Lifetime::map> {
    // The city contest's panel sets this, so that the next revival doesn't reset the HUD.
    bool lczb = false;
};

}
