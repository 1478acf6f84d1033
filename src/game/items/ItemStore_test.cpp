/*
 * Drives the item store with messages pushed through a test server and compares what it holds
 * afterwards. The server's record of sent requests shows what the client asked for in return. A
 * test builds up its state line by line, so the order of its steps matters. The later tests turn
 * to the discard question, the silent login, and the arithmetic of extras, scores and gold.
 */
#include "game/items/TestItems.h"
#include "game/items/purse.h"
#include "game/items/requests.h"
#include "game/script/Questions.h"

#include <gmock/gmock.h>

namespace items {

namespace {

using ItemList = BagItemListDecoder;

struct Store : testing::Test, TestItems {
    // The items of bag | warehouse | body, each as "ID@SLOT", or as "ID" if another item has taken its slot.
    static std::string contents() {
        std::string all;
        // The order of the containers here fixes which part of the text, between the bars, belongs
        // to which.
        for (const ItemContainer* container : {&store().bag(), &store().warehouse(), &store().worn()}) {
            // Two items may claim one slot, but `at` returns a single one, so comparing addresses
            // tells the holder from the displaced. In "5 6@34 2@6" item 2 holds slot 6 and item 5
            // has lost it.
            for (const stItem& each : *container)
                all += each.getItemId() + (container->at(each.slot()) == &each ? '@' + toText(each.slot()) : "") + ' ';
            all += '|';
        }
        return all;
    }
    // Pushes the server's answer to a move; an `error` other than 0 refuses it. The source names
    // just the container, so the store has to find the item by its id.
    void moved(u64 id, ContainerType from, ContainerType to, int slot, int error = 0) {
        server.push(stCretProcessingItemEndecoder{error, 0, {id}, {u8(from)}, {u8(to), 0, u8(slot)}});
    }
};

}

TEST_F(Store, ItemsThatMoveOneAfterTheOtherGetASlotEach) {
    give({item(1, ring, 0), item(2, ring, 1), item(3, ring, 2)});
    // The free slot is looked up anew before each request. No answer has arrived yet, so slots 1
    // and 2 come out only because the store counts the slots already promised.
    for (const u64 id : {1, 2, 3}) putonEquip(*store().bag().find({id}), TYPE_STORE, store().getEmptyStorePosition());
    std::vector<int> slots;
    for (const auto& move : server.sent<stCretProcessingItemEndecoder>()) slots.push_back(move.destLocation.btIndex);
    EXPECT_THAT(slots, testing::ElementsAre(0, 1, 2));
    // The refusal gives up slot 1, while 0 and 2 stay promised to items 1 and 3. The lowest free
    // slot is therefore 1, not 3.
    moved(2, TYPE_BAG, TYPE_STORE, 1, 2); // refused
    EXPECT_EQ(store().getEmptyStorePosition(), 1);
}

TEST_F(Store, AnItemIsMovedFromWhereItLiesSinceTheBagWasArranged) {
    give({item(1, ring, 5)});
    // The caller passes an outdated copy that says slot 0; the request must carry slot 5, where
    // the store has the item.
    putonEquip(item(1, ring, 0), TYPE_EQUIP, 6);
    EXPECT_EQ(server.sent<stCretProcessingItemEndecoder>().at(0).srcLocation.btIndex, 5);
}

TEST_F(Store, ARingThatComesOffIntoAFullBagIsKept) {
    wear({item(8, ring, 5), item(9, ring, 6)});
    give({item(1, potion, 0), item(2, potion, 1)});
    // The capacity is lowered after the list, so two potions lie in a bag for one. Both rings must
    // still enter, one by a move and one by an update, because they come from the body and would
    // otherwise be lost.
    store().setCapacity(1);
    moved(9, TYPE_EQUIP, TYPE_BAG, 2);
    update(TYPE_BAG, item(8, ring, 3)); // another ring has replaced ring 8
    for (const u64 id : {8, 9}) EXPECT_TRUE(store().bag().find({id})) << id;
}

TEST_F(Store, FollowsTheServersMessages) {
    // Each step starts from the state that the one before it left, so a step can't be moved or
    // dropped without changing the expected texts after it.
    const std::pair<std::function<void()>, std::string> steps[] = {
        {[&] { list(TYPE_BAG, {item(1, potion, 0)}, ItemList::first); }, "1@0 |||"},
        {[&] {
             // Continues the list begun in the first step, so item 1 stays. Item 9 has no row in
             // the item table and doesn't show up.
             list(TYPE_BAG, {item(2, ring, 1), item(9, 99999, 2)}, ItemList::last);
         },
         "1@0 2@1 |||"},
        {[&] {
             // A whole list replaces the bag: item 1 is not in it and disappears.
             give({item(2, ring, 1), item(3, ring, 2), item(4, potion, 3)});
         },
         "2@1 3@2 4@3 |||"},
        {[&] { list(ITEMCELLTYPE_SOLDITEM, {item(8, ring, 0)}); }, "2@1 3@2 4@3 |||"},
        {[&] { wear({item(5, ring, 6)}); }, "2@1 3@2 4@3 ||5@6 |"},
        {[&] { wear({item(6, ring, 34)}); }, "2@1 3@2 4@3 ||5@6 6@34 |"},
        {[&] { moved(2, TYPE_BAG, TYPE_EQUIP, 6, 2); }, "2@1 3@2 4@3 ||5@6 6@34 |"},
        {[&] { moved(2, TYPE_BAG, TYPE_EQUIP, 6); }, "3@2 4@3 ||5 6@34 2@6 |"},
        {[&] { update(TYPE_BAG, item(5, ring, 1)); }, "3@2 4@3 5@1 ||6@34 2@6 |"},
        {[&] { update(TYPE_EQUIP, item(3, ring, 6)); }, "4@3 5@1 ||6@34 3@6 |"},
        {[&] { update(TYPE_EQUIP, item(7, ring, 34)); }, "4@3 5@1 ||6 3@6 7@34 |"},
        {[&] { update(TYPE_BAG, item(4, potion, 0)); }, "5@1 4@0 ||6 3@6 7@34 |"},
        {[&] { moved(4, TYPE_BAG, TYPE_STORE, 7); }, "5@1 |4@7 |6 3@6 7@34 |"},
        {[&] { update(TYPE_STORE, item(8, ring, 0)); }, "5@1 |4@7 |6 3@6 7@34 |"},
        {[&] { moved(5, TYPE_BAG, TYPE_BAG, 9); }, "5@1 |4@7 |6 3@6 7@34 |"},
        {[&] { moved(6, TYPE_EQUIP, TYPE_BAG, 0); }, "5@1 6@0 |4@7 |3@6 7@34 |"},
        {[&] { moved(4, TYPE_STORE, TYPE_BAG, 2); }, "5@1 6@0 4@2 ||3@6 7@34 |"},
        {[&] {
             // A count of 0 doesn't remove the item; that takes a message of its own.
             server.push(stCretItemCountChanged{TYPE_BAG, {4}, 0});
         },
         "5@1 6@0 4@2 ||3@6 7@34 |"},
        {[&] {
             // The message names the warehouse although item 4 lies in the bag by now. It goes all
             // the same, because the id decides.
             server.push(BagItemDeleteDecoder{TYPE_STORE, {4}});
         },
         "5@1 6@0 ||3@6 7@34 |"},
        {[&] {
             server.push(BagItemDeleteDecoder{TYPE_EQUIP, {7}});
         },
         "5@1 6@0 ||3@6 |"},
        {[&] {
             // A use refused with code 2 leaves item 5 alone. Code 1, in the next step, removes it
             // from the bag.
             server.push(AvatarUseItemDecoder{2, {5}});
         },
         "5@1 6@0 ||3@6 |"},
        {[&] {
             server.push(AvatarUseItemDecoder{1, {5}});
         },
         "6@0 ||3@6 |"},
    };
    for (const auto& [step, expected] : steps) {
        // An `ASSERT`, since after a first mismatch the later steps would start from a wrong
        // state.
        step();
        ASSERT_EQ(contents(), expected);
    }
    EXPECT_EQ(shownNotice(), "物品不存在");
    // Only item 6 is left in the bag, in slot 0.
    EXPECT_EQ(store().getEmptyBagPosition(), 1);
}

TEST_F(Store, AnItemThatTheTablesLackTakesItsSlot) {
    constexpr int unknown = 99999;
    give({item(1, ring, 0), item(2, unknown, 1)});
    update(TYPE_BAG, item(3, unknown, 2));
    // Items 2 and 3 can't be shown, but the server has them in slots 1 and 2, so 3 is the first
    // slot that is really free.
    EXPECT_EQ(store().getEmptyBagPosition(), 3);
    // The unknown item takes its claim along: slot 1 of the bag becomes free and slot 0 of the
    // warehouse is taken.
    moved(2, TYPE_BAG, TYPE_STORE, 0);
    EXPECT_EQ(store().getEmptyBagPosition(), 1);
    EXPECT_EQ(store().getEmptyStorePosition(), 1);
    server.push(BagItemDeleteDecoder{TYPE_STORE, {2}});
    EXPECT_EQ(store().getEmptyStorePosition(), 0);
    update(TYPE_BAG, item(4, ring, 1));
    // The new list has nothing in slot 2, which ends the claim of unknown item 3.
    give({item(1, ring, 0), item(4, ring, 1)});
    EXPECT_EQ(store().getEmptyBagPosition(), 2);
}

TEST_F(Store, ABagAboveItsCapacityRefusesTheNextItemButNoneOfAList) {
    store().setCapacity(2);
    give({item(1, potion, 0, 5), item(2, potion, 1, 7)});
    EXPECT_EQ(shownNotice(), "背包已满，请及时整理");
    EXPECT_EQ(store().getEmptyBagPosition(), -1);
    // Item 3 still enters, as two items are not above a capacity of two. Item 4 then meets three
    // items and is refused, so the count is 5 + 7 + 1 = 13.
    for (const u64 id : {3, 4}) update(TYPE_BAG, item(id, potion, int(id)));
    EXPECT_EQ(shownNotice(), "背包空间不足");
    EXPECT_EQ(store().getItemCount(potion), 13);
    // The same four items are all accepted as a list, with a count of 1 each.
    give({item(1, potion, 0), item(2, potion, 1), item(3, potion, 2), item(4, potion, 3)});
    EXPECT_EQ(store().getItemCount(potion), 4);
}

TEST_F(Store, EachQuestionDestroysItsOwnItem) {
    for (const u64 id : {1, 2}) server.push(stCretForsakeItemEnDeCoder{stCretForsakeItemEnDeCoder::isBound, {id}});
    // Two questions are waiting. The first is accepted and the second declined, so one request
    // goes out, and it must carry the id of the first.
    alertdialogmanager::getme().ok();
    pass(100ms);
    alertdialogmanager::getme().cancel();
    const auto sent = server.sent<stitemDestroyEncoder>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].i64Id, Id64{1});
}

TEST_F(Store, TheSecondTapAtADiscardDestroysNothing) {
    server.push(stCretForsakeItemEnDeCoder{stCretForsakeItemEnDeCoder::isBound, {1}});
    // Both taps hit the same point, as those of a player would who taps twice in one place.
    const Point yes = alertdialogmanager::getme().dialog()->get<Q8Button>(6).centreOnStage();
    // `destroyed` is also the expected number of requests: the tap after 500ms is dropped, the one
    // 700ms later counts.
    for (const std::size_t destroyed : {0, 1}) {
        pass(destroyed == 0 ? 500ms : 700ms);
        tap(yes);
        EXPECT_EQ(server.sent<stitemDestroyEncoder>().size(), destroyed);
    }
}

TEST_F(Store, IsRenewedByASilentLoginAndAsksForTheWarehouseOnceInEach) {
    store().setCapacity(60);
    give({item(1, potion, 0)});
    server.push(TestMap::record(TestMap::field, {10, 50}));
    EXPECT_TRUE(store().isBagComplete() && server.sent<ItemList>().empty());

    TestMap::relogin();
    EXPECT_EQ(contents(), "|||");
    EXPECT_FALSE(store().isBagComplete());
    EXPECT_EQ(store().capacity(), 60);
    // The store is asked while the connection is closed, and again when the map is entered. The
    // failed attempt must not use up the one request of this login.
    TcpSock::getme().close();
    store().requestStoreItems();
    server.open();
    server.push(TestMap::record(TestMap::town, {30, 30}));
    Questions::getme().goOut();
    ASSERT_EQ(server.sent<ItemList>().size(), 1u);
    EXPECT_EQ(server.sent<ItemList>()[0].btPosition, TYPE_STORE);
}

TEST_F(Store, ReadsExtrasOfEquipmentOnlyAndNeverPastTheirArea) {
    // The count is a signed byte: 100 is cut to 40, and -128 counts as 0 instead of turning into a
    // huge size. A potion has no extras, whatever its count says.
    for (const auto& [baseId, count, read] : {std::tuple{ring, 3, 3u}, {ring, 100, 40u}, {ring, -128, 0u}, {potion, 3, 0u}})
        EXPECT_EQ(stItem::from({.dwBaseID = baseId, .btNpPropertyCount = i8(count)}).Nonpareils.size(), read);
}

TEST_F(Store, ScoresCountExtrasAndSaturate) {
    stItem piece{.dwBaseID = sword};
    EXPECT_EQ(piece.getEquipScore(), 130);
    EXPECT_EQ(piece.getEquipScore(enumCreature::JOB_WIZZARD), 0) << "the effect is that of the player's job";
    // The three extras together raise the score by just 1, and the indices 55 and -1 must do no
    // harm.
    piece.Nonpareils = {{0, PROP_INDEX_MP, 3}, {0, 55, 9}, {0, -1, 9}};
    EXPECT_EQ(piece.getEquipScore(), 131);
    // Adding this to the sword's own 130 would overflow an `int`, so the score has to stop at the
    // maximum.
    piece.Nonpareils = {{0, PROP_INDEX_MAXDC, std::numeric_limits<int>::max()}};
    EXPECT_EQ(piece.getEquipScore(), std::numeric_limits<int>::max());

    stItemEffect effect;
    // The two values differ so that mixing up the two properties would be noticed.
    effect.critresi = 1;
    effect.atkcrit = 2;
    EXPECT_EQ(std::pair(getValue(effect, PROP_INDEX_CRIT_RES), getValue(effect, PROP_INDEX_ATKCRIT)), std::pair(1, 2));
}

TEST_F(Store, AnEffectGivesItsAttackRangeAndThePowerOfListedProperties) {
    stItemEffect now, next;
    now.mindc = 6;
    now.maxdc = 10;
    next.mindc = 1;
    next.maxdc = 12;
    EXPECT_EQ(getAttackValue(now), "6-10");
    EXPECT_EQ(getAttackValue(now, 4), "0-0");
    // The differences of both ends, joined by a dash: 1 - 6 = -5 and 12 - 10 = 2.
    EXPECT_EQ(getAttackValueAdd(now, next), "-5-2");
    // The list names the maximum, yet the 60 comes from the minimum of 6; the 10 has no part in
    // it.
    const PropRange attack[] = {rangeOf(PROP_INDEX_MAXDC)};
    EXPECT_EQ(getSpecialFightPower(now, attack), 60) << "a range counts by its minimum alone";
}

TEST_F(Store, APriceIsPaidFromBothGoldPursesEvenPast32Bits) {
    // The purses add up to 5,000,000,000. A sum in 32 bits would wrap round to 705,032,704 and
    // refuse a price that can be paid.
    me().m_dwGold = 3'000'000'000u;
    me().m_dwBindGold = 2'000'000'000u;
    EXPECT_TRUE(isGoldSatisfy(5'000'000'000));
    EXPECT_FALSE(isGoldSatisfy(5'000'000'001));
}

TEST_F(Store, ExtrasGiveCastRangesAndARunesEssence) {
    const stItem cast{.Nonpareils = {{0, 6, 9}, {5, 5, 12}, {5, 6, 0}, {5, 6, 4}, {5, 11, 3}}};
    EXPECT_EQ(cast.getCastingAttkPropStr(1), "0-12");
    EXPECT_EQ(cast.getCastingDenfPropStr(), stItem::noCasting);
    const stItem stone{.dwBaseID = rune, .Nonpareils = {{90, 1, 1}, {91, 5, 1}, {91, 6, 1}, {72, 1, 1}, {5, 1, 1}}};
    EXPECT_EQ(stone.GteRuneHuihouJinghua(), 25 + 100);
}

}
