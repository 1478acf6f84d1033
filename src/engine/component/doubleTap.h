#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Clock.h"

#include <string>

inline constexpr Milliseconds doubleTapTime{300}; // nobody reacts that fast to what has just appeared

// Call it for each tap. True for the second tap of a double tap that must do nothing: it hits something that wasn't there at the
// first tap, or the first tap has sent the server an order. `hit` names the control and then its ancestors; `area` is the
// control's place on the stage.
bool isStraySecondTap(std::string hit, Point at, Rect area);

// Call it when the current tap has sent an order, or has changed what the next tap would send. A second tap in the same place
// then does nothing, and a control that appears there later takes no taps for `doubleTapTime`.
void dropSecondTap();

// Call it when the server may have replied to an order. A tap in the same place then does nothing for `doubleTapTime`.
void dropTapBehindAnswer();
