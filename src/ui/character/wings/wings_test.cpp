#include "engine/component/Q8UIManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/guide/guideManager.h"
#include "game/items/TestItems.h"
#include "game/script/teleport.h"
#include "game/shops/records.h"
#include "ui/character/characterDialog.h"
#include "ui/character/wings/WingOpenDialog.h"

#include <gmock/gmock.h>

namespace character {
namespace {

TEST(Grade, CountsTiersOfTenStars) {
    const std::pair<int, Grade> cases[] = {{0, {1, 0}},  {1, {1, 1}},     {10, {1, 10}},
                                           {11, {2, 1}}, {100, {10, 10}}, {101, {11, 1}}};
    for (const auto& [level, grade] : cases) EXPECT_EQ(Grade::of(level), grade) << level;
    EXPECT_EQ(Grade::of(0, 0), Grade{});
}

TEST(CultivationStep, FeedsBuysOrRefuses) {
    using Step = CultivationStep;
    const struct {
        const char* what;
        Step step;
        Step::Action action;
        int count = 0;
    } cases[] = {
        {"fewer than a step needs", {.feathers = 3, .perStep = 5}, Step::advance},
        {"none", {.perStep = 5, .price = 10, .ingots = 99}, Step::lacksFeathers},
        {"just enough ingots", {.autoBuy = true, .perStep = 5, .exp = 2, .price = 10, .ingots = 30}, Step::buy, 3},
        {"ingots for one only", {.autoBuy = true, .perStep = 5, .exp = 2, .price = 10, .ingots = 29}, Step::lacksIngots},
        {"a bar beyond the step", {.autoBuy = true, .perStep = 5, .exp = 7, .price = 10, .ingots = 10}, Step::buy, 1},
        {"none, but perhaps soon",
         {.autoBuy = true, .awaitsResult = true, .perStep = 5, .price = 10, .ingots = 99},
         Step::advance},
        {"pending", {.autoBuy = true, .purchasePending = true, .perStep = 5, .price = 10, .ingots = 99}, Step::nothing},
        {"not named", {.autoBuy = true, .price = 10, .ingots = 99}, Step::nothing},
        {"not sold", {.autoBuy = true, .perStep = 5, .ingots = 99}, Step::nothing},
    };
    for (const auto& [what, step, action, count] : cases) {
        EXPECT_EQ(step.action(), action) << what;
        if (action == Step::buy) { EXPECT_EQ(step.countToBuy(), count) << what; }
    }
}

// The sample's wing has 21 levels.
struct Wings : testing::Test, items::TestItems {
    Wings() { subject = "characterDialog"; }
    static items::stItem wing(int level, int exp = 0) {
        items::stItem worn = item(9, items::WING_ITEM_ID, items::EQUIP_WING);
        worn.dwLevel = level;
        worn.curExp = exp;
        worn.maxExp = 5;
        return worn;
    }
    void wearWing(int level, int exp = 0) {
        update(items::TYPE_EQUIP, wing(level, exp));
        frame();
    }
    void open() {
        openDialog("characterDialog", {.page = "wings"});
        frame();
    }
    void nameFeather(int id) { script(formatText(R"(opendialog`characterDialog`101`{"itemid": %d, "itemnum": 5})", id)); }
    auto sent(const std::string& request) const { return std::ranges::count(requests(), request); }
};

// The hero's wing has the levels 0 to 30.
TEST_F(Wings, ALevelGivesItsRowsAndLooks) {
    constexpr int player = items::WING_ITEM_ID, hero = 2410;
    const auto idOf = [](const stItemEffect* row) { return row ? row->effectid : 0; };
    const struct {
        int item, level, job;
        std::array<int, 5> nowNextTierAndLooks;
        bool isLast = false;
    } cases[] = {{player, 0, 1, {0, 0, 191011, 0, 0}},
                 {player, 1, 1, {191001, 191002, 191011, 1, 2}},
                 {player, 10, 1, {191010, 191011, 191011, 1, 2}},
                 {player, 11, 2, {191111, 191112, 191121, 2, 3}},
                 {player, 21, 3, {191221, 0, 0, 3, 0}, true},
                 {hero, 0, 1, {250000, 250001, 250010, 0, 1}},
                 {hero, 1, 1, {250001, 250002, 250020, 1, 2}},
                 {hero, 10, 1, {250010, 250011, 250020, 1, 2}},
                 {hero, 11, 2, {251011, 251012, 251030, 2, 3}},
                 {hero, 30, 3, {252030, 0, 0, 3, 0}, true}};
    for (const auto& [id, level, job, expected, isLast] : cases) {
        const items::stItem worn{.dwBaseID = id, .dwLevel = level};
        const auto is = id == hero ? WingStanding::ofHero(worn, job) : WingStanding::ofPlayer(worn, job);
        EXPECT_EQ((std::array{idOf(is.now), idOf(is.nextLevel), idOf(is.nextTier), is.look, is.nextLook}), expected) << level;
        EXPECT_EQ(is.isLastLevel(), isLast);
    }
    EXPECT_FALSE(WingStanding::ofHero({.dwBaseID = hero, .dwLevel = 91}, 1).showsGains);
}

TEST_F(Wings, ActivationAsksAgainAndOnlyAnOwnStepPlaysTheEffect) {
    open();
    EXPECT_FALSE(control(437).visible()) << "both buttons may have one place";
    tap(496);
    answer();
    wearWing(1);
    wearWing(2);
    pass(500ms);
    EXPECT_EQ(sent("playerWingPanel()"), 2);
    EXPECT_FALSE(control(496).visible());
    const Q8Animation& effect = control<Q8Animation>(655);
    EXPECT_FALSE(effect.running());

    update(items::TYPE_BAG, item(1, plainFeather, 0, 3));
    tap(437); // the server hasn't named the feather yet
    nameFeather(plainFeather);
    EXPECT_EQ(sent("advancePlayerWing()"), 0);
    tap(437);
    wearWing(2, 3);
    EXPECT_FALSE(effect.running());
    wearWing(3);
    EXPECT_TRUE(effect.running());
    pass(2s);
    wearWing(4);
    EXPECT_FALSE(effect.running());
}

TEST_F(Wings, APurchaseWaitsForTheNamedFeatherButNotForEver) {
    constexpr int otherFeather = potion;
    const auto ware = [](u32 id) { return stMallItemBase{.dwItemid = id, .dwPrices = 10, .btType = ShopType::materials}; };
    stMallGetAllItemRetDecoder catalogue;
    catalogue.items.push_back(ware(plainFeather));
    catalogue.items.push_back(ware(otherFeather));
    server.push(catalogue);
    me().m_dwMoney = 100;
    wearWing(3, 2);
    open();
    tap(438);
    const auto purchasesAfterAPress = [this] {
        tap(437);
        return server.sent<stMallBuyItemEncoder>();
    };
    EXPECT_THAT(purchasesAfterAPress(), testing::IsEmpty());

    nameFeather(otherFeather);
    EXPECT_THAT(purchasesAfterAPress(), testing::IsEmpty()) << "the bag's list may yet bring them";
    give({});
    const auto purchases = purchasesAfterAPress();
    ASSERT_EQ(purchases.size(), 1u);
    EXPECT_EQ(purchases[0].dwBaseID, u32{otherFeather});
    EXPECT_EQ(purchases[0].nCount, 3);
    EXPECT_EQ(purchasesAfterAPress().size(), 1u);
    pass(10s); // by then the purchase counts as refused
    EXPECT_EQ(purchasesAfterAPress().size(), 2u);

    update(items::TYPE_BAG, item(1, plainFeather, 0));
    EXPECT_EQ(sent("advancePlayerWing()"), 0);
    update(items::TYPE_BAG, item(2, otherFeather, 1, 3));
    update(items::TYPE_BAG, item(2, otherFeather, 1, 4));
    EXPECT_EQ(sent("advancePlayerWing()"), 1);
}

TEST_F(Wings, TheExchangeFollowsTheFeatherAndTheBag) {
    open();
    const std::pair<int, std::array<bool, 3>> cases[] = {
        {plainFeather, {true, false, false}}, {fineFeather, {false, true, true}}, {rareFeather, {false, false, true}}};
    for (const auto& [feather, shown] : cases) {
        nameFeather(feather);
        EXPECT_EQ((std::array{control(865).visible(), control(861).visible(), control(831).visible()}), shown) << feather;
    }
    give({item(1, plainFeather, 0, 3)});
    script(
        R"(opendialog`characterDialog`103`{"620": {"needid": 619, "neednum": 3}, "621": {"needid": 619, "neednum": 4}, "7": {}})");
    EXPECT_EQ(textOf(858), "拥有 3");
    EXPECT_EQ(control<Q8Label>(842).caption().format().colour, Colour{0x66FF00});
    EXPECT_EQ(control<Q8Label>(882).caption().format().colour, Colour{0xFF0000});

    give({item(1, plainFeather, 0, 4)});
    frame();
    EXPECT_EQ(textOf(858), "拥有 4");
    EXPECT_EQ(control<Q8Label>(882).caption().format().colour, Colour{0x66FF00});

    tap(850);
    pass(1s);
    for (int more = 0; more < 2; ++more) {
        tap(881);
        pass(200ms);
    }
    EXPECT_EQ(sent("ExChangeFeather(621)"), 2);
}

TEST_F(Wings, ALinkToFeathersClosesTheWindowOnlyWhenItTravels) {
    int teleports = 0;
    const Scope scope;
    scope.listen(TravelRequests::getme().xfxmove, [&](const Teleport&, bool&) { ++teleports; });
    open();
    nameFeather(fineFeather);
    tap(867);
    EXPECT_EQ(shownNotice(), "30级后可直接传送至幽影洞");
    ASSERT_TRUE(characterDialog::live());

    pass(300ms);
    nameFeather(plainFeather);
    tap(701);
    EXPECT_EQ(teleports, 1);
    EXPECT_FALSE(characterDialog::live());
}

TEST_F(Wings, TheLastLevelTakesNoFeathersThatArriveLate) {
    wearWing(20);
    open();
    shops::PendingPurchases::getme().buy(plainFeather, 3);
    wearWing(21);
    update(items::TYPE_BAG, item(1, plainFeather, 0, 3));
    EXPECT_EQ(sent("advancePlayerWing()"), 0);
    EXPECT_TRUE(control(431).isOnScreen());
    EXPECT_FALSE(control(437).isOnScreen());
}

TEST_F(Wings, TheOfferHoldsAutomaticPlayAndSellsOnlyToWhoCanPay) {
    const combat::AutoPlay& play = combat::AutoPlay::getme();
    me().m_dwMoney = 888;
    script(R"(opendialog`WingOpenDialog`1`{"yuanbao": 888})");
    frame();
    EXPECT_TRUE(play.isHeld());
    tap("WingOpenDialog", 22);
    EXPECT_EQ(sent("BuyWing(2)"), 0) << "he was tapping a monster there";
    pass(1s);
    tap("WingOpenDialog", 22);
    pass(400ms);
    tap("WingOpenDialog", 12); // the first tap is still unanswered
    me().m_dwMoney = 887;
    tap("WingOpenDialog", 22);
    EXPECT_EQ(sent("BuyWing(1)") + sent("BuyWing(2)"), 1);

    WingOpenDialog::getme().hide();
    EXPECT_FALSE(play.isHeld());
    WingOpenDialog::getme().show();
    script("opendialog`WingOpenDialog`2");
    EXPECT_FALSE(WingOpenDialog::live());
    EXPECT_EQ(guide::guideManager::getme().CurGuideId, 18);
    EXPECT_FALSE(play.isHeld());
}

TEST_F(Wings, TheOfferGoesWhenTheWayBackBringsAWing) {
    script(R"(opendialog`WingOpenDialog`1`{"yuanbao": 888})");
    for (const std::vector<items::stItem>& worn : {std::vector<items::stItem>{}, {wing(1)}}) {
        TestMap::relogin();
        server.push(TestMap::record(TestMap::town, me().cell(), me().id()));
        wear(worn);
        server.push(TestCreatures::player(me().id(), me().cell(), "我"));
        frame();
        EXPECT_EQ(dialogIsShown("WingOpenDialog"), worn.empty());
    }
}

}
}
