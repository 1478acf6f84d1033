#pragma once

#include "engine/display/geometry.h"
#include "engine/runtime/Clock.h"

#include <string>

class Q8Component;

inline constexpr Milliseconds doubleTapTime{300}; // nobody reacts that fast to what has just appeared

// The ids of the control and its ancestors, with the names of the layouts and the dialog. They stay the same when a list creates
// its rows again.
std::string pathTo(const Q8Component&);

// Call it for each tap. True for the second tap of a double tap that must do nothing: it hits something that wasn't there at the
// first tap, or the first tap has sent the server an order. Also true for a tap in what `dropTapsUntilRest` keeps from the player.
// `hit` names the control and then its ancestors; `area` is the control's place on the stage.
bool isStraySecondTap(std::string hit, Point at, Rect area);

// Call it when the current tap has sent an order, or has changed what the next tap would send. A second tap in the same place
// then does nothing, and a control that appears there later takes no taps for `doubleTapTime`.
void dropSecondTap();

// Call it when the server may have replied to an order. If a control is still in the place of the tap, it takes no taps for
// `doubleTapTime`.
void dropTapBehindAnswer();

// Call it when the server has shown a window or a page whose buttons cost something, because the player may be tapping in that
// place. `shown` takes no taps until he has tapped nothing for 0.6 seconds, but for two seconds at most.
void dropTapsUntilRest(const Q8Component& shown);
Milliseconds timeUntilRest(); // how long a player must wait at least; 0 or less if all controls take taps
