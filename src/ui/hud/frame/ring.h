#pragma once

#include "engine/display/geometry.h"

// The geometry of the skill ring. Rotations are whole degrees; at `home` the first three slots show, and smaller rotations bring later
// slots into view.
namespace hud::ring {

constexpr int home = 360, gap = 30, slotsInView = 3;

Point slotCentre(int rotation, int slot); // relative to the ring's centre
int firstInView(int rotation);
// The rotation after a finger has moved from one point to another, both relative to the ring's centre. It stops at the ring's ends.
int turned(int rotation, Point from, Point to, int slots);

}
