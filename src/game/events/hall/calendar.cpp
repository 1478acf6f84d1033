/*
 * Fills the sign-in calendar's cells with consecutive days, starting before the month's first day.
 */
#include "game/events/hall/calendar.h"

#include <chrono>

namespace events {

std::vector<CalendarDay> calendarOf(int yearNumber, int monthNumber) {
    using namespace std::chrono;
    constexpr int lastYear = 9999, monthsOfAYear = 12;
    if (yearNumber < 1 || yearNumber > lastYear || monthNumber < 1 || monthNumber > monthsOfAYear) return {};

    const year_month shown = year{yearNumber} / monthNumber;
    const sys_days first = shown / 1;
    const weekday begins{first};
    days before = begins - Sunday;
    // A Sunday start turns 0 into 7 days before, a Monday start 1 into 8. Even 8 + 31 fits into
    // the 42 cells.
    if (begins == Sunday || begins == Monday) before += weeks{1};

    std::vector<CalendarDay> cells;
    for (int i = 0; i < MAX_ROW * MAX_COL; ++i) {
        const sys_days at = first - before + days{i};
        const year_month_day date{at};
        CalendarDay::Type type = CalendarDay::TYPE_CUR;
        // The day's position tells the two neighbouring months apart.
        if (date.month() != shown.month()) type = at < first ? CalendarDay::TYPE_PREV : CalendarDay::TYPE_NEXT;
        cells.push_back({int(unsigned{date.day()}), type});
    }
    return cells;
}

}
