/*
 * Splits a duration into days, hours, minutes and seconds and writes them in a fixed style or a
 * given layout. Each function starts from `Parts`, which turns negative durations into 0.
 */
#include "engine/config/TimerFormat.h"

#include "engine/runtime/text.h"

#include <algorithm>

namespace {
// `all` must stay the first member because the others are computed from it. 93784 gives 1 day, 2
// hours, 3 minutes and 4 seconds.
struct Parts {
    explicit Parts(int time) : all(std::max(time, 0)) {}
    int all;
    int days = all / 86400, hours = all / 3600 % 24, minutes = all / 60 % 60, seconds = all % 60;
};

std::string unlessZero(int count, std::string_view unit) { return count ? formatText("%d%s", count, unit) : ""; }
}

std::string secondtofulltime(int seconds) {
    const Parts t{seconds};
    // Uses the whole duration for the hours, so days aren't lost: 93784 becomes "26:03:04".
    return formatText("%.2d:%.2d:%.2d", t.all / 3600, t.minutes, t.seconds);
}

std::string secondtominutetime(int seconds) {
    const Parts t{seconds};
    return formatText("%.2d:%.2d", t.all / 60, t.seconds);
}

std::string TimerFormat::inLayout(int seconds, std::string_view layout) {
    const Parts t{seconds};
    std::string result{layout};
    // The inserted counts are digits only, so a later search can't hit them by mistake.
    for (const auto& [letter, count] : {std::pair{'d', t.days}, {'h', t.hours}, {'m', t.minutes}, {'s', t.seconds}})
        if (const std::size_t at = result.find(letter); at != result.npos)
            result.replace(at, 1, formatText(letter == 'd' ? "%d" : "%.2d", count));
    return layout == FORMAT_S ? result + 's' : result;
}

// Units larger than a style's first are dropped, not carried over: 3661 seconds in style 2 are
// "1分1秒". Styles 4, 7, 8 and 9 can return an empty text, as style 8 does for 45 seconds.
std::string TimerFormat::FormatTimer(int seconds, int style) {
    const Parts t{seconds};
    switch (style) {
    case 1: return formatText("%d小时%d分%d秒", t.hours, t.minutes, t.seconds);
    case 2: return formatText("%d分%d秒", t.minutes, t.seconds);
    case 3: return formatText("%d秒", t.seconds);
    case 4:
        return unlessZero(t.days, "天") + unlessZero(t.hours, "小时") + unlessZero(t.minutes, "分") + unlessZero(t.seconds, "秒");
    case 5: return inLayout(seconds, "h:m:s");
    case 6: return inLayout(seconds, "m:s");
    case 7: return unlessZero(t.days ? t.days * 24 : t.hours, "小时");
    case 8: return unlessZero(t.minutes, "分钟");
    case 9: return unlessZero(t.hours, "小时") + unlessZero(t.minutes, "分");
    default: return formatText("%d天%d小时%d分%d秒", t.days, t.hours, t.minutes, t.seconds);
    }
}
