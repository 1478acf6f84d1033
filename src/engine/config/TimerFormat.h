#pragma once

#include <string>
#include <string_view>

// Durations as texts. Negative ones count as 0.

// "25:00:00" for 25 hours, "90:00" for 90 minutes.
std::string secondtofulltime(int seconds);
std::string secondtominutetime(int seconds);

namespace TimerFormat {
inline constexpr std::string_view FORMAT_DHMS_COLON = "d : h : m : s";
inline constexpr std::string_view FORMAT_DHM_COLON = "d : h : m";
inline constexpr std::string_view FORMAT_HMS_COLON = "h:m:s";
inline constexpr std::string_view FORMAT_MS_COLON = "m : s";
inline constexpr std::string_view FORMAT_S = "s";
inline constexpr std::string_view FORMAT_DHMS_NON_COLON = "d天h时m分s秒";
inline constexpr std::string_view FORMAT_DHM_NON_COLON = "d天h时m分";
inline constexpr std::string_view FORMAT_HMS_NON_COLON = "h时m分s秒";
inline constexpr std::string_view FORMAT_MS_NON_COLON = "m分s秒";
inline constexpr std::string_view FORMAT_S_NO = "s秒";

// Replaces the first d, h, m and s of `layout`: "h:m:s" becomes "02:00:04". A layout without d doesn't show whole days. Only
// `FORMAT_S` keeps its letter: "09s".
std::string inLayout(int seconds, std::string_view layout);

// 1 day, 2 hours, 0 minutes and 4 seconds in each style; any other number is style 0.
//   0 "1天2小时0分4秒"   1 "2小时0分4秒"   2 "0分4秒"   3 "4秒"   5 "02:00:04"   6 "00:04"
// These leave out units that are 0:
//   4 "1天2小时4秒"   8 "" (with 3 minutes "3分钟")   9 "2小时" (with 3 minutes "2小时3分")
// Style 7 shows only the days, in hours ("24小时"), or for less than a day the hours.
std::string FormatTimer(int seconds, int style);
}
