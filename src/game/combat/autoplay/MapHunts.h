#pragma once

#include "engine/runtime/Scope.h"

#include <optional>

namespace combat {

// The maps that switch the hunt by themselves.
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
