/*
 * Tests the bag dialog and its side pages against a simulated server, and also the popup that
 * shows the experience gained by recycling. A test gives items or runs a server script, lets time
 * pass, taps controls by their numbers, and then checks the texts shown and the requests sent.
 * Time matters in many of them, because hints, recounts and animations take effect after a delay.
 */
#include "ui/items/bag/bag.h"

#include "engine/component/Q8ListBox.h"
#include "engine/component/Q8UIManager.h"
#include "game/items/TestItems.h"
#include "game/items/Wearer.h"
#include "game/items/tip/ItemTips.h"
#include "game/map/gamemap.h"
#include "game/shops/marketRecords.h"
#include "ui/items/bag/RecyleTip.h"
#include "ui/widgets/itemshowpanel.h"

#include <gmock/gmock.h>

namespace items {
namespace {

using testing::Contains, testing::ElementsAre, testing::IsEmpty;

struct BagDialog : testing::Test, TestItems {
    static constexpr int forMages = 2008;

    // The wait of 200 ms outlasts the 20 ms after which landOnHint() turns the page, so a test
    // sees the page on which the dialog settles.
    bag& open(std::string page = "") {
        openDialog("bag", {.page = std::move(page)});
        pass(200ms);
        return bag::getme();
    }
    // The cast to a reference throws if the child isn't an item box, so a wrong number fails the
    // test at once.
    itembox& cell(int holder, std::size_t index) { return dynamic_cast<itembox&>(*control<Q8Panel>(holder).children()[index]); }
    BagDialog() { subject = "bag"; }
    // The ids start at 1 and the slots at 0: giveSpare(3) gives pieces 1, 2 and 3 in slots 0, 1
    // and 2.
    void giveSpare(int count) {
        std::vector<stItem> all;
        for (int i = 0; i < count; ++i) all.push_back(item(u64(i + 1), forMages, i));
        give(all);
    }
    void setExperience(int level, i64 now, i64 most) {
        me().baseability = {.dwLevel = level, .i64NowExp = now, .i64MaxExp = most};
    }
};

TEST_F(BagDialog, APageShowsItsSlotsAndIsRemembered) {
    // A bag page has 30 slots, so slot 31 is the cell with index 1 on the second page. The first
    // page has nothing in that cell, and button 95 turns to the second.
    give({item(1, potion, 31, 5)});
    tap("control", 17);
    pass(200ms);
    EXPECT_THAT(requests(), Contains("SuiShengShangDian()"));
    EXPECT_FALSE(cell(98, 1).hasItem());
    tap(95);
    bag::getme().Close();
    frame();

    open();
    // The dialog was closed with the second page chosen and must open there again, so the first
    // page's button isn't selected.
    EXPECT_FALSE(control<Q8TabButton>(94).selected());
    tap(cell(98, 1));
    EXPECT_EQ(itemshowpanel::getme().getItem().i64ItemID, Id64{1});
    server.push(BagItemDeleteDecoder{TYPE_BAG, {1}});
    frame();
    EXPECT_FALSE(cell(98, 1).hasItem());
    // The item's tip is a dialog of its own and has to go together with the bag.
    bag::getme().Close();
    EXPECT_FALSE(itemshowpanel::getme().visible());
}

TEST_F(BagDialog, BesideTheWarehouseAnItemCanOnlyBeStored) {
    open("warehouse");
    EXPECT_THAT(tipActionsFor(item(1, sword, 0), TYPE_BAG), ElementsAre(TipAction::store));
    // The warehouse is still empty here, so the button must not send an order. After one item is
    // listed, the same tap sends exactly one.
    tap(63);
    EXPECT_TRUE(server.sent<SHItemArrangeEncoder>().empty());

    list(TYPE_STORE, {item(1, sword, 79)});
    pass(100ms);
    EXPECT_EQ(textOf(61), "1 / 80");
    tap(63);
    EXPECT_EQ(server.sent<SHItemArrangeEncoder>().size(), 1u);
}

TEST_F(BagDialog, TheShopTakesBothKindsOfGold) {
    open();
    script("opendialog`bag`1`102");
    pass(100ms);
    // Drops the requests made while opening, so that the check below sees nothing but the
    // purchase.
    server.forget();
    Q8Component& buy = dynamic_cast<shoppanel&>(*control<Q8ListBox>(26).getContents().children().back()).get<Q8Button>(30);
    // With amounts of 60 and 59 the purchase is refused with a notice. One more in the second
    // amount, 60 and 60, is enough, and the request goes out.
    me().m_dwGold = 60;
    me().m_dwBindGold = 59;
    tap(buy);
    EXPECT_EQ(shownNotice(), text("bagMsg", 1));
    me().m_dwBindGold = 60;
    tap(buy);
    EXPECT_THAT(requests(), ElementsAre("SuiShengShangDian_BuyItem(102,1)"));
    EXPECT_EQ(textOf(49), "60");
}

TEST_F(BagDialog, ARecycleButtonSendsWhatWasLastCounted) {
    giveSpare(3);
    open("recycle");
    EXPECT_THAT(requests(), Contains("ClientGetOpendays()()"));
    script("opendialog`bag`5+3");
    EXPECT_FALSE(control(78).visible());
    // Pieces 1 and 3 remain and piece 9 arrives. The button still says 2, because a piece that has
    // just come isn't counted at once.
    server.push(BagItemDeleteDecoder{TYPE_BAG, {2}});
    pass(100ms);
    update(TYPE_BAG, item(9, forMages, 9));
    pass(100ms);
    EXPECT_THAT(textOf(99), testing::EndsWith("(2)"));

    // The order of the ids in the request isn't fixed, so both orders pass.
    const auto recyclesBoth = testing::AnyOf("zhuangbeihuishousys(1+3)", "zhuangbeihuishousys(3+1)");
    server.forget();
    tap(99);
    pass(100ms);
    // A second tap before the server has answered must not send the request again. After the
    // answer the button works once more, with the same two pieces.
    tap(99); // in haste
    EXPECT_THAT(requests(), ElementsAre(recyclesBoth));
    answer(); // the server refuses, and the pieces stay
    tap(99);
    EXPECT_THAT(requests(), ElementsAre(recyclesBoth, recyclesBoth));
    // After 30 seconds piece 9 has been in the bag long enough, and the count rises from 2 to 3.
    pass(30s);
    EXPECT_THAT(textOf(99), testing::EndsWith("(3)"));
}

TEST_F(BagDialog, WhatHasJustArrivedIsNotRecycledThoughAnotherPieceGoes) {
    script("opendialog`bag`5+3");
    giveSpare(3);
    open("recycle");
    // The waits add up: when piece 2 goes, piece 8 has been there for about 40 seconds and piece 9
    // for about 20. The recount takes in 8 but not 9, which follows after another 10 seconds.
    for (const u64 arrived : {8, 9}) {
        update(TYPE_BAG, item(arrived, forMages, int(arrived)));
        pass(20s);
    }
    server.push(BagItemDeleteDecoder{TYPE_BAG, {2}});
    pass(100ms);
    EXPECT_THAT(textOf(99), testing::EndsWith("(3)")) << "1, 3 and 8";
    pass(10s);
    EXPECT_THAT(textOf(99), testing::EndsWith("(4)"));

    // Piece 8 leaves and comes back twice. At the check its first return is 40 seconds old but its
    // second only 20, so the wait has begun anew, and 1, 3 and 9 are counted.
    for (int time = 0; time < 2; ++time) {
        server.push(BagItemDeleteDecoder{TYPE_BAG, {8}});
        update(TYPE_BAG, item(8, forMages, 8));
        pass(20s);
    }
    EXPECT_THAT(textOf(99), testing::EndsWith("(3)")) << "nor what has come back";

    // Piece 10 arrives just before the connection is lost. The list after the new login holds 1
    // and 10, and only the long known piece 1 counts, so a login must not make recent pieces look
    // old.
    update(TYPE_BAG, item(10, forMages, 10));
    TestMap::relogin();
    pass(100ms);
    give({item(1, forMages, 0), item(10, forMages, 10)});
    pass(100ms);
    EXPECT_THAT(textOf(99), testing::EndsWith("(1)")) << "nor after a lost connection";
}

TEST_F(BagDialog, WhatANewHeroNeedsIsNoLongerRecycled) {
    script("opendialog`bag`5+3");
    giveSpare(3);
    // The hero is a wizard but not open yet, so the pieces for mages still count as spare. Opening
    // him changes no item; the recount has to come from the change of the heroes.
    server.push(HeroInfoDecoder{.btHeroJob = enumCreature::JOB_WIZZARD, .wHeroLvl = 10});
    open("recycle");
    EXPECT_THAT(textOf(99), testing::EndsWith("(3)"));
    Wearers::getme().setOpenHero(enumCreature::JOB_WIZZARD, true);
    pass(100ms);
    EXPECT_THAT(textOf(99), testing::EndsWith("(0)"));
}

TEST_F(BagDialog, WhatANewLevelAllowsToWearIsNoLongerRecycled) {
    script("opendialog`bag`5+3");
    me().setLevel(4);
    // At level 4 he can't wear the ring in the bag, so it counts as spare. At level 5 he can, and
    // it beats the rings he wears, so the count must drop to 0.
    wear({improved(item(10, ring, EQUIP_RING_LEFT), upToLevel5), improved(item(11, ring, EQUIP_RING_RIGHT), upToLevel5)});
    give({item(1, ringOfLevel5, 0)});
    open("recycle");
    EXPECT_THAT(textOf(99), testing::EndsWith("(1)"));
    give({item(1, ringOfLevel5, 0), item(2, forMages, 1)}); // a new piece, which he hasn't seen yet
    // The new level causes a recount, which must take out ring 1 without taking in piece 2.
    // Otherwise the tap below would recycle a piece that has only just come.
    me().setLevel(5);
    pass(100ms);
    EXPECT_THAT(textOf(99), testing::EndsWith("(0)"));
    server.forget();
    tap(99);
    EXPECT_THAT(requests(), IsEmpty());
}

TEST_F(BagDialog, WhatReplacesATakenOffPieceIsNoLongerRecycled) {
    script("opendialog`bag`5+3");
    // Both worn rings are improved and so better than the plain one in the bag. Once the left ring
    // is gone, its place is empty, and the plain ring is needed there.
    const stItem left = improved(item(10, ring, EQUIP_RING_LEFT), 50), right = improved(item(11, ring, EQUIP_RING_RIGHT), 50);
    wear({left, right});
    give({item(1, ring, 0)});
    open("recycle");
    EXPECT_THAT(textOf(99), testing::EndsWith("(1)"));
    server.push(BagItemDeleteDecoder{TYPE_EQUIP, {10}});
    pass(100ms);
    EXPECT_THAT(textOf(99), testing::EndsWith("(0)"));
}

TEST_F(BagDialog, AHintTurnsItToItsPage) {
    script("opendialog`bag`5+3");
    // A hint needs both numbers: with 0 as the first or as the second, neither the page nor the
    // tab's hint changes.
    for (const BagState::HintEntry& nothing : {BagState::HintEntry{"tw", 0, 3}, {"tw", 2, 0}}) {
        BagState::getme().processIconTip({nothing});
        open().hide();
        EXPECT_EQ(control<Q8Tab>(51).selectindex(), 0) << nothing.st;
        EXPECT_FALSE(control(58).hintPanel()) << nothing.st;
    }
    BagState::getme().processIconTip({{"tw", 2, 3}});
    open("warehouse").hide();
    EXPECT_EQ(control<Q8Tab>(51).selectindex(), 1) << "what was asked for comes before a hint";
    // No page is asked for this time, so the hint decides and the dialog turns to the stall, tab
    // 3.
    open().hide();
    EXPECT_EQ(control<Q8Tab>(51).selectindex(), 3);
    EXPECT_EQ(BagState::getme().twcnt, 3);

    // Ten spare pieces make the recycling hint due. The stall's hint still stands, but recycling
    // comes first, and landing there acknowledges its hint, which sets the count back to 0.
    giveSpare(10);
    open();
    EXPECT_TRUE(dialogIsShown("bag", "recycle"));
    EXPECT_EQ(Recycling::getme().huishoucnt(), 0);
}

TEST_F(BagDialog, ForgetsTheStallsHintWithTheConnection) {
    BagState::getme().processIconTip({{"tw", 2, 3}});
    // The hint belongs to the old connection. After a new login neither the tab's hint nor the
    // turn to the stall may remain.
    TestMap::relogin();
    open();
    EXPECT_FALSE(control(58).hintPanel());
    EXPECT_EQ(control<Q8Tab>(51).selectindex(), 0);
}

TEST_F(BagDialog, ALinkToRecyclingIsNotTurnedAwayByAHint) {
    BagState::getme().processIconTip({{"tw", 2, 3}});
    // The argument "tap" affects the check for cross-server maps. It doesn't turn the request into
    // an opening without a page, so the hint for the stall must not take over.
    openDialog("bag", {.page = "recycle", .argument = "tap"});
    pass(200ms);
    EXPECT_TRUE(dialogIsShown("bag", "recycle"));
}

TEST_F(BagDialog, ATapOnTheShownTabBringsItUpToDate) {
    script("opendialog`bag`5+3");
    open("recycle");
    giveSpare(2);
    // The pieces came while the page was showing. The tap on its own tab recounts them at once.
    tap(56);
    EXPECT_THAT(textOf(99), testing::EndsWith("(2)"));
    // A showing of the stall sends two page requests. The first tap opens it and the second
    // refreshes it, so the totals are 2 and 4.
    for (const std::size_t asked : {2u, 4u}) {
        tap(58);
        EXPECT_EQ(server.sent<stAuctionChangePage>().size(), asked);
    }
}

TEST_F(BagDialog, ACrossServerMapLeavesTheShopAndWhatAnNpcOffers) {
    open();
    gamemap::getme().m_nMapID = 4400;
    // These are the tabs of the warehouse, the recycle page and the stall. The gate refuses the
    // taps, so the shop stays.
    for (const int tab : {54, 56, 58}) {
        tap(tab);
        EXPECT_TRUE(dialogIsShown("bag", "shop")) << tab;
    }
    EXPECT_EQ(shownNotice(), "跨服中不能使用该功能");
    // This wish names a page and has no "tap" argument, so it passes as an offer although the map
    // is the same.
    open("warehouse");
    EXPECT_TRUE(dialogIsShown("bag", "warehouse"));
    tap(52);
    EXPECT_TRUE(dialogIsShown("bag", "shop"));
}

TEST_F(BagDialog, TheStallListsOwnOffersAndTakesOneBack) {
    open("stall");
    EXPECT_EQ(server.sent<stAuctionChangePage>().size(), 2u);
    const stAuctionItem offer{.item = item(1, sword, 0).record(), .dwIndex = 77, .dwConsignPrice = 30};
    const stAuctionItem soldOne{.item = item(2, sword, 0).record(), .dwIndex = 76, .dwConsignPrice = 30};
    // Sends a new list of own offers and returns where its last row lies on the screen, so that
    // two lists can be compared by position.
    const auto placeOfLast = [&](List<stAuctionItem> offers) {
        server.push(stAuctionItems{.nType = MarketList::ownOffers, .items = std::move(offers)});
        server.push(stAuctionItems{.nType = MarketList::searchResult});
        pass(100ms);
        return control<Q8ListBox>(82).getContents().children().back()->toGlobal({});
    };
    const Point place = placeOfLast({soldOne, offer});
    // The first of two rows has gone, yet the other one stays where it was. If it moved up at
    // once, a tap already under way would hit the wrong row.
    EXPECT_EQ(placeOfLast({offer}), place) << "the next tap may be for it";
    tap(dynamic_cast<Row&>(*control<Q8ListBox>(82).getContents().children().back()).get<Q8Button>(104));
    ASSERT_EQ(server.sent<stAuctionTakeMyItem>().size(), 1u);
    EXPECT_EQ(server.sent<stAuctionTakeMyItem>()[0].dwIndex, 77u);
    for (const i8 result : std::initializer_list<i8>{5, 1}) server.push(stStallRet{result});
    // Opening the page made two requests. Two results have arrived since, but the total has grown
    // by one, to 3.
    EXPECT_EQ(server.sent<stAuctionChangePage>().size(), 3u);

    // After 4 seconds without a tap the remaining row may move up, so its y is smaller than
    // before.
    pass(4s);
    EXPECT_LT(placeOfLast({offer}).y, place.y) << "the gap closes when he rests";
}

TEST_F(BagDialog, TheHerosGainFliesToItsPortrait) {
    script(R"(opendialog`RecyleTip`1`{"playerexp": -1, "heroexp": 305, "t_playerexp": 60, "t_heroexp": 7})");
    RecyleTip& popup = RecyleTip::getme();
    for (const auto& [row, number] : {std::pair{16, "305"}, {18, "7"}})
        EXPECT_EQ(dynamic_cast<Digits&>(*popup.get<Q8Panel>(row).children().back()).text(), number);
    Point glowCentre;
    // The popup is gone when the loop ends, so its position is noted in each frame in which it
    // still shows. The last noted one is compared with the portrait.
    passUntil([&] {
        if (!dialogIsShown("RecyleTip")) return true;
        glowCentre = popup.get<Q8Animation>(14).toGlobal({70.5f, 68});
        return false;
    });
    const Point portrait = ExperienceHold::getme().heroPortraitCorner + Point{33, 33};
    EXPECT_LT(std::hypot(glowCentre.x - portrait.x, glowCentre.y - portrait.y), 30); // in the last frame before it arrives
}

TEST_F(BagDialog, TheBarWaitsForThePopupAndEndsOnTheTrueValue) {
    using Bar = ExperienceHold::Bar;
    setExperience(10, 100, 1000);
    ExperienceHold& hold = ExperienceHold::getme();
    std::vector<Bar> shown;
    Scope scope;
    scope.listen(hold.bar.changed, [&](const Bar&) { shown.push_back(hold.bar); });

    hold.begin();
    // Three gains arrive before the bar may move: to 700 of 1000, then over the level to 300 of
    // 2000, then to 1250 of 2000.
    for (const auto& [level, now, most] : {std::tuple{10, 700, 1000}, {11, 300, 2000}, {11, 1250, 2000}}) {
        setExperience(level, now, most);
        script(R"(opendialog`RecyleTip`1`{"playerexp": 600, "heroexp": 0, "t_playerexp": 60, "t_heroexp": 7})");
    }
    // Each of the three messages says 60. The popup shows the number of the message and not a sum
    // of 180.
    EXPECT_EQ(dynamic_cast<Digits&>(*RecyleTip::getme().get<Q8Panel>(20).children().back()).text(), "60");
    pass(2900ms);
    EXPECT_TRUE(shown.empty());
    passUntil([] { return !dialogIsShown("RecyleTip"); });
    // The bar starts at 100 of 1000, fills up to 1000, begins the new level at 0 of 2000 and
    // climbs from there. It must pass through these values and not jump to the end.
    for (const Bar passed : {Bar{200, 1000}, {1000, 1000}, {0, 2000}, {200, 2000}}) EXPECT_THAT(shown, Contains(passed));
    EXPECT_EQ(hold.bar.get(), (Bar{1250, 2000}));

    // Without a popup nothing tells the bar to start, so the hold must end by itself, and the bar
    // must show 1300 within 6 seconds.
    hold.begin(); // this time no popup follows
    setExperience(11, 1300, 2000);
    pass(6s);
    EXPECT_EQ(hold.bar.get(), (Bar{1300, 2000}));
}

}
}
