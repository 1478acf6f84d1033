#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Taps each control that sends something several times, as quickly and as slowly as impatient players do, with the server's answer in between.
// Nothing may be ordered twice. A last tap follows when the player has seen the answer: it must do what it would do later.
void tapTwice(Meeting&, const std::vector<TriedTap>&);

}
