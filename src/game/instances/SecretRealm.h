#pragma once

#include "engine/runtime/Client.h"
#include "game/map/mapIds.h"

#include <string>

namespace instances {

// The level of the elite realm or of the rift that the player is in. A request to leave must contain it.
class SecretRealm : public One<SecretRealm, Lifetime::role> {
public:
    std::string mjlv; // the level that the player entered last; empty if he logged in inside the realm

    // Returns `mjlv`. If that is empty: the current map's place in `maps`, counted from "1", or "" for a map outside `maps`.
    std::string level(mapIds::Range maps) const;
};

}
