#pragma once

#include "screencheck/runApart.h"

namespace screencheck {

// A monkey plays the whole client, not one dialog: it walks, taps, types, fights, buys and moves items. Meanwhile the connection to the
// sample server breaks now and then, and much of what the server sends is lost, repeated, late or damaged. When the connection is good
// again and the client has logged in anew, its belongings and settings must match the server's.
void playRoughly(unsigned seed, Report&);

}
