#pragma once

#include "screencheck/runApart.h"

namespace screencheck {

// A monkey plays the whole client at random, while the connection breaks and messages are lost, repeated, late or damaged. After
// a new login over a good connection, the player's belongings and settings must match the server's.
void playRoughly(unsigned seed, Report&);

}
