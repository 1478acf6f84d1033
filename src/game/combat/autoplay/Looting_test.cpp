/*
 * Plays whole scenes against a fake server: items are dropped around the player, time passes, and
 * the pick-up requests that were sent are compared by id. Most scenes switch on the hunt, so they
 * cover the choice of a goal, the walk and the request underfoot together; others leave him
 * standing or running by hand. An item stays on the ground until the test pushes its removal,
 * which `picked` does for each request that it grants.
 */
#include "game/combat/autoplay/Looting.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/TestFight.h"

#include <gmock/gmock.h>

namespace {

using namespace combat;
using testing::ElementsAre, testing::IsEmpty;

// The base classes are built first, so he is already on the map when the settings arrive. These
// let the hunt take every kind of item used here; a test that wants a choosier hunt pushes its
// own.
struct Loot : testing::Test, TestFight {
    static constexpr int gold = items::GOLD_ID, boundGold = items::BINGGOLD_ID, scroll = 416;
    Loot() { server.push(settings); }

    // `seconds` is how long the item stays closed to him; 0 means that he may take it at once.
    void drop(u64 id, int baseId, MapCell cell, i8 seconds = 0) {
        server.push(MapItemEventAdd{u16(cell.x), u16(cell.y), {id}, baseId, 1, 0, 0, {}, seconds});
    }
    std::vector<Id64> askedFor() const {
        std::vector<Id64> ids;
        for (const auto& m : server.sent<AvatarPickItemEndecoder>()) ids.push_back(m.i64Id);
        return ids;
    }
    // Grants the next `count` requests.
    std::vector<Id64> picked(int count) {
        // Old requests are forgotten before each wait, so one request can't count twice. The item
        // is then removed where the request said it lay, and the result keeps the order in which
        // the items were asked for.
        std::vector<Id64> ids;
        while (std::ssize(ids) < count) {
            server.forget();
            passUntil([&] { return !askedFor().empty(); });
            const auto asked = server.sent<AvatarPickItemEndecoder>().front();
            server.push(MapItemEventDel{asked.i64Id, asked.wX, asked.wY});
            ids.push_back(asked.i64Id);
        }
        return ids;
    }
    static std::vector<Id64> ids(std::initializer_list<u64> numbers) {
        std::vector<Id64> all;
        for (const u64 number : numbers) all.push_back({number});
        return all;
    }

    Settings settings{
        .boPickItemLv = true, .nPickItemLvl = 1, .boPickItemDrug = true, .boPickItemOther = true, .boPickItemGold = true};
};

// The squared distances from the start are 32 for the ring, 64 for the sword, 18 for the scroll, 9
// for the potion and 4 for the gold. The nearest thing thus comes last, because the class
// outweighs the distance. The wolf stands beside him the whole time and must wait.
TEST_F(Loot, TheHuntFetchesByClassThenByDistanceBeforeItFights) {
    wolf(7, off(-1, 0));
    drop(5, gold, off(0, -2));
    drop(4, potion, off(0, 3));
    drop(3, scroll, off(3, 3));
    drop(2, sword, off(8, 0));
    drop(1, ring, off(4, -4));
    autoPlay().SetAutoAttack();
    EXPECT_EQ(picked(5), ids({1, 2, 3, 4, 5}));
    passUntilItStrikes(7);
}

// Each item has its own obstacle: walls around its cell, an NPC on it, a wait of 60 s, or a
// squared distance of 145. The gold under the wolf has none, since a monster's cell still counts
// as a goal.
TEST_F(Loot, WhatCannotBeFetchedIsPassedOver) {
    int searches = 0, endings = 0;
    Scope scope;
    scope.listen(MapRoute::getme().searched, [&](auto) { ++searches; });
    scope.listen(Looting::getme().nothingLeftToPick, [&] { ++endings; });
    drop(1, sword, off(0, 4));
    wallIn(off(0, 4));
    drop(2, sword, see(TestCreatures::npc(9, off(0, -2))).cell());
    drop(3, sword, off(-2, 0), 60);
    drop(4, sword, off(-9, -8)); // just out of reach
    drop(5, gold, wolf(7, off(4, 0)).cell());
    autoPlay().setAttacking(true);
    // The walled cell itself can be entered, so the sword is chosen until a path search has
    // failed.
    EXPECT_EQ(Looting::getme().itemToFetch()->i64Id, Id64{1});
    server.push(MapItemEventDel{{1}, u16(off(0, 4).x), u16(off(0, 4).y)});
    EXPECT_EQ(Looting::getme().itemToFetch()->i64Id, Id64{5});

    drop(1, sword, off(0, 4));
    EXPECT_EQ(picked(1), ids({5}));
    // One search fails for the walled sword and one leads to the gold. The dead end is remembered,
    // so no third search follows.
    EXPECT_EQ(searches, 2);
    EXPECT_EQ(endings, 0);
    pass(100ms);
    EXPECT_GT(endings, 0);
}

// With only gold wanted, the hunt leaves a sword even on its own cell, until `startPickItem` makes
// the classes irrelevant. The mode ends by itself once nothing is left.
TEST_F(Loot, UnderfootTheHuntIsChoosyUnlessAllIsWanted) {
    server.push(Settings{.boPickItemGold = true});
    autoPlay().SetAutoAttack(true);
    drop(1, sword, start);
    drop(2, potion, off(3, 0));
    pass(2s);
    EXPECT_THAT(askedFor(), IsEmpty());
    EXPECT_FALSE(Looting::getme().checkHasItem2Pick());

    Looting::getme().startPickItem();
    EXPECT_EQ(picked(2), ids({1, 2}));
    pass(100ms);
    EXPECT_FALSE(autoPlay().m_boAutoPickItem());

    autoPlay().stopAutoAttack();
    server.forget();
    drop(3, sword, me().cell(), 60);
    drop(4, sword, me().cell());
    pass(2s);
    // The last request came 100 ms before the drops, so the next ones are due after about 0.7 s
    // and 1.5 s; a third would come at 2.3 s. Sword 3 is closed for 60 s and doesn't block the one
    // beside it.
    EXPECT_EQ(askedFor(), ids({4, 4})) << "again after 800 ms without an answer";
}

// Each id equals the number of steps to its item. The count of moves sent before each request must
// therefore match the id, or he would ask from the wrong cell.
TEST_F(Loot, WhatItRunsOverIsAskedForOnItsCell) {
    for (const int x : {2, 5, 8}) drop(u64(x), sword, off(x, 0));
    controller().joystick(2);
    pass(4s);
    EXPECT_EQ(askedFor(), ids({2, 5, 8}));

    std::vector<MsgId> sent = server.sentIds(); // each request must follow the step to the item's cell
    std::erase_if(sent, [](MsgId id) { return id != AvaterMoveEncoder::value && id != AvatarPickItemEndecoder::value; });
    std::vector<std::ptrdiff_t> stepsBefore;
    for (auto id = sent.begin(); id != sent.end(); ++id)
        if (*id == AvatarPickItemEndecoder::value) stepsBefore.push_back(std::count(sent.begin(), id, AvaterMoveEncoder::value));
    EXPECT_THAT(stepsBefore, ElementsAre(2, 5, 8));
}

// In the first round the server stays silent, and in the second it keeps refusing. Both must end
// alike: four requests, then the wolf. The item is left alone for at least another 15 s and is
// tried again within the 6 s after that.
TEST_F(Loot, TheHuntPassesOverAnItemThatItAsksForInVain) {
    for (const u64 item : {1, 2}) {
        drop(item, sword, me().cell());
        wolf(7, me().cell() + MapCell{-1, 0});
        autoPlay().SetAutoAttack(true);
        server.forget();
        for (int i = 0; i < 100 && strikes().empty(); ++i) {
            pass(100ms);
            if (item == 2)
                server.push(AvatarPickItemEndecoder{.btErrorCode = AvatarPickItemEndecoder::PICK_NOXY, .i64Id = {item}});
        }
        EXPECT_FALSE(strikes().empty());
        EXPECT_EQ(askedFor().size(), 4u) << "the server may be a step behind";
        pass(15s);
        EXPECT_EQ(askedFor().size(), 4u);
        EXPECT_EQ(shownNotice(), "") << "it needn't wait for anything";
        pass(6s);
        EXPECT_GT(askedFor().size(), 4u);
        // The item and the wolf are removed because the next round uses the same cell and the same
        // wolf id.
        server.push(MapItemEventDel{{item}, u16(me().cell().x), u16(me().cell().y)});
        kill(7);
    }
}

// While he is dead, `PickUpItem` returns before it sets `nextAttempt`, so the first request can
// follow the revival without a pause.
TEST_F(Loot, RevivedOnTheSpotHePicksUpHisOwnGear) {
    autoPlay().SetAutoAttack(true);
    kill(me().id());
    drop(1, sword, start);
    pass(10s);
    EXPECT_THAT(askedFor(), IsEmpty());
    server.push(CretLifestateChangeDecoder{.dwTempID = me().id()});
    pass(500ms);
    EXPECT_EQ(askedFor(), ids({1}));
}

// About twelve turns of 800 ms fit into 10 s. The first eight give each sword its four requests;
// after that both count as asked for in vain, and the fallback takes the first sword on the cell
// every time.
TEST_F(Loot, ByHandItGoesOnAskingButTurnsToTheOthersFirst) {
    for (const u64 item : {1, 2}) drop(item, sword, start);
    pass(10s);
    EXPECT_EQ(std::ranges::count(askedFor(), Id64{2}), 4);
    EXPECT_GT(std::ranges::count(askedFor(), Id64{1}), 4);
    EXPECT_EQ(shownNotice(), "");
}

// He steps on the item 600 ms after the drop, so between 2.3 s and 2.4 s are left when the notice
// appears, which rounds to 2.
TEST_F(Loot, AnItemThatMustWaitTellsHowLong) {
    drop(1, sword, off(1, 0), 3);
    pass(600ms);
    me().place(off(1, 0), 4);
    pass(100ms);
    EXPECT_EQ(shownNotice(), "2秒后才能拾取");
    EXPECT_THAT(askedFor(), IsEmpty());
}

// The potion fills the only place in the bag. Both heaps of gold are fetched although a sword lies
// nearer, and the swords left behind keep `nothingLeftToPick` silent.
TEST_F(Loot, GoldNeedsNoPlaceInTheBag) {
    int endings = 0;
    Scope scope;
    scope.listen(Looting::getme().nothingLeftToPick, [&] { ++endings; });
    store().setCapacity(1);
    give({item(1, potion, 0)});
    drop(2, sword, off(1, 0));
    drop(3, sword, off(4, 0));
    drop(4, gold, off(4, 0));
    drop(5, boundGold, off(-4, 0));
    autoPlay().SetAutoAttack();
    EXPECT_EQ(picked(2), ids({5, 4}));

    autoPlay().begin(AutoPlay::Giver::nobody);
    drop(6, gold, off(0, 0));
    Looting::getme().startPickItem();
    EXPECT_EQ(picked(1), ids({6}));
    pass(1s);
    EXPECT_EQ(endings, 0) << "swords still lie there";

    drop(7, gold, me().cell());
    wolf(8, me().cell() + MapCell{0, 1});
    autoPlay().SetAutoAttack(true);
    passUntil([&] { return !askedFor().empty(); });
    // Even if the server claims that there is no place for gold, the hunt must turn to the wolf
    // and not stand there asking.
    server.push(AvatarPickItemEndecoder{.btErrorCode = AvatarPickItemEndecoder::PICK_NOBAG, .i64Id = {7}});
    pass(1s);
    EXPECT_FALSE(strikes().empty());
}

// The two kinds of gold have separate limits: once the one for bound gold is lifted, the hunt
// fetches that heap and still leaves the other. By hand, the limit doesn't keep him from asking.
TEST_F(Loot, WhoCanCarryNoMoreGoldHuntsOn) {
    drop(1, gold, off(3, 0));
    drop(2, boundGold, off(0, 3));
    wolf(7, off(-1, 0));
    server.push(GoldChangeDecoder{.boMax = true});
    server.push(stCretBindGoldChangeCmd{.boMax = true});
    autoPlay().SetAutoAttack(true);
    passUntilItStrikes(7);
    EXPECT_THAT(askedFor(), IsEmpty());
    server.push(stCretBindGoldChangeCmd{});
    EXPECT_EQ(picked(1), ids({2}));
    pass(5s);
    EXPECT_THAT(askedFor(), ElementsAre(Id64{2}));

    autoPlay().begin(AutoPlay::Giver::nobody);
    me().place(off(3, 0), 4);
    EXPECT_EQ(picked(1), ids({1})) << "by hand";
}

// With a full bag the hunt fights on past the swords and shows the notice. As soon as the bag is
// empty, it fetches both, the nearer one first.
TEST_F(Loot, AFullBagPausesItAndTheHuntGoesOn) {
    store().setCapacity(1);
    give({item(1, potion, 0)});
    drop(2, sword, start);
    drop(3, sword, off(5, 0));
    wolf(7, off(-1, 0));
    autoPlay().SetAutoAttack();
    passUntilItStrikes(7);
    pass(1s);
    EXPECT_THAT(askedFor(), IsEmpty());
    EXPECT_EQ(shownNotice(), text("bossTreasure", 3));

    autoPlay().begin(AutoPlay::Giver::nobody);
    me().place(off(0, 2), 4); // no item lies there
    pass(10s);
    // The old notice must be gone, or the check after the tap would pass without a new one.
    ASSERT_EQ(shownNotice(), "");
    Looting::getme().startPickItem();
    EXPECT_EQ(autoPlay().giver(), AutoPlay::Giver::player) << "or a quest would lead him away from the items";
    pass(100ms);
    EXPECT_EQ(shownNotice(), text("bossTreasure", 3)) << "at each tap";

    autoPlay().SetAutoAttack(true);
    give({});
    EXPECT_EQ(picked(2), ids({2, 3}));
}

}
