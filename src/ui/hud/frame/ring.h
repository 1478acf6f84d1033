#pragma once

#include "engine/display/geometry.h"

// The geometry of the skill ring. Rotations are whole degrees; at `home` the first three slots show, and smaller ones bring later
// slots into view.
namespace hud::ring {

constexpr int home = 360, gap = 30, slotsInView = 3;

Point slotCentre(int rotation, int slot); // from the ring's centre
int firstInView(int rotation);
// The rotation after a finger has gone from one point to another, both from the ring's centre. It stops at the ring's ends.
int turned(int rotation, Point from, Point to, int slots);

}
