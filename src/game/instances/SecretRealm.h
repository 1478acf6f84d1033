#pragma once

#include "engine/runtime/Client.h"
#include "game/map/mapIds.h"

#include <string>

namespace instances {

// The level of the elite realm or of the rift that the player is in. A request to leave must name it.
class SecretRealm : public One<SecretRealm, Lifetime::role> {
public:
    std::string mjlv; // the key of the level that was entered last; empty after a login inside

    // Returns `mjlv`. If that is empty, returns the number of the current map among `maps`, from "1", or an empty text on any other map.
    std::string level(mapIds::Range maps) const;
};

}
