#include "engine/runtime/text.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(Fields, KeepEmptyPartsAndAreEmptyPastTheEnd) {
    const Fields<'+'> fields{std::string{"7++12个+a+"}};
    EXPECT_THAT(std::vector(fields.begin(), fields.end()), ElementsAre("7", "", "12个", "a", ""));
    EXPECT_EQ(fields.number(2), 12);
    EXPECT_EQ(fields.from(2), "12个+a+");
    EXPECT_EQ(fields[5] + fields.from(5), "");
    EXPECT_EQ(fields.number(5), 0);
    EXPECT_EQ(Fields<'+'>{"1+5000000000"}.number64(1), 5000000000);
    EXPECT_TRUE(Fields<'+'>{""}.empty());
}

TEST(FormatText, FillsItsPlacesAndLeavesAllElse) {
    const std::pair<std::string, const char*> cases[] = {
        {formatText("(%s/%s)", 3, "十"), "(3/十)"},
        {formatText("%.3d %.2d %.2d", 7, 123, -5), "007 123 -05"},
        {formatText("%d %d %d %d %s", "12级", "无", 2.9, -0.5, 1.5), "12 0 2 0 1.5"},
        {formatText("%d %d", ~u64{0}, 1e6), "18446744073709551615 1000000"},
        {formatText("%d%% 或 %d%", 5, 6), "5% 或 6%"},
        {formatText("%s %s", "%s"), "%s %s"},
        {formatText("%n %x %.999999d %.", 1), "%n %x %.999999d %."},
        {formatText("100%% %d"), "100%% %d"},
    };
    for (const auto& [got, wanted] : cases) EXPECT_EQ(got, wanted);
}

TEST(Text, NumbersAreReadFromItsHead) {
    EXPECT_EQ(leadingU64("18446744073709551615,"), ~u64{0});
    EXPECT_EQ(leadingU64("无"), 0u);
    const std::pair<const char*, double> reals[] = {{" -1.25秒", -1.25}, {"+.5e1", 5}, {"1,5", 1},
                                                    {"无", 0},           {"1e999", 0}, {"inf", 0}};
    for (const auto& [text, wanted] : reals) EXPECT_EQ(leadingReal(text), wanted) << text;
}

TEST(Text, ANumberIsNothingElse) {
    for (const char* text : {"7", "-7.25", "1e3"}) EXPECT_TRUE(isNumber(text)) << text;
    for (const char* text : {"", "-", "7级", "1.2.3", " 7", "1e999", "nan"}) EXPECT_FALSE(isNumber(text)) << text;
}
