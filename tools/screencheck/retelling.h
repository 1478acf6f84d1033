#pragma once

#include "screencheck/Exception.h"
#include "screencheck/Meeting.h"

namespace screencheck {

// These may change when the server sends its data again, also after a lost connection.
inline constexpr Exception mayChangeWhenTold[] = {
    {"hongbao1#217", "all data of the red packets select this tab"},
    {"mail#50", "a mail that has been read since"},
    {"yingxiong#499", "a switch that has been turned since"},
    {"yingxiong#505", "a switch that has been turned since"},
};

void retell(Meeting&); // lets the server send the dialog's data again

// Scrolls, selects, ticks and types like a player, then lets the server send its data again. Nothing on the screen may change.
void tellAgain(Meeting&);

}
