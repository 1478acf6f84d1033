/*
 * Places the ring's slots on an ellipse and turns drags into rotations that stay within the slots
 * in use.
 */
#include "ui/hud/frame/ring.h"

#include <cmath>
#include <numbers>

namespace hud::ring {

namespace {
constexpr float degree = std::numbers::pi_v<float> / 180;
}

Point slotCentre(int rotation, int slot) {
    const float angle = float(80 + rotation + gap * slot) * degree;
    return {-180 * std::sin(angle), 164 * std::cos(angle)};
}

// Half a gap rounds to the nearest slot: 346 gives 29 / 30 = 0, 344 gives 31 / 30 = 1.
int firstInView(int rotation) { return (home - rotation + gap / 2) / gap; }

int turned(int rotation, Point from, Point to, int slots) {
    const float clockwise = std::atan2(from.x * to.y - from.y * to.x, from.x * to.x + from.y * to.y) / degree;
    // The angle is cut to whole degrees. With up to three slots both limits are `home`, so the
    // ring stands still.
    return std::clamp(rotation + int(clockwise), home - gap * std::max(slots - slotsInView, 0), home);
}

}
