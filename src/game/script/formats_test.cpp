#include "game/script/formats.h"

#include <gtest/gtest.h>

TEST(Formats, TurnToTenThousandsAtTheirBorders) {
    const struct {
        i64 number;
        std::string roundedUp, cutOff;
    } cases[] = {{9999, "9999", "9999"},  {10000, "1万", "1万"},      {10001, "2万", "1万"},
                 {12999, "2万", "1.2万"}, {123456, "13万", "12.3万"}, {5'000'000'000, "500000万", "500000万"}};
    for (const auto& c : cases)
        EXPECT_EQ(std::pair(NumtoTenTh(c.number), FormatCount(c.number)), std::pair(c.roundedUp, c.cutOff));
}

TEST(Formats, CountCharactersNotBytes) {
    EXPECT_EQ(formatTextByRSpace("攻击", 3), "攻击 ");
    EXPECT_EQ(formatTextByRSpace("攻击", 1), "攻击");
    EXPECT_EQ(replaceAllSpace(" 攻\t 击　a\n"), "攻击a");
}
