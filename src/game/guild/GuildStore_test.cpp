#include "game/guild/GuildStore.h"

#include "game/guild/TestGuild.h"

#include <gmock/gmock.h>

namespace guild {

namespace {

// Rows of the sample world, by their wear levels.
constexpr int sword60 = 4301, staff65 = 4302, helmet70 = 4304, necklace75 = 4305, boots85 = 4307, armourOfRebirth = 4308;

}

TEST(GuildStore, TakesDonationsFromLevel60OnButNotOfTheTopQualities) {
    TestGuild game;
    constexpr int ofQuality3 = 2015, horn = 20061, unknown = 999'999;
    const std::pair<int, bool> cases[]{{sword60, true},     {armourOfRebirth, true}, {game.ringOfLevel60, true},
                                       {game.sword, false}, {ofQuality3, false},     {horn, false},
                                       {unknown, false}};
    for (const auto& [baseId, expected] : cases) EXPECT_EQ(canBeDonated({.dwBaseID = baseId}), expected) << baseId;
}

TEST(GuildStore, RecyclesUpToTheLevelButNothingRebornOrUnknown) {
    TestGuild game;
    constexpr int unknown = 999'999;
    std::vector<items::stItem> stored;
    for (const int baseId : {staff65, necklace75, boots85, armourOfRebirth, unknown, game.sword, helmet70})
        stored.push_back(game.item(stored.size() + 1, baseId, 0));
    const struct {
        int level;
        std::vector<Id64> ids;
        int value;
    } cases[]{{69, {{1}, {6}}, 1}, {79, {{1}, {2}, {6}, {7}}, 5}, {89, {{1}, {2}, {3}, {6}, {7}}, 9}};
    for (const auto& [level, ids, value] : cases) {
        const RecycleChoice choice{stored, level};
        EXPECT_EQ(choice.ids, ids) << level;
        EXPECT_EQ(choice.value, value) << level;
    }
}

}
