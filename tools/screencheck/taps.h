#pragma once

#include "screencheck/Exception.h"
#include "screencheck/Meeting.h"

namespace screencheck {

// What a monkey taps in this view, topmost first: a pop-up has its turn before it is dismissed.
KeyedControls targetsOf(const Meeting&);

// Whether a finger on its middle gets there, or only code, since it is covered or scrolled away.
bool isInReach(TestClient&, const Q8Component&);

// Those that a finger reaches. The place is good for longer than the control, which its list may build anew.
struct Tap {
    ControlKey key;
    Point place;
};
std::vector<Tap> tapsInReach(Meeting&);

// The same, and what comes of each tap. Copies of the client are dear, so one try tells all who tap which controls are worth theirs.
struct TriedTap : Tap {
    bool sends;                   // an order or a question
    std::set<std::string> brings; // controls of the dialog that didn't show; of an order's doing nothing is told
};
std::vector<TriedTap> tryTaps(Meeting&);

void slowDown(TestClient&, Milliseconds delay = 800ms); // an answer takes so long from now on, and the client has measured that

// A tap there, and yes to what it asks.
void tapAndAgree(TestClient&, Point place);

// What the client has sent since the last call, but for what keeps the line alive, and the player's steps.
std::vector<std::string> takeSent(TestClient&);

std::vector<std::string> sentBy(TestClient&, Point place); // by a tap there

// What of it was no question. Ask soon: the client forgets a question that the server must have heard.
std::vector<std::string> ordersAmong(std::vector<std::string> sent, TestClient&);

std::string_view kindOf(std::string_view order); // without its arguments

// The first thing that such a tap orders; empty if there is none.
std::string orderBy(TestClient&, Point place);

}
