/*
 * Shakes the map by giving it a new random offset every 40 ms until the time is up; a new start
 * replaces the running one.
 */
#include "game/combat/spells/EarthQuake.h"

#include "engine/display/Stage.h"
#include "engine/runtime/Random.h"
#include "game/map/MapView.h"

namespace combat {

void EarthQuake::start(int intensity, Milliseconds duration) {
    steps.stop();
    steps = scope.every(40ms, [this, intensity, end = Clock::getme().now() + duration] {
        const auto offset = [&] { return std::floor(Random::getme().share() * float(intensity)) / Stage::worldScale; };
        const bool isOver = Clock::getme().now() >= end;
        // Without the return to zero the map would stay shifted.
        MapView::getme().shake = isOver ? Point{} : Point{offset(), offset()};
        if (isOver) steps.stop();
    });
}

}
