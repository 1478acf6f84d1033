/*
 * Checks when potions and scrolls are used or bought, by pushing hits and health values and
 * reading the uses and shop orders that were sent. No test calls `Upkeep` directly: frames, hurts
 * and bag news drive it as they do in play. The time that passes between the steps matters, since
 * most expectations sit just inside or just outside an interval.
 */
#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/TestFight.h"
#include "game/script/teleport.h"

#include <gmock/gmock.h>

namespace {

using namespace combat;
using testing::ElementsAre, testing::IsEmpty;

struct KeepingAlive : testing::Test, TestFight {
    // Each item has its base id as its id here. The strong HP potion costs 120.
    static constexpr int hpPotion = 101, strongHpPotion = 102, mpPotion = 104, scroll = 416, stone = 417;
    // The fixture doesn't push these by itself, so a test can change them first.
    Settings settings{.boKeepReturnHp = true,
                      .HpReturnValue = 33,
                      .nHpReturnID = scroll,
                      .boKeepHp = true,
                      .nHpValue = 33,
                      .HPDrugid = strongHpPotion,
                      .boKeepMp = true,
                      .nMpValue = 30,
                      .MPDrugid = mpPotion};

    void carry(const std::vector<int>& baseIds) {
        std::vector<items::stItem> held;
        for (const int id : baseIds) held.push_back(item(u64(id), id, int(held.size()), 9));
        give(held);
    }
    void hit(int hpLeft, int damageType = 0) {
        server.push(AvaterBeatenDecoder{.dwTmpId = me().id(), .nDamageType = damageType, .nHp = hpLeft, .nMaxhp = 150});
    }
    // The base id is looked up in the bag, so this must be called while the used items are still
    // there.
    std::vector<int> used() const {
        std::vector<int> ids;
        for (const auto& use : server.sent<AvatarUseItemEncoder>()) ids.push_back(store().bag().find(use.i64id)->dwBaseID);
        return ids;
    }
};

TEST_F(KeepingAlive, PotionsByThresholdAndInterval) {
    server.push(settings);
    carry({hpPotion, mpPotion});
    // The first potion comes at once, and the next one must wait longer than the interval. For
    // health, 1100 ms thus give one potion and 1200 ms give two; for mana, whose interval is 1000
    // ms, 1100 ms are enough for two.
    const struct {
        CreatureHealth health;
        Milliseconds lasting;
        std::vector<int> drunk;
    } cases[] = {{{49, 150, 300, 1000}, 2s, {}}, // 33% of 150, rounded down
                 {{48, 150, 300, 1000}, 1100ms, {hpPotion}},
                 {{48, 150, 300, 1000}, 1200ms, {hpPotion, hpPotion}},
                 {{150, 150, 299, 1000}, 1100ms, {mpPotion, mpPotion}},
                 {{48, 150, 299, 1000}, 900ms, {hpPotion}},
                 {{48, 150, 299, 1000}, 4s, {hpPotion, mpPotion, hpPotion, mpPotion}}};
    for (const auto& row : cases) {
        me().HealthChange(row.health);
        pass(row.lasting);
        EXPECT_EQ(used(), row.drunk) << "row " << &row - cases;
        // Full gauges for 2 s let every interval run out, so the next row starts with a potion
        // that is due.
        me().HealthChange({1, 1, 1, 1});
        pass(2s);
        server.forget();
    }
    kill(me().id());
    me().HealthChange({0, 150, 0, 1000});
    pass(5s);
    EXPECT_THAT(used(), IsEmpty());
}

// Before the bag has arrived, neither an order nor a notice may appear. Then 100 + 19 gold fall
// one short of the price of 120, and one more bound gold makes the order possible. The second hit
// orders no second scroll, because the first order is only a moment old.
TEST_F(KeepingAlive, NothingIsBoughtUntilTheWholeBagIsKnownToLackIt) {
    settings.autoBuyHMpDrug = settings.autoBuyScroll = true;
    server.push(settings);
    me().m_dwGold = 100;
    me().m_dwBindGold = 19;
    hit(10);
    pass(2s);
    EXPECT_THAT(requests(), IsEmpty());
    EXPECT_EQ(shownNotice(), "");

    carry({});
    pass(100ms);
    EXPECT_EQ(shownNotice(), text("system", 251) + "强效金创药");
    me().m_dwBindGold = 20;
    pass(1s);
    hit(9);
    hit(8);
    EXPECT_THAT(requests(), ElementsAre("SuiShengShangDian_BuyItem(102,1)", "SuiShengShangDian_BuyItem(417,1)"));
}

TEST_F(KeepingAlive, TheNextPotionIsBoughtWithTheUseOfTheLast) {
    settings.autoBuyHMpDrug = true;
    server.push(settings);
    me().m_dwGold = 1000;
    pass(2s); // until the client has reported that the stage is ready
    // With two potions left, one is just drunk; with one left, an order follows in the same pass.
    // The weaker potion is drunk, but the one from the settings is ordered.
    for (const int left : {2, 1}) {
        give({item(u64(hpPotion), hpPotion, 0, left)});
        server.forget();
        hit(10);
        pass(1s);
        std::vector<MsgId> sent{AvatarUseItemEncoder::value}; // first, because it frees a place in a full bag
        if (left == 1) sent.push_back(stQuestClientDataEncoder::value);
        EXPECT_EQ(server.sentIds(), sent);
        me().HealthChange({150, 150, 1, 1});
        pass(2s);
    }
    EXPECT_THAT(requests(), ElementsAre("SuiShengShangDian_BuyItem(102,1)"));
}

// At 50 of 150 the scroll is not due (5000 against 4950), at 49 it is. The hit after 4 s falls
// within the interval, and the miss after 6 s does no harm, so it triggers nothing. The stone
// leaves `lastScroll` alone and is read twice within 5 s; at health 0 nothing is used any more.
TEST_F(KeepingAlive, TheScrollIsReadAtAHitAndOnlyTheFirstChoiceRestartsItsInterval) {
    server.push(settings);
    carry({stone, scroll});
    hit(50);
    EXPECT_THAT(used(), IsEmpty());
    hit(49);
    pass(4s);
    hit(48);
    pass(2s);
    hit(48, AvaterBeatenDecoder::miss);
    EXPECT_THAT(used(), ElementsAre(scroll));

    server.forget();
    carry({stone});
    hit(47);
    pass(3100ms); // the stone's cooldown
    hit(46);
    pass(3100ms);
    hit(0); // the message of the death comes later
    EXPECT_THAT(used(), ElementsAre(stone, stone));
}

// In the second round he has recovered before the stone arrives, so it stays unread. In both
// rounds the hit at 47 comes within 5 s of the order and must not cause another one.
TEST_F(KeepingAlive, ABoughtScrollIsReadOnItsArrivalIfHeStillNeedsIt) {
    settings.autoBuyScroll = true;
    server.push(settings);
    for (const int life : {49, 150}) {
        carry({});
        // This lets the interval since the last round's order run out.
        pass(6s);
        server.forget();
        hit(48);
        pass(500ms);
        me().HealthChange({life, 150, 1, 1});
        update(items::TYPE_BAG, item(u64(stone), stone, 0));
        pass(500ms);
        EXPECT_EQ(used(), life == 49 ? std::vector{stone} : std::vector<int>{});
        server.push(BagItemDeleteDecoder{items::TYPE_BAG, {u64(stone)}});
        hit(47);
        EXPECT_THAT(requests(), ElementsAre("SuiShengShangDian_BuyItem(417,1)"));
    }
}

// A refused teleport gets no reply.
TEST_F(KeepingAlive, NoScrollIsReadBesideATeleportUnlessThatTakesTooLong) {
    server.push(settings);
    carry({scroll});
    pass(2s); // until the client has reported that the stage is ready
    teleportToPoint(4711, 5, 5);
    pass(500ms);
    hit(48);
    answer();
    pass(1s);
    teleportToPoint(4711, 5, 5); // refused again
    hit(47);
    EXPECT_THAT(used(), IsEmpty());
    pass(500ms);
    // Two seconds have now passed since the first request for this point. Repeating the same
    // request hasn't prolonged the wait, so the scroll is read.
    hit(46);
    EXPECT_THAT(used(), ElementsAre(scroll));
}

// The stone arrives while the teleport is still awaited and stays unread. Later the wait is over,
// his health is still low and the order is still recent, but news of another item must not make
// him read it. Potions are switched off so that the list of used items stays empty.
TEST_F(KeepingAlive, ABoughtScrollLeavesHimWhereHeHasFlown) {
    settings.autoBuyScroll = true;
    settings.boKeepHp = false;
    server.push(settings);
    carry({hpPotion});
    pass(2s);
    hit(48);
    teleportToPoint(4711, 5, 5);
    update(items::TYPE_BAG, item(u64(stone), stone, 1));
    pass(2100ms);
    update(items::TYPE_BAG, item(u64(hpPotion), hpPotion, 0, 8)); // he has drunk one
    pass(100ms);
    EXPECT_THAT(requests(), testing::Contains("SuiShengShangDian_BuyItem(417,1)"));
    EXPECT_THAT(used(), IsEmpty());
}

// The hit comes 2.1 s after the first request, which by itself would no longer hold the scroll
// back. The request for a different point is only 300 ms old and does.
TEST_F(KeepingAlive, AnotherFlightHasItsOwnWait) {
    server.push(settings);
    carry({scroll});
    pass(2s);
    teleportToPoint(4711, 5, 5); // refused
    pass(1800ms);
    teleportToPoint(4711, 6, 5);
    pass(300ms);
    hit(48);
    EXPECT_THAT(used(), IsEmpty());
}

// At health 1 both the potion and the scroll would be due, so it is the map alone that holds them
// back.
TEST_F(KeepingAlive, NotOnAMapThatServersShare) {
    server.push(settings);
    carry({hpPotion, scroll});
    enter(4400);
    hit(1);
    pass(2s);
    EXPECT_THAT(used(), IsEmpty());
}

}
