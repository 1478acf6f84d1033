#include "engine/runtime/Json.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {
std::vector<int> numbers(const std::vector<Json>& values) {
    std::vector<int> all;
    for (const Json& value : values) all.push_back(value.number());
    return all;
}
}

TEST(Json, ReadsNumbersAndTextsLeniently) {
    const struct {
        const char* json;
        int number;
        double real;
        const char* text;
    } cases[] = {{"7", 7, 7, "7"},
                 {"\"7\"", 7, 7, "7"},
                 {"\" -7.5 points\"", -7, -7.5, " -7.5 points"},
                 {"2.9", 2, 2.9, "2.9"},
                 {"\"0xff9c00\"", 16751616, 0, "0xff9c00"},
                 {"\"\"", 0, 0, ""},
                 {"true", 1, 1, "true"},
                 {"null", 0, 0, ""},
                 {"4294967295", -1, 4294967295, "4294967295"}};
    for (const auto& c : cases) {
        const Json value = Json::parse(c.json);
        EXPECT_EQ(value.number(), c.number) << c.json;
        EXPECT_EQ(value.real(), c.real) << c.json;
        EXPECT_EQ(value.text(), c.text) << c.json;
    }
}

TEST(Json, ListsKeyedByNumbers) {
    const Json list = Json::parse(R"({"10": 10, "2": 2, "1": 1, "4": 4, "name": 5})");
    EXPECT_THAT(numbers(list.list()), ElementsAre(10, 2, 1, 4, 5));
    EXPECT_THAT(numbers(list.numbered()), ElementsAre(1, 2, 4, 10));
    EXPECT_THAT(numbers(list.sequence()), ElementsAre(1, 2));
}

TEST(Json, AMemberOutlivesItsDocument) {
    const Json boss = Json::parse(R"([{"name": "a name that is too long to be kept in place"}])").list()[0];
    EXPECT_EQ(boss.text("name"), "a name that is too long to be kept in place");
    EXPECT_THROW(boss.number("level"), std::runtime_error);
    EXPECT_EQ(boss.number("level", 3), 3);
}

TEST(Json, ComparesNumbersWithTheirTexts) {
    EXPECT_EQ(Json::parse(R"({"a": [1, 2], "b": {}})"), Json::parse(R"({"b": {}, "a": ["1", 2]})"));
    EXPECT_FALSE(Json::parse(R"({"a": 1})") == Json::parse(R"({"a": 1, "b": 2})"));
}
