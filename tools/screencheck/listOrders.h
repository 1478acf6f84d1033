#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Gives orders for the first and the last row of each list. An order may move the rows, but for a moment a tap must still mean the
// row that was in its place before. And if the server sends the same data again, a button must still act on the selected row.
void orderFromLists(Meeting&);

}
