#pragma once

#include "screencheck/Meeting.h"

class Q8TouchSheet;

namespace screencheck {

std::vector<Q8TouchSheet*> sheetsOf(const Meeting&);

// False if there was nothing to scroll.
bool scrollToTheEnds(Meeting&);

// Makes choices that differ from the first ones: scrolls each list to its end, taps its last row if that orders nothing and leads nowhere, ticks or
// clears each box, and types into each input.
void choose(Meeting&);

}
