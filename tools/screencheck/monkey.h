#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Taps the controls on every tab once (in long lists only the first rows), and says yes to questions. `afterTap` runs while the
// result is on screen.
void tapEverything(Meeting&, const std::string& when, const std::function<void()>& afterTap = {});

// Taps before the data has arrived, sends the data twice and damaged, and then removes the dialog in several ways.
// Handlers may throw: only a crash or a hang is a fault.
void mistreat(Meeting&);

std::string kindOfCommand(const std::string&);      // its verb, or its dialog and code
void deliver(Meeting&, const std::string& command); // as if a server's script had sent it

}
