#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Taps every control on every tab once, and says yes to every question. `afterTap` is called while what a tap brought is on screen.
void tapEverything(Meeting&, const std::string& when, const std::function<void()>& afterTap = {});

// Taps before the data has come, sends the data twice and damaged, and then takes the dialog away in each way that the game has.
// Handlers may throw: only a crash or a hang is a fault.
void mistreat(Meeting&);

}
