/*
 * Checks the lenient conversions, the list functions, the lifetime of members, equality and the
 * limits on size and depth. Tables hold one JSON text per case with what each accessor must
 * return, and a failure prints that text.
 */
#include "engine/runtime/Json.h"

#include <gmock/gmock.h>

#include <climits>

using testing::ElementsAre;

namespace {
std::vector<int> numbers(const std::vector<Json>& values) {
    std::vector<int> all;
    for (const Json& value : values) all.push_back(value.number());
    return all;
}
}

TEST(Json, ReadsNumbersAndTextsLeniently) {
    // 0xff9c00 is 255 * 65536 + 156 * 256 = 16751616 as an integer, but its real value is 0, since
    // hexadecimal is read only for integers. 2.9 is cut to 2, not rounded.
    const struct {
        const char* json;
        int number;
        double real;
        const char* text;
    } cases[] = {{"7", 7, 7, "7"},
                 {"\"7\"", 7, 7, "7"},
                 {"\" -7.5 points\"", -7, -7.5, " -7.5 points"},
                 {"2.9", 2, 2.9, "2.9"},
                 {"1.5e+15", INT_MAX, 1.5e15, "1500000000000000"},
                 {"\"0xff9c00\"", 16751616, 0, "0xff9c00"},
                 {"\"\"", 0, 0, ""},
                 {"true", 1, 1, "true"},
                 {"null", 0, 0, ""},
                 {"4294967295", INT_MAX, 4294967295, "4294967295"}};
    for (const auto& c : cases) {
        const Json value = Json::parse(c.json);
        EXPECT_EQ(value.number(), c.number) << c.json;
        EXPECT_EQ(value.real(), c.real) << c.json;
        EXPECT_EQ(value.text(), c.text) << c.json;
    }
}

TEST(Json, ListsKeyedByNumbers) {
    // "3" is missing, so `sequence` ends after 2 while `numbered` goes on to 4 and 10. Only `list`
    // includes "name".
    const Json list = Json::parse(R"({"10": 10, "2": 2, "1": 1, "4": 4, "name": 5})");
    EXPECT_THAT(numbers(list.list()), ElementsAre(10, 2, 1, 4, 5));
    EXPECT_THAT(numbers(list.numbered()), ElementsAre(1, 2, 4, 10));
    EXPECT_THAT(numbers(list.sequence()), ElementsAre(1, 2));
}

TEST(Json, AMemberOutlivesItsDocument) {
    // The parsed array and its list are gone after this statement, so `boss` alone keeps the
    // document. A short name could lie within the string object itself; this one needs memory of
    // its own.
    const Json boss = Json::parse(R"([{"name": "a name that is too long to be kept in place"}])").list()[0];
    EXPECT_EQ(boss.text("name"), "a name that is too long to be kept in place");
    EXPECT_THROW(boss.number("level"), std::runtime_error);
    EXPECT_EQ(boss.number("level", 3), 3);
}

TEST(Json, ComparesNumbersWithTheirTexts) {
    EXPECT_EQ(Json::parse(R"({"a": [1, 2], "b": {}})"), Json::parse(R"({"b": {}, "a": ["1", 2]})"));
    // Every member of the first object is in the second, so only the sizes tell them apart.
    EXPECT_FALSE(Json::parse(R"({"a": 1})") == Json::parse(R"({"a": 1, "b": 2})"));
}

TEST(Json, LargeNumbersAreReadIn64BitsAndSaturateIn32) {
    // 9007199254740993 is 2^53 + 1, which a double can't hold, so it proves that integers don't
    // pass through one. 18446744073709551615 is the largest unsigned value, above the signed
    // limit.
    const struct {
        const char* json;
        i64 wide;
        int narrow;
    } cases[] = {{"3000000000", 3000000000, INT_MAX},
                 {"\"5000000000\"", 5000000000, INT_MAX},
                 {"\"-5000000000\"", -5000000000, INT_MIN},
                 {"9007199254740993", 9007199254740993, INT_MAX},
                 {"18446744073709551615", INT64_MAX, INT_MAX},
                 {"\"-99999999999999999999\"", INT64_MIN, INT_MIN},
                 {"1e300", INT64_MAX, INT_MAX},
                 {"-1e300", INT64_MIN, INT_MIN}};
    for (const auto& c : cases) {
        EXPECT_EQ(Json::parse(c.json).number64(), c.wide) << c.json;
        EXPECT_EQ(Json::parse(c.json).number(), c.narrow) << c.json;
    }
}

TEST(Json, RefusesDeepNestingAndEndlessObjects) {
    const auto nested = [](std::size_t depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    EXPECT_EQ(Json::parse(nested(Json::deepestNesting)).size(), 1u);
    EXPECT_THROW(Json::parse(nested(Json::deepestNesting + 1)), std::runtime_error);
    // The key ends in an escaped backslash, so the quote after it closes the string and the
    // brackets count. Taking that quote for an escaped one would hide them from the check.
    EXPECT_THROW(Json::parse(R"({"a\\": )" + nested(60000) + R"(, "b": 1})"), std::runtime_error);
    EXPECT_EQ(Json::parse(R"(["\")" + nested(100) + R"("])").size(), 1u) << "brackets in a string don't count";

    // Builds two objects side by side with `count` members each. With 8,000 they hold 16,000
    // together, yet each is under the limit of 10,000. The empty objects as values check that
    // closing one doesn't reset the count of its parent.
    const auto numbered = [](int count) {
        std::string members;
        for (int i = 1; i <= count; ++i) members += (i > 1 ? ",\"" : "\"") + std::to_string(i) + "\":{}";
        return "[{" + members + "},{" + members + "}]";
    };
    EXPECT_EQ(Json::parse(numbered(8'000)).size(), 2u);
    EXPECT_THROW(Json::parse(numbered(12'000)), std::runtime_error);
}
