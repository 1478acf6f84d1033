#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Over a slow line, closes the window just after its opening and after each tap that sends something, and goes on to another window. The answer may
// not lay over that what has been closed. Or turns to another tab, and the answer may not turn back.
void answerLate(Meeting&, const std::vector<TriedTap>&);

}
