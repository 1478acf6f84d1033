#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Orders something from each list of the view, at its top and scrolled to its end, and does the same again a second later. Nothing of another
// row may be ordered.
void orderFromLists(Meeting&);

}
