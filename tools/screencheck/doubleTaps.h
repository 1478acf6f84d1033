#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Taps several times on each control that sends something. Nothing may be ordered twice, and a tap after the answer must work.
void tapTwice(Meeting&, const std::vector<TriedTap>&);

}
