/*
 * Checks the direction of exact and slanted steps, and the padding of short and long numbers.
 */
#include "engine/runtime/BaseFunctions.h"

#include <gtest/gtest.h>

TEST(BaseFunctions, ADirectionIsThatOfTheNearestStep) {
    for (int direction = 0; const auto [x, y] : directionSteps) EXPECT_EQ(CalcTitleDir(10, 10, 10 + x, 10 + y), direction++);
    // Directions change halfway, at 22.5°: (9, 3) lies 18.4° below right and stays 2, while (9, 4)
    // lies 24° below and becomes 3.
    const int cases[][3] = {{-1, -9, 0}, {9, 3, 2}, {9, 4, 3}, {-1, 9, 4}, {0, 0, 4}};
    for (const auto& [x, y, direction] : cases) EXPECT_EQ(CalcTitleDir(0, 0, x, y), direction) << x << ',' << y;
}

TEST(BaseFunctions, NumbersArePaddedButNeverCut) {
    EXPECT_EQ(ExtInt(7, 4), "0007");
    EXPECT_EQ(ExtInt(123, 2), "123");
}
