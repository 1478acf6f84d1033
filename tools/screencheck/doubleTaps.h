#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Taps each control of the view twice, as quickly and as slowly as players tap twice, with the server's answer in between. Nothing may be
// ordered twice.
void tapTwice(Meeting&);

}
