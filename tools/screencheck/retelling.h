#pragma once

#include "screencheck/Exception.h"
#include "screencheck/Meeting.h"

namespace screencheck {

// These may change when the server sends its data again, also after a lost connection.
inline constexpr Exception mayChangeWhenTold[] = {
    {"bag#99", "new equipment is counted only after 30 seconds"},
    {"bag#100", "new equipment is counted only after 30 seconds"},
    {"bag#111", "new equipment is counted only after 30 seconds"},
    {"bag#112", "new equipment is counted only after 30 seconds"},
    {"heroOpen", "each news of a player without a hero shows it"},
    {"hongbao1#217", "all data of the red packets select this tab"},
    {"huishoutishi", "each gain shows it"},
    {"mail#50", "a mail that has been read since"},
    {"yingxiong#499", "a switch that has been turned since"},
    {"yingxiong#505", "a switch that has been turned since"},
    {"zhuangban#36", "the time that is left"},
};

void retell(Meeting&); // lets the server send the dialog's data again

// Scrolls, selects, ticks and types like a player, then lets the server send its data again. Nothing on the screen may change.
// The same after a change of the player's level, items and money: the window must have followed it by itself.
void tellAgain(Meeting&);

}
