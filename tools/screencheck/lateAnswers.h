#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Closes the window, or turns to another tab, before an answer arrives. The answer must not reopen the window or turn back.
void answerLate(Meeting&, const std::vector<TriedTap>&);

}
