#include "game/items/Reward.h"

#include <gtest/gtest.h>

namespace items {
namespace {

TEST(Rewards, AreReadFromEveryFormThatScriptsUse) {
    const Json entries = Json::parse(R"([{"index": 617, "num": 5, "bind": 1, "addlucky": 2}, {"index": 200}])");
    EXPECT_EQ(readRewards(entries, "bind"), (Rewards{{617, 5, 1, 2}, {200}}));
    EXPECT_EQ(readRewards(entries), (Rewards{{617, 5, 0, 2}, {200}}));
    EXPECT_EQ(readRewards(Json::parse(R"({"2": {"index": 8}, "1": {"index": 7}})")), (Rewards{{7}, {8}}));
    EXPECT_EQ(rewardsOfIds("7,8#9,"), (Rewards{{7}, {8}, {9}}));
    EXPECT_EQ(parseTaskItem(R"(<r><i id="617" co="5" bd="1"/><i id="200"/></r>)"), (Rewards{{617, 5, 1}, {200}}));
    EXPECT_EQ(parseTaskItem("<r"), Rewards{});
}

TEST(Rewards, CarryTheirLuckAsAnExtraProperty) {
    EXPECT_EQ((Reward{617, 1, 0, 2}).item().getNonpareilsValue(PROP_INDEX_LUCKY), 2);
}

}
}
