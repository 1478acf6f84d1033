#pragma once

#include "screencheck/Exception.h"
#include "screencheck/Meeting.h"

namespace screencheck {

// What a monkey taps in this view: pop-ups first, since other taps close them.
KeyedControls targetsOf(const Meeting&);

// False if the control's middle is covered or scrolled away, so that only code can tap it.
bool isInReach(TestClient&, const Q8Component&);

// A control that a finger reaches. `place` stays valid even if a list builds the control anew.
struct Tap {
    ControlKey key;
    Point place;
};
std::vector<Tap> tapsInReach(Meeting&);

// Each tap is tried in a copy of the client. Copies are slow, so share the result.
struct TriedTap : Tap {
    bool sends;                   // an order or a question
    std::set<std::string> brings; // controls that the tap makes appear; empty if it sends an order
};
std::vector<TriedTap> tryTaps(Meeting&);

void slowDown(TestClient&, Milliseconds delay = 800ms); // of all answers from now on; waits until the client has measured it

// Taps there, and says yes to what it asks.
void tapAndAgree(TestClient&, Point place);

// What the client has sent since the last call, without logins, pings and the player's steps.
std::vector<std::string> takeSent(TestClient&);

std::vector<std::string> sentBy(TestClient&, Point place); // by a tap there

// The orders among what was sent. Call it soon: the client forgets a question that the server must have received.
std::vector<std::string> ordersAmong(std::vector<std::string> sent, TestClient&);

std::string_view kindOf(std::string_view order); // without its arguments

// The first order that a tap there sends; empty if there is none.
std::string orderBy(TestClient&, Point place);

}
