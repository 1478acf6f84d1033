#pragma once

#include "engine/runtime/Scope.h"

namespace combat {

// Shakes the world for a moment. A new shake replaces the one that runs.
class EarthQuake : public One<EarthQuake, Lifetime::map> {
public:
    void start(int intensity = 50, Milliseconds duration = 250ms); // the intensity in stage points

private:
    Timer steps;
    Scope scope;
};

}
