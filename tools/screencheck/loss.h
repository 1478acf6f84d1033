#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Scrolls, selects, ticks and types like a player, then cuts the connection. After the reconnect `onReturn` is called, and the
// screen must look as before. All this happens in a copy of the client.
void loseLine(Meeting&, const std::function<void()>& onReturn);

// Cuts the connection. After the reconnect, a `terse` server repeats only the data that the client has deleted.
void breakLine(TestClient&, bool terse);

// Opens the dialog and its tab without a connection, and in a second test just before the connection breaks. After the reconnect
// they must look as usual.
void openWithoutLine(Meeting&);

// Loses the answer to each tap that orders something. After the reconnect the screen must look as if it were opened anew.
void loseAnswers(Meeting&, const std::vector<TriedTap>&);

}
