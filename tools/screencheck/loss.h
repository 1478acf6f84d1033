#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Makes choices on every tab and breaks the connection. Once the client is back on its map, the screen must show what it showed before.
void loseLine(Meeting&);

}
