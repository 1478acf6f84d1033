#pragma once

#include "engine/runtime/Json.h"

namespace events {

// An activity that runs in fixed windows of the day: an entry of the texts "ActiveDialog", whose index is its id.
struct LimitedActivity {
    static constexpr int closedTraining = 4, centre = 6, worship = 7, guild = 9, nightBattle = 12, battlefield = 13,
                         fullJade = 999;

    static LimitedActivity of(int id); // without an entry, all its texts are empty

    int id = 0;
    std::string name, time, lv, levelDes, introduce; // `time` holds the day's windows: "12:00-12:30,20:00-20:30"
    Json award;                                      // item ids

    // The activity's state at a time of the day.
    struct Now {
        enum State { running, waiting, over };
        State state = waiting;
        int start = 0;      // when the window begins that decides the state, in minutes since midnight
        std::string window; // that window
    };
    Now at(int minuteOfDay) const; // a window includes its first and its last minute

    bool join() const; // travels there, asks the server, or opens its lobby
};

// The dialog that opens in place of the usual one for an activity; empty: the usual one opens.
std::string_view dialogOfActivity(int id, int index);

int localMinuteOfDay(i64 secondsSince1970);

}
