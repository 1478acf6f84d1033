#include "engine/component/Q8UIManager.h"
#include "game/items/BetterEquipHint.h"
#include "game/items/TestItems.h"
#include "game/items/ground/records.h"

#include <gmock/gmock.h>

namespace items {

namespace {

struct BetterEquipment : testing::Test, TestItems {
    BetterEquipHint& hint = BetterEquipHint::getme();
    BetterEquipment() { offers(); }

    std::string offers() {
        closeDialog("control"); // the HUD would take the offers itself
        pass(frameTime);
        std::string all;
        while (const auto offer = hint.checkBetterItems()) all += offer->item.text() + '@' + toText(offer->position) + ' ';
        return all;
    }
    void remove(ContainerType where, const stItem& one) { server.push(BagItemDeleteDecoder{u8(where), one.i64ItemID}); }
    void openHero(int job, int level = 10) {
        Wearers::getme().setOpenHero(job, true);
        server.push(HeroInfoDecoder{.btHeroJob = i8(job), .wHeroLvl = decltype(HeroInfoDecoder::wHeroLvl)(level)});
    }
};

}

TEST_F(BetterEquipment, ARingGoesWhereItGainsMost) {
    constexpr int empty = -1, nowhere = -1;
    const struct {
        int left, right, offered, base;
        int forPlayer, forHero;
    } cases[] = {
        {empty, empty, 0, ring, 6, 34},
        {0, empty, 5, ring, 7, 35},
        {1, 1, 5, ring, 6, 34},
        {2, 1, 5, ring, 7, 35},
        {9, 1, 5, ring, 7, 35},
        {1, 9, 5, ring, 6, 34},
        {5, 5, 5, ring, nowhere, nowhere},
        {upToLevel5 + 5, upToLevel5 + 1, 5, ringOfLevel5, 6, 35},
        {upToLevel5 + 9, upToLevel5 + 5, 5, ringOfLevel5, 7, nowhere},
        {empty, empty, 0, ringOfLevel60, nowhere, nowhere},
    };
    openHero(enumCreature::JOB_WARRIOR);
    for (const auto& c : cases) {
        for (const auto& [slot, points] : {std::pair{6, c.left}, {7, c.right}, {34, c.left}, {35, c.right}}) {
            if (points == empty) server.push(BagItemDeleteDecoder{TYPE_EQUIP, {u64(slot)}});
            else wear({improved(item(u64(slot), ring, slot), points)});
        }
        const stItem offered = improved(item(1, c.base, 0), c.offered);
        EXPECT_EQ(std::pair(hint.getWearPoisition(offered), hint.getWearPoisition_hero(offered)),
                  std::pair(c.forPlayer, c.forHero))
            << &c - cases;
    }
}

TEST_F(BetterEquipment, IsPointedOutOnceToEachWearerAndAgainWhenInReach) {
    wear({item(1, sword, 3)});
    give({improved(item(2, sword, 0), 1), item(3, ringOfLevel60, 1), item(4, ring, 2)});
    server.push(BagItemDeleteDecoder{TYPE_BAG, {4}});
    EXPECT_EQ(offers(), "2@3 ");
    server.push(stCretProcessingItemEndecoder{0, 0, {1}, {TYPE_EQUIP}, {TYPE_BAG, 0, 5}});
    me().setLevel(60);
    EXPECT_EQ(offers(), "3@6 ") << "neither what was offered nor what was worn";

    wear({improved(item(5, sword, 3), 9), improved(item(6, ringOfLevel60, 6), 9), improved(item(7, ringOfLevel60, 7), 9)});
    hint.takenOff(*store().bag().find({1}));
    openHero(enumCreature::JOB_WIZZARD);
    EXPECT_EQ(offers(), "2@41 ");
    server.push(stCretProcessingItemEndecoder{0, 0, {5}, {TYPE_EQUIP}, {TYPE_BAG, 0, 6}});
    EXPECT_EQ(offers(), "") << "the player has taken it off himself";
}

TEST_F(BetterEquipment, APieceThatHeHasReplacedIsNotPointedOutInWhateverOrderTheServerTellsOfIt) {
    std::array order{0, 1, 2, 3};
    u64 id = 1;
    do {
        const stItem better = improved(item(id++, sword, 3), 5), plainer = item(id++, sword, 3);
        wear({better});
        give({plainer});
        offers();
        const std::function<void()> news[] = {[&] { remove(TYPE_EQUIP, better); }, [&] { update(TYPE_BAG, better); },
                                              [&] { remove(TYPE_BAG, plainer); }, [&] { update(TYPE_EQUIP, plainer); }};
        for (const int next : order) news[next]();
        EXPECT_EQ(offers(), "") << testing::PrintToString(order);
        remove(TYPE_EQUIP, plainer);
    } while (std::ranges::next_permutation(order).found);
}

TEST_F(BetterEquipment, APieceThatLayOnTheGroundIsPointedOutAgain) {
    const stItem lost = item(1, sword, 3);
    wear({lost});
    server.push(MapItemEventAdd{.i64ItemID = lost.i64ItemID});
    remove(TYPE_EQUIP, lost);
    update(TYPE_BAG, lost);
    EXPECT_EQ(offers(), "1@3 ");
}

TEST_F(BetterEquipment, IsPointedOutAgainAfterASilentLogin) {
    give({item(1, ring, 0)});
    EXPECT_EQ(offers(), "1@6 ");
    TestMap::relogin();
    server.push(TestMap::record(TestMap::town, {30, 30}));
    server.push(TestCreatures::player(me().id(), me().cell(), "我"));
    give({item(1, ring, 0)});
    EXPECT_EQ(offers(), "1@6 ");
}

TEST_F(BetterEquipment, ANewHeroIsNotJudgedByTheLastOnesLevel) {
    give({item(1, ringOfLevel60, 0)});
    openHero(enumCreature::JOB_WARRIOR, 60);
    EXPECT_EQ(offers(), "1@34 ");
    openHero(enumCreature::JOB_WIZZARD, 10);
    EXPECT_EQ(offers(), "");
    openHero(enumCreature::JOB_WIZZARD, 60);
    EXPECT_EQ(offers(), "1@44 ");
}

TEST_F(BetterEquipment, IsPointedOutToAHeroThatOpensAfterItsLevelIsKnown) {
    server.push(HeroInfoDecoder{.btHeroJob = enumCreature::JOB_WARRIOR, .wHeroLvl = 60});
    give({item(1, ringOfLevel60, 0)});
    EXPECT_EQ(offers(), "");
    Wearers::getme().setOpenHero(enumCreature::JOB_WARRIOR, true);
    EXPECT_EQ(offers(), "1@34 ");
}

TEST_F(BetterEquipment, ARuneIsOfferedForAnEmptyPositionOnly) {
    me().setLevel(30);
    give({item(1, rune, 0), improved(item(2, rune, 1), 9)});
    EXPECT_EQ(hint.checkBetterRunes().value().position, EQUIP_RUNE_UP);
    wear({item(1, rune, EQUIP_RUNE_UP)});
    EXPECT_FALSE(hint.checkBetterRunes());
}

TEST_F(BetterEquipment, TheWaitForAGiftEndsWithoutItsReport) {
    hint.awaitLevelGift();
    pass(11s);
    give({item(4, sword, 0)});
    EXPECT_EQ(offers(), "4@3 ");
}

TEST_F(BetterEquipment, AGiftIsOfferedAsOneAndItsRingsGoToTwoHands) {
    hint.awaitLevelGift();
    give({item(1, ring, 0), item(2, ring, 1), item(3, ring, 2), item(4, sword, 3)});
    hint.setLevelGift({{4}, {1}, {2}, {3}});
    EXPECT_EQ(offers(), "4@3 ");
    server.close();
    EXPECT_FALSE(hint.putonLvlUpItems());
    server.open();
    EXPECT_TRUE(hint.putonLvlUpItems());
    std::vector<int> positions;
    for (const auto& move : server.sent<stCretProcessingItemEndecoder>()) positions.push_back(move.destLocation.btIndex);
    EXPECT_THAT(positions, testing::ElementsAre(3, 6, 7));
}

}
