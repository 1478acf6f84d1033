/*
 * Checks which tab wins for different mixtures of hints, including codes that must not count.
 */
#include "game/events/firstOpeningTab.h"

#include <gtest/gtest.h>

namespace events {

TEST(FirstOpeningTab, IsTheFirstHintedOneButThePlainlyHintedCityYields) {
    struct Case {
        std::vector<hints::Hints::Entry> hints;
        std::string_view tab;
    };
    // In the last three rows the city yields to "xfjj", then keeps its place through a second
    // entry with a count, and finally wins because no race is hinted.
    const Case cases[] = {
        {{}, ""},
        {{{"1", "thlb", 1, 0}, {"2", "xfdb", 2, 3}}, ""},
        {{{"1", "xfjj", 1, 0}, {"2", "hsjj", 0, 0}}, "hsjj"},
        {{{"1", "djjj", 2, 1}, {"2", "lcjb", 2, 1}}, "lcjb"},
        {{{"1", "djjj", 2, 1}, {"2", "lcjb", 0, 0}}, "lcjb"},
        {{{"1", "lcjb", 1, 0}, {"2", "xfjj", 0, 0}}, "xfjj"},
        {{{"1", "lcjb", 1, 0}, {"2", "lcjb", 2, 1}, {"3", "djjj", 2, 1}}, "lcjb"},
        {{{"1", "lcjb", 1, 0}, {"2", "thlb", 1, 0}}, "lcjb"},
    };
    // The printed index counts from 0.
    for (const Case& one : cases) EXPECT_EQ(firstOpeningTab({one.hints}), one.tab) << &one - cases;
}

}
