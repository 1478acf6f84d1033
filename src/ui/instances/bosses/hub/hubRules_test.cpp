#include "ui/instances/bosses/hub/hubRules.h"

#include "ui/instances/bosses/bossData.h"

#include <gtest/gtest.h>

namespace instances {

TEST(BossRules, NameAPersonalBossRangeAndTestItsLowerEnd) {
    const struct {
        LevelRange range;
        BossRequirement expected;
    } cases[] = {
        {{.minlv = 50}, {"50级", true}},
        {{.minlv = 51}, {"51级", false}},
        {{.minlv = 20, .maxlv = 30}, {"20级到30级", true}},
        {{.minlv = 60, .maxzslv = 4}, {"60级到4转", false}},
        {{.minzslv = 2}, {"2转", true}},
        {{.minzslv = 3, .maxzslv = 5}, {"3转到5转", false}},
        {{.maxzslv = 2}, {"2转以上", true}},
        {{.maxzslv = 3}, {"3转以上", false}},
    };
    for (const auto& c : cases)
        EXPECT_EQ(personalRequirement(c.range, {.level = 50, .rebirths = 2}), c.expected) << c.expected.text;
}

TEST(BossRules, TestRealmsAndHomesByLevelOrByRebirths) {
    const struct {
        std::string rule;
        Challenger player;
        bool met;
    } cases[] = {
        {"80级以下@1-80", {80, 0}, true}, {"80级以下@1-80", {81, 0}, false},    {"3转以上@3-999", {90, 2}, false},
        {"3转以上@3-999", {1, 3}, true},  {"60级以上@60-999", {1200, 0}, true}, {"50级以下@50", {50, 0}, true},
        {"50级以下@50", {51, 0}, false},
    };
    for (const auto& c : cases) EXPECT_EQ(realmRequirement(c.rule, c.player).met, c.met) << c.rule << ' ' << c.player.level;
    EXPECT_EQ(homeRequirement(10, 10, {90, 9}), (BossRequirement{"10转", false}));
    EXPECT_EQ(homeRequirement(11, 10, {11, 0}), (BossRequirement{"11级", true}));
}

TEST(BossRules, PreselectByQuestAndLevel) {
    using enum BossKind;
    const auto withMysterious = [](int used) { return BossList{{}, {}, {.bossId = mysteriousBoss, .timesUsed = used}}; };
    const BossList three{{.name = "甲"}, {.name = "乙"}, {.name = "暗之Grell教主"}};
    const struct {
        BossKind kind;
        BossList list;
        int quest, level;
        std::optional<std::size_t> expected;
    } cases[] = {
        {personal, three, 788, 66, 1},
        {personal, three, 802, 1, 1},
        {personal, BossList(1), 788, 1, {}},
        {personal, three, 0, 65, 0},
        {personal, three, 0, 66, 2},
        {personal, withMysterious(2), 0, 66, 2},
        {personal, withMysterious(3), 0, 66, 0},
        {personal, {}, 0, 66, {}},
        {wild, three, 812, 1, 2},
        {wild, BossList(2), 812, 1, {}},
        {wild, three, 788, 66, 0},
        {tower, three, 812, 66, 0},
    };
    for (const auto& c : cases) EXPECT_EQ(preselection(c.kind, c.list, c.quest, c.level), c.expected) << "case " << &c - cases;
}

TEST(BossRules, SuitAFloorByItsFirstRule) {
    const std::pair<const char*, bool> cases[] = {
        {R"({"mapmaxlevel": 3})", false},
        {R"({"mapmaxlevel": 4, "mapminlevel": 9})", true},
        {R"({"mapminlevel": 2})", true},
        {R"({"mapminlevel": 3, "maplevel": "3"})", false},
        {R"({"maplevel": "1:3:5"})", true},
        {R"({"maplevel": "13"})", false},
        {"{}", false},
    };
    for (const auto& [floor, suits] : cases) EXPECT_EQ(suitsRebirths(Json::parse(floor), 3), suits) << floor;
}

}
