#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Taps each control of the view twice, as quickly and as slowly as players tap twice, with the server's answer in between. Nothing may be
// ordered twice.
void tapTwice(Meeting&, const std::vector<TriedTap>&);

}
