/*
 * Moves the pointer in steps whose size depends on the degrees covered since the spin began.
 */
#include "game/events/WheelPointer.h"

#include <algorithm>

namespace events {

namespace {

// A spin is fastest after `fastest` degrees, and slowest from `slowest` degrees on.
constexpr int turn = 360, slowest = 3 * turn, fastest = slowest / 2;

int wheelStep(int progress) {
    // Without a least step the pointer would stay at progress 1, because 1 / 40 is 0.
    constexpr int degreesToGainOne = 40, least = 2;
    return std::max((progress <= fastest ? progress : slowest - progress) / degreesToGainOne, least);
}

}

void WheelPointer::spinTo(int sector) {
    aimAt(sector);
    progress = 1;
}

bool WheelPointer::step() {
    constexpr int sectorWidth = turn / sectors, third = sectorWidth / 3;
    const int size = wheelStep(progress);
    degrees += size;
    progress += size;
    // It rests 16 to 30 degrees into the target; steps of 2 can't jump over that.
    const int intoTarget = degrees % turn - (target - 1) * sectorWidth;
    return progress < slowest || intoTarget <= third || intoTarget > 2 * third;
}

}
