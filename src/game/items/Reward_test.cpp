#include "game/items/Reward.h"

#include "game/items/TaskItem.h"

#include <gtest/gtest.h>

namespace items {
namespace {

TEST(Rewards, AreReadFromEveryFormThatScriptsUse) {
    const Json entries = Json::parse(R"([{"index": 617, "num": 5, "bind": 1, "addlucky": 2}, {"index": 200}])");
    EXPECT_EQ(readRewards(entries, "bind"), (Rewards{{617, 5, 1, 2}, {200}}));
    EXPECT_EQ(readRewards(entries), (Rewards{{617, 5, 0, 2}, {200}}));
    EXPECT_EQ(readRewards(Json::parse(R"({"2": {"index": 8}, "1": {"index": 7}})")), (Rewards{{7}, {8}}));
    EXPECT_EQ(rewardsOfIds("7,8#9,"), (Rewards{{7}, {8}, {9}}));
}

TEST(Rewards, OfAQuestHaveACountOrAText) {
    const auto entries = parseTaskItem(R"(<r><i id="617" co="5" bd="1"/><i id="200"/><i id='1' co='<b>9万</b>经验'/></r>)");
    ASSERT_EQ(entries.size(), 3u);
    EXPECT_EQ(entries[0].reward(), (Reward{617, 5, 1}));
    EXPECT_EQ(entries[1].reward(), Reward{200});
    EXPECT_EQ(entries[2].co, "<b>9万</b>经验");
    EXPECT_TRUE(parseTaskItem(R"(<r><i id="617"/>)").empty());
}

TEST(Rewards, CarryTheirLuckAsAnExtraProperty) {
    EXPECT_EQ((Reward{617, 1, 0, 2}).item().getNonpareilsValue(PROP_INDEX_LUCKY), 2);
}

}
}
