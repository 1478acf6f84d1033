#pragma once

#include "engine/runtime/Scope.h"

#include <optional>

namespace combat {

// Switches automatic fighting on or off by itself on certain maps.
class MapHunts : public One<MapHunts, Lifetime::role> {
public:
    MapHunts();

private:
    void startLaterIfListed();
    void insist();

    std::optional<Scope> onThisMap;
    Milliseconds nextInsisting{};
    Scope scope;
};

}
