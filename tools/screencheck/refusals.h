#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Taps the controls that send something, and those that a tap makes appear, while there is no connection. A refused order must change
// nothing else on the screen, and the control must work once the connection is back.
void tapWithoutLine(Meeting&, const std::vector<TriedTap>&);

}
