#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Taps the controls on every tab once (in long lists the first rows), and says yes to questions. `afterTap` is called while the result is on screen.
void tapEverything(Meeting&, const std::string& when, const std::function<void()>& afterTap = {});

// Taps before the data has come, sends the data twice and damaged, and then takes the dialog away in each way that the game has.
// Handlers may throw: only a crash or a hang is a fault.
void mistreat(Meeting&);

}
