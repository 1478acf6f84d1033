#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/text.h"

namespace guild {

// The server's message about the guild's red packets (gifts of money). After its code, two kinds of fields alternate: "KEY=TIME+KEY=TIME" names
// closed packets, "KEY=TIME+MARK|TIME+MARK:KEY=…" describes packets. One is open if its MARK isn't empty and it isn't named as closed.
struct RedPacketState {
    static RedPacketState read(const Fields<'&'>&);
    int secondsLeft(std::chrono::system_clock::time_point now) const; // a packet lasts a day; 0 while none is open

    int openCount = 0;
    i64 mycangetHBtime = 0; // of the newest packet that isn't listed, in seconds since 1970; 0: there is none
};

}
