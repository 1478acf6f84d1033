#pragma once

#include "engine/runtime/Json.h"

namespace events {

// An activity that runs at fixed times of the day. Its id is the index of its entry in the texts "ActiveDialog".
struct LimitedActivity {
    static constexpr int closedTraining = 4, centre = 6, worship = 7, guild = 9, nightBattle = 12, battlefield = 13,
                         fullJade = 999;

    static LimitedActivity of(int id); // without an entry, all its texts are empty

    int id = 0;
    std::string name, time, lv, levelDes, introduce; // `time` holds the periods of the day: "12:00-12:30,20:00-20:30"
    Json award;                                      // item ids

    struct Now {
        enum State { running, waiting, over };
        State state = waiting;
        int start = 0;      // of `window`, in minutes since midnight
        std::string window; // the period that decides the state
    };
    Now at(int minuteOfDay) const; // a period includes its first and its last minute

    bool join() const;
};

// The activity's own dialog. Empty: the usual dialog opens.
std::string_view dialogOfActivity(int id, int index);

int localMinuteOfDay(i64 secondsSince1970);

}
