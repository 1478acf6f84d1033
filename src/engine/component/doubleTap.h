#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Clock.h"

#include <string>

inline constexpr Milliseconds doubleTapTime{300}; // nobody reacts that fast to what has just appeared

// The second tap of a double tap is meant for what the first one hit. Asked about each tap, with a name for what it hits, which ends in the names
// of all that this lies in, and its area on the stage. True when the tap isn't meant: it hits something that has only come there since, or
// the first one has ordered something.
bool isStraySecondTap(std::string hit, Point at, Rect area);

// The tap that is being handled has ordered something of the server, or changed what the next one would order. A second one does nothing
// in the same place, whatever lies there by then; and whatever comes to lie there later takes no tap at first.
void dropSecondTap();

// The server has perhaps answered that order: a tap in the same place is still meant for what was there before.
void dropTapBehindAnswer();
