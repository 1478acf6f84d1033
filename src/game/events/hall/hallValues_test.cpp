/*
 * Checks the calendar's edges and how a hall message is divided into states and awards.
 */
#include "game/events/hall/HallMessage.h"
#include "game/events/hall/calendar.h"

#include <gtest/gtest.h>

namespace events {

TEST(SignInCalendar, PlacesTheMonthBetweenItsNeighbours) {
    struct Case {
        int year, month;
        int firstCell, cellOfFirstDay, length, lastCell;
    };
    // The months cover early and late first weekdays, and February in 2000, a leap year, and in
    // 2100, which is none.
    const Case cases[] = {
        {2026, 11, 25, 7, 30, 5}, // begins on Sunday
        {2025, 12, 23, 8, 31, 3}, // Monday
        {2026, 7, 28, 3, 31, 8},  // Wednesday
        {2026, 8, 26, 6, 31, 5},  // Saturday
        {2026, 1, 28, 4, 31, 7},  {2026, 2, 25, 7, 28, 7}, {2100, 2, 24, 8, 28, 6}, {2000, 2, 30, 2, 29, 11},
    };
    for (const Case& month : cases) {
        SCOPED_TRACE(formatText("%d-%d", month.year, month.month));
        const std::vector<CalendarDay> cells = calendarOf(month.year, month.month);
        ASSERT_EQ(cells.size(), 42u);
        EXPECT_EQ(cells.front().day, month.firstCell);
        // The cells are in order, so the number of days before the month is also the index of its
        // first day.
        EXPECT_EQ(std::ranges::count(cells, CalendarDay::TYPE_PREV, &CalendarDay::type), month.cellOfFirstDay);
        EXPECT_EQ(std::ranges::count(cells, CalendarDay::TYPE_CUR, &CalendarDay::type), month.length);
        EXPECT_EQ(cells.back().day, month.lastCell);
    }
    EXPECT_TRUE(calendarOf(2026, 13).empty());
}

TEST(HallMessage, TellsStatesFromAwards) {
    using Texts = std::vector<std::string>;
    using Awards = std::map<int, items::Rewards>;
    // The states begin at index 6 and end before "2=200=5=1-617=1-junk", the first element with
    // both signs. The unreadable reward is dropped.
    const HallMessage signIn{Fields<'+'>{"2+2026+3+11+7+0+2=2+5=1+2=200=5=1-617=1-junk+5=25=2=0"}};
    EXPECT_EQ(signIn.statesFrom(6), (Texts{"2=2", "5=1"}));
    EXPECT_EQ(signIn.awardsByHead('='), (Awards{{2, {{200, 5, 1}, {617, 1, 0}}}, {5, {{25, 2, 0}}}}));

    // The final "2" is a day without rewards.
    const HallMessage login{Fields<'+'>{"4+3+2+0+1-200=5=1+2"}};
    EXPECT_EQ(login.awardsByHead('-'), (Awards{{1, {{200, 5, 1}}}, {2, {}}}));

    // "40-0" has no "=", so it doesn't begin the awards.
    const HallMessage bare{Fields<'+'>{"3+40-0+12+1200+2+0"}};
    EXPECT_FALSE(bare.hasAwards());
    EXPECT_EQ(bare.statesFrom(4), (Texts{"2", "0"}));
}

}
