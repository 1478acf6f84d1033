#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Taps a button in the first and in the last row of each list, and the same places again a second later. The second tap must not
// act on another row. Nor may data that the server sends again change what a button does for the selected row.
void orderFromLists(Meeting&);

}
