#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/text.h"

namespace guild {

// What the server has sent about the guild's red packets (gifts of money). After the code, its fields come in pairs: a list of
// entries, "KEY=TIME+KEY=TIME", and the packets, "KEY=TIME+MARK|TIME+MARK:KEY=…". A packet is open if it has a mark and isn't in a list.
struct RedPacketState {
    static RedPacketState read(const Fields<'&'>&);
    int secondsLeft(std::chrono::system_clock::time_point now) const; // a packet lasts a day; 0 while none is open

    int openCount = 0;
    i64 mycangetHBtime = 0; // of the newest packet that isn't listed, in seconds since 1970; 0: there is none
};

}
