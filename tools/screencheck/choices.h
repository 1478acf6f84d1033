#pragma once

#include "screencheck/Meeting.h"

class Q8TouchSheet;

namespace screencheck {

std::vector<Q8TouchSheet*> sheetsOf(const Meeting&);

// False if there was nothing to scroll.
bool scrollToTheEnds(Meeting&);

// Scrolls each list to its end, taps its last row if that only selects it, toggles each check box, and types into each input.
void choose(Meeting&);

}
