#include "game/combat/spells/EarthQuake.h"

#include "engine/display/Stage.h"
#include "engine/runtime/Random.h"
#include "game/map/MapView.h"

namespace combat {

void EarthQuake::start(int intensity, Milliseconds duration) {
    constexpr Milliseconds stepTime = 40ms;
    const int displaced = int(duration / stepTime);
    const auto step = [intensity, displaced](int count) {
        const auto offset = [&] { return std::floor(Random::getme().share() * float(intensity)) / Stage::worldScale; };
        MapView::getme().shake = count <= displaced ? Point{offset(), offset()} : Point{};
    };
    steps.stop();
    steps = scope.every(stepTime, step, displaced + 1);
}

}
