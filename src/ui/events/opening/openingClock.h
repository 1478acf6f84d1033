#pragma once

#include "game/script/LeftTimeTicker.h"

namespace events {

// Shows "活动时间:1天2小时" (1 day and 2 hours left), and at the end "已结束" (ended).
inline LeftTimeTicker::Style openingClock() {
    return {.prefix = "活动时间:",
            .finishedText = "已结束",
            .face = [](int seconds) { return TimerFormat::FormatTimer(seconds, 4); },
            .running = {},
            .finished = {}};
}

}
