#pragma once

#include "engine/display/geometry.h"

// The geometry of the skill ring. Rotations are whole degrees. At `home` the first three slots are in view; smaller rotations
// show later slots.
namespace hud::ring {

constexpr int home = 360, gap = 30, slotsInView = 3;

Point slotCentre(int rotation, int slot); // relative to the ring's centre
int firstInView(int rotation);
// The new rotation when a finger drags the ring from `from` to `to`. Both points are relative to the ring's centre.
int turned(int rotation, Point from, Point to, int slots);

}
