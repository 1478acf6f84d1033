#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Opens the dialog, sends its data again with numbers that need more than 32 bits, and reports those that it shows wrongly.
void growNumbers(Meeting&);

}
