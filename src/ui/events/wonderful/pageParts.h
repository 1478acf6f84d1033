#pragma once

#include "engine/component/Rows.h"
#include "game/script/LeftTimeTicker.h"

// What the pages of the wonderful events have in common.
namespace events {

inline LeftTimeTicker::Style eventClock() { return {.format = TimerFormat::FORMAT_DHMS_NON_COLON}; } // "2天03时04分05秒"

inline RowPlaces spacedRows(const Q8Component& pattern) {
    constexpr float margin = 4;
    return {.at = {margin, margin}, .pitch = {0, pattern.height() + margin}};
}

}
