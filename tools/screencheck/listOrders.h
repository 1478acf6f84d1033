#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Taps a button in the first and in the last row of each list, then where the next row was, and the same places again. No tap may
// act on another row. Nor may data that the server sends again change what a button does for the selected row.
void orderFromLists(Meeting&);

}
