#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Taps while there is no connection. A refused order may only show a notice, and the control must work after the reconnect.
void tapWithoutLine(Meeting&, const std::vector<TriedTap>&);

}
