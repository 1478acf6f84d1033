#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Taps each control of the view while the line is down. One whose order is refused changes nothing else on the screen, and works once the line
// is back.
void tapWithoutLine(Meeting&, const std::vector<TriedTap>&);

}
