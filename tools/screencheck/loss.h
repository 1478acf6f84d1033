#pragma once

#include "screencheck/taps.h"

namespace screencheck {

// Makes choices in the current view, and breaks the connection. Once the client is back on its map, `onReturn` is called, and the
// screen must show what it showed before. All this happens to a copy of the client.
void loseLine(Meeting&, const std::function<void()>& onReturn);

// The server cuts the client off. After the client's return, a `terse` server doesn't send again what it sends at a login.
void breakLine(TestClient&, bool terse);

// Opens the dialog anew, with the same tab, in two tests: without a connection, and just before the connection breaks. Once the client is back,
// the dialog must show what it shows otherwise.
void openWithoutLine(Meeting&);

// Cuts the connection after each tap that orders something, so that the answer is lost. Once the client is back, the screen must show what it shows
// when it is opened anew.
void loseAnswers(Meeting&, const std::vector<TriedTap>&);

}
