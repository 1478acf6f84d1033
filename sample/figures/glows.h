#pragma once

#include "Canvas.h"

// The light that plays around a hero. Each is a loop, through which `phase` goes from 0 to 1; `hue` runs from dark to white.

void flame(Canvas&, Point heart, double radius, const Ramp& hue, double phase);
void talisman(Canvas&, Point centre, const Ramp& hue, double phase);
void bladeLight(Canvas&, Point hilt, Point tip, const Ramp& hue, double phase);
void motes(Canvas&, Point centre, double radius, const Ramp& hue, double phase);

// What stands still behind and under the hero.
void halo(Canvas&, Point centre, double radius, Color);
void footing(Canvas&, Point centre, double radius, Color);
