#pragma once

#include "Canvas.h"

constexpr const char* serif = "Noto Serif CJK SC";
constexpr const char* sans = "Noto Sans CJK SC";

inline const Ramp inkGround{{0, rgb(0x1d2b44)}, {0.45, rgb(0x131c2e)}, {1, rgb(0x0b111e)}};
inline const Ramp lacquerGround{{0, rgb(0x7a2a1e)}, {0.5, rgb(0x4d1512)}, {1, rgb(0x2c0a0b)}};

void ground(Canvas&, Area, const Ramp&);                                       // a filled area that is lit from above
void rim(Canvas&, Area, double thickness, const Ramp& metal = material::gold); // a metal edge with its shadow
void fretCorner(Canvas&, double x, double y, double size, const Ramp& metal = material::gold); // turned for the upper left corner
void inCorners(Canvas&, const std::function<void()>& drawUpperLeft);
void cloud(Canvas&, Point centre, double size, const Ramp& metal = material::gold);
void gem(Canvas&, Point centre, double radius, const Ramp&);
void spark(Canvas&, Point centre, double radius, Color = paint::white);
void brush(Canvas&, double strength); // faint horizontal streaks

// Runs `draw` with the origin in the middle of the picture, and flattens the result as if it lay on the ground.
void onGround(Canvas&, double turn, const std::function<void()>& draw);
