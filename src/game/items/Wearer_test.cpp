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

TEST(CellArrows, PointToAnyOpenHeroThatWouldGainButNeverForALegendPiece) {
    using namespace enumCreature;
    constexpr int mansDress = 2002, womansDress = 2003, wizardsStaff = 2008, legendSword = 2015;
    TestItems game;
    const auto gainers = [&](int baseId, int points = 0) { return whoWouldGain(game.improved(game.item(9, baseId, 0), points)); };
    Wearers::getme().setOpenHero(JOB_WIZZARD, true);
    EXPECT_FALSE(gainers(wizardsStaff).hero) << "no hero is chosen";

    game.server.push(HeroInfoDecoder{.btHeroJob = JOB_WARRIOR});
    EXPECT_EQ(gainers(wizardsStaff), Gainers{.hero = true});
    EXPECT_TRUE(gainers(womansDress).hero);
    EXPECT_FALSE(gainers(mansDress).hero);
    Wearers::getme().setOpenHero(JOB_TAOIST, true);
    EXPECT_TRUE(gainers(mansDress).hero);
    game.wear({game.item(1, mansDress, Wearer::hero(JOB_TAOIST).firstPosition + EQUIP_CLOTHES)});
    EXPECT_FALSE(gainers(mansDress).hero);
    EXPECT_TRUE(gainers(mansDress, 1).hero);

    EXPECT_EQ(gainers(legendSword), Gainers{.player = true});
    game.wear({game.item(2, legendSword, EQUIP_GOD_WEAPON)});
    EXPECT_EQ(gainers(legendSword), Gainers{});
    EXPECT_EQ(gainers(legendSword, 1), Gainers{.player = true});
}

}
}
