#pragma once

#include "screencheck/Exception.h"
#include "screencheck/Meeting.h"

namespace screencheck {

// The controls that a monkey taps, pop-ups first, because other taps close them.
KeyedControls targetsOf(const Meeting&);

// False if the control's middle is covered or scrolled away.
bool isInReach(TestClient&, const Q8Component&);

// A control that a finger reaches. `place` stays valid even if a list builds the control anew.
struct Tap {
    ControlKey key;
    Point place;
};
std::vector<Tap> tapsInReach(Meeting&);

// What a tap does. `tryTaps` tries each tap in a copy of the client, which is slow, so share its result.
struct TriedTap : Tap {
    bool sends; // an order or a question (`orders.h` defines both)
    bool orders;
    std::set<std::string> brings; // controls that the tap makes appear; empty if it sends an order
};
std::vector<TriedTap> tryTaps(Meeting&);

// Calls `work` for the controls that each tap makes appear, in a copy of the client in which they show. Leaves out the controls in
// `known`, and adds the others to it.
void tapOnwards(Meeting&, const std::vector<TriedTap>&, std::set<std::string>& known,
                const std::function<void(const std::string& behind, const std::vector<Tap>&)>& work);

inline constexpr std::string_view unevenLine = "60-250"; // as phones have it
// Delays all answers, and waits until the client has measured the delay. `line` is as for the sample server's `--delay`.
void slowDown(TestClient&, std::string_view line = "800");

// Taps there, and confirms the alert boxes that follow.
void tapAndAgree(TestClient&, Point place);

// What the client has sent since the last call, without logins, pings and the player's steps.
std::vector<std::string> takeSent(TestClient&);

std::vector<std::string> sentBy(TestClient&, Point place); // what a tap there sends

// Call it right after the tap. Later, questions that the server has received would count as orders.
std::vector<std::string> ordersAmong(std::vector<std::string> sent, TestClient&);

std::string_view kindOf(std::string_view order); // without its arguments

// Empty if a tap there orders nothing.
std::string orderBy(TestClient&, Point place);

}
