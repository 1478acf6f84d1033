#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/text.h"

namespace guild {

// The server's message about the guild's red packets (gifts of money). After the code, two kinds of fields alternate:
//   the packets that the player has taken: "KEY=TIME+KEY=TIME"
//   the packets of the guild: "KEY=TIME+MARK|TIME+MARK:KEY=…"
// A packet is open (the player can take it) unless he has taken it already or nothing follows its "+".
struct RedPacketState {
    static RedPacketState read(const Fields<'&'>&);
    int secondsLeft(std::chrono::system_clock::time_point now) const; // a packet lasts a day; 0 if none is open

    int openCount = 0;
    i64 mycangetHBtime = 0; // when the newest packet that the player hasn't taken was handed out, in seconds since 1970; or 0
};

}
