#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Over a slow connection, closes the window just after its opening and after each tap that sends something, and opens another one: the answer may
// not bring the first one back. Or turns to another tab, and the answer may not turn back.
void answerLate(Meeting&, const std::vector<TriedTap>&);

}
