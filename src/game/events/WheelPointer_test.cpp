/*
 * Spins the pointer to its rest, once from zero and once from where it stopped, for each sector.
 */
#include "game/events/WheelPointer.h"

#include <gtest/gtest.h>

namespace events {

TEST(WheelPointer, StopsInTheMiddleOfEachSectorAlsoFromWhereItStoppedLast) {
    struct Rest {
        int angle, steps;
        bool operator==(const Rest&) const = default;
    };
    const auto spin = [](WheelPointer& pointer, int sector) {
        pointer.spinTo(sector);
        // Starts at 1 because the call that returns false has moved the pointer too.
        int steps = 1;
        while (pointer.step()) ++steps;
        return Rest{pointer.angle(), steps};
    };
    // 1097 is three turns and 17 degrees, inside the first sector's stopping range.
    constexpr Rest fromZero[] = {{1097, 259}, {1141, 281}, {1187, 304}, {1231, 326},
                                 {1277, 349}, {1321, 371}, {1367, 394}, {1411, 416}};
    for (int sector = 1; sector <= WheelPointer::sectors; ++sector) {
        SCOPED_TRACE(sector);
        WheelPointer pointer;
        EXPECT_EQ(spin(pointer, sector), fromZero[sector - 1]);
        const int first = pointer.angle();
        const Rest again = spin(pointer, sector);
        EXPECT_GE(again.angle - first, 3 * 360 - 15);
        // For sector 1 this is 23, so the tolerance covers the range from 16 to 30.
        const int middle = 45 * sector - 22;
        EXPECT_NEAR(again.angle % 360, middle, 8);
    }
}

}
