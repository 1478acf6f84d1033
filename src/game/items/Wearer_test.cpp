#include "game/items/Wearer.h"

#include "game/items/TestItems.h"

#include <gtest/gtest.h>

namespace items {
namespace {

TEST(CellArrows, NeedAStrictlyBetterScoreThanEitherOfAPairAndIgnoreLevels) {
    TestItems game;
    const auto ring = [&](u64 id, int position, int points) { return game.improved(game.item(id, game.ring, position), points); };
    constexpr int wizardsStaff = 2008;
    game.wear({ring(1, EQUIP_RING_LEFT, 9), ring(2, EQUIP_RING_RIGHT, 3)});

    const std::pair<stItem, bool> cases[] = {{ring(3, 0, 3), false},
                                             {ring(3, 0, 4), true},
                                             {game.item(3, game.ringOfLevel60, 0), true},
                                             {game.item(3, game.rune, 0), true},
                                             {game.item(3, wizardsStaff, 0), false},
                                             {game.item(3, game.potion, 0), false}};
    for (const auto& [item, gains] : cases) EXPECT_EQ(whoWouldGain(item), Gainers{.player = gains}) << item.dwBaseID;
}

}
}
