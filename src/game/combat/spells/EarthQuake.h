#pragma once

#include "engine/runtime/Scope.h"

namespace combat {

// Shakes the picture of the map for a moment.
class EarthQuake : public One<EarthQuake, Lifetime::map> {
public:
    void start(int intensity = 50, Milliseconds duration = 250ms); // `intensity`: the largest offset, in stage points

private:
    Timer steps;
    Scope scope;
};

}
