/*
 * Pins the exact text of countdowns: `FormatTimer` for styles 0 to 9, then the named layouts and
 * the two clock helpers for times that overflow their largest unit.
 */
#include "engine/config/TimerFormat.h"

#include <gtest/gtest.h>

#include <array>

using namespace TimerFormat;

namespace {
constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
}

TEST(TimerFormat, Styles) {
    // A negative time must print like zero, or as nothing in the styles that leave out zero units.
    constexpr std::array times{-5, hour, 5 * minute + 9, day + 2 * hour + 3 * minute + 4};
    const std::array<const char*, times.size()> styles[] = {
        {"0天0小时0分0秒", "0天1小时0分0秒", "0天0小时5分9秒", "1天2小时3分4秒"},
        {"0小时0分0秒", "1小时0分0秒", "0小时5分9秒", "2小时3分4秒"},
        {"0分0秒", "0分0秒", "5分9秒", "3分4秒"},
        {"0秒", "0秒", "9秒", "4秒"},
        {"", "1小时", "5分9秒", "1天2小时3分4秒"},
        {"00:00:00", "01:00:00", "00:05:09", "02:03:04"},
        {"00:00", "00:00", "05:09", "03:04"},
        {"", "1小时", "", "24小时"},
        {"", "", "5分钟", "3分钟"},
        {"", "1小时", "5分", "2小时3分"},
    };
    for (int style = 0; style < std::ssize(styles); ++style)
        for (std::size_t i = 0; i < times.size(); ++i) EXPECT_EQ(FormatTimer(times[i], style), styles[style][i]) << style;
    // Style 10, one past the last row, falls back to style 0.
    EXPECT_EQ(FormatTimer(hour, 10), FormatTimer(hour, 0));
}

TEST(TimerFormat, LayoutsDropWhatClockFacesCarry) {
    EXPECT_EQ(inLayout(3 * day + 5 * hour + 30 * minute + 12, FORMAT_DHMS_NON_COLON), "3天05时30分12秒");
    // This layout drops the full day, while `secondtofulltime` below counts hours on to 25.
    EXPECT_EQ(inLayout(25 * hour, FORMAT_HMS_COLON), "01:00:00");
    EXPECT_EQ(inLayout(69, FORMAT_S), "09s");
    EXPECT_EQ(secondtofulltime(25 * hour + 61), "25:01:01");
    EXPECT_EQ(secondtominutetime(90 * minute + 5), "90:05");
}
