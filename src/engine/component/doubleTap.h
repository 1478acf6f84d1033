#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Clock.h"

#include <string>

inline constexpr Milliseconds doubleTapTime{300}; // nobody reacts that fast to what has just appeared

// The second tap of a double tap is meant for what the first one hit. Asked about each tap, with a name for what it hits; true when that
// has only come there since, and so isn't meant.
bool isStraySecondTap(std::string hit, Point at);
