#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Taps each control of the view while there is no connection. A refused order must change nothing else on the screen, and the control
// must work once the connection is back.
void tapWithoutLine(Meeting&, const std::vector<TriedTap>&);

}
