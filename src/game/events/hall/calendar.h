#pragma once

#include <vector>

namespace events {

constexpr int MAX_ROW = 6, MAX_COL = 7; // of the sign-in calendar; its weeks begin on Sunday

struct CalendarDay {
    enum Type { TYPE_PREV, TYPE_CUR, TYPE_NEXT }; // its month
    int day;
    Type type;
};

// All cells, row by row; none for a month that doesn't exist. A month that begins on Sunday or Monday begins in the second row.
std::vector<CalendarDay> calendarOf(int year, int month);

}
