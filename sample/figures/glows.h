#pragma once

#include "Canvas.h"

// Animated lights around a hero. `phase` goes from 0 to 1 in one cycle; `hue` has the colours from dark to white.

void flame(Canvas&, Point heart, double radius, const Ramp& hue, double phase);
void talisman(Canvas&, Point centre, const Ramp& hue, double phase);
void bladeLight(Canvas&, Point hilt, Point tip, const Ramp& hue, double phase);
void motes(Canvas&, Point centre, double radius, const Ramp& hue, double phase);

// Lights without animation, behind the hero and under his feet.
void halo(Canvas&, Point centre, double radius, Color);
void footing(Canvas&, Point centre, double radius, Color);
