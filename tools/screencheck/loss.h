#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Breaks the connection on every tab. Once the client is back on its map, the screen must show what it showed before.
void loseLine(Meeting&);

}
