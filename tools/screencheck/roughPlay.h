#pragma once

#include "screencheck/runApart.h"

namespace screencheck {

// A monkey plays the whole client, not one dialog: it walks, taps, types, hunts, buys and moves items. Meanwhile the line to the sample
// server breaks now and then, and much of what the server says is lost, repeated, late or damaged. When the line is good again and the
// client has logged in anew, its belongings and settings must match the server's.
void playRoughly(unsigned seed, Report&);

}
