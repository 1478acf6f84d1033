#pragma once

#include "screencheck/Exception.h"
#include "screencheck/Meeting.h"

namespace screencheck {

// What a control shows, in words, and the control that it lies in.
struct Look {
    std::string words, host;
    bool operator==(const Look&) const = default;
};
using Looks = std::map<std::string, Look>; // by the control's name and its number among controls of that name

bool marksChoice(const Look&); // such as a picture around the chosen row

Looks looksOf(const Meeting&, bool inColour = false); // true: with the colours of the texts

// How the view looks after `act`, which runs only in a copy of this process. Empty if `act` returns false.
Looks looksAfter(const std::function<bool()>& act, const Meeting&, bool inColour = false);

// Reports how `after` differs from `before`. `undisturbed` shows which controls change by themselves, such as a countdown: these
// are only reported if `after` lacks them.
void compare(const Looks& before, const Looks& undisturbed, const Looks& after, const std::string& kind, Report&,
             std::span<const Exception> mayChange = {});

}
