/*
 * Drives the mall from outside: catalogues and script answers go in, taps and keys act on numbered
 * controls, and the tests check label texts and outgoing orders. The fixture's sell() pushes an
 * ordinary catalogue, while sellForATime() runs the script answer with code 1. Time moves by
 * pass(), which the tests call wherever the dialog needs some before the next step.
 */
#include "ui/shops/mall/malldialog.h"

#include "engine/component/Q8UIManager.h"
#include "game/guide/Target.h"
#include "game/guide/guideManager.h"
#include "game/items/TestItems.h"

#include <gmock/gmock.h>

namespace shops {
namespace {

struct Mall : testing::Test, items::TestItems {
    static Q8Component* buyButtonOf(int item) { return guide::findControl({"malldialog", "touchsheet", "88#44", item}); }
    Mall() { subject = "malldialog"; }
    bool isBuying() { return control(68).visible(); }

    void open(std::string page = "") {
        openDialog("malldialog", {.page = std::move(page)});
        pass(200ms);
    }
    void choose(int item) {
        pass(100ms);
        ASSERT_TRUE(buyButtonOf(item));
        tap(*buyButtonOf(item));
    }
    // Puts every id into every given shop. The price fits into 32 unsigned bits but its double
    // doesn't, so the totals need a wider type.
    void sell(std::vector<u32> itemIds, std::vector<ShopType> shops = {ShopType::materials}) {
        stMallGetAllItemRetDecoder catalogue;
        for (const ShopType shop : shops)
            for (const u32 id : itemIds)
                catalogue.items.push_back(
                    {.dwItemid = id, .dwPrices = 4'000'000'000, .btType = shop, .btCostType = CostType::gold, .boShow = true});
        server.push(catalogue);
    }
    // Each such list says that the item at position 1 was bought 7 times, which is more than the
    // limit of 5 in bundle().
    void sellForATime(const std::string& entries) {
        script(R"(opendialog`malldialog`1`{"statusatab": {"1": 7}, "itemtab": {)" + entries + "}}");
    }
    static std::string bundle(int index, int item, int price) {
        return formatText(R"("%d": {"itemid": %d, "price": %d, "num": 1, "limitcnt": 5})", index, item, price);
    }
};

TEST_F(Mall, BuysTheTypedCountThatItsTotalShows) {
    sell({619, 620});
    open();
    choose(620);
    // Twenty pieces cost 20 × 4,000,000,000 = 80,000,000,000. An empty input keeps that count, and
    // 999 is cut to 100 pieces, hence 400,000,000,000.
    for (const auto& [typed, total] : {std::pair{"20", "80000000000"}, {"", "80000000000"}, {"999", "400000000000"}}) {
        tap(83);
        window.textTyped(typed);
        pass(100ms);
        key(Key::enter);
        EXPECT_EQ(textOf(85), total) << typed;
    }
    tap(83);
    window.textTyped("7");
    pass(100ms);
    key(Key::backspace); // he keeps the old count after all
    pass(100ms);
    tap(82);
    const auto sent = server.sent<stMallBuyItemEncoder>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(std::tuple(sent[0].dwBaseID, sent[0].nCount, sent[0].btType, sent[0].btCostType),
              std::tuple(620u, 100, ShopType::materials, CostType::gold));
    EXPECT_FALSE(isBuying());

    choose(619);
    // With the connection closed the order can't go out, so the panel has to stay open.
    server.close();
    tap(82);
    EXPECT_TRUE(isBuying()) << "nothing was bought";
    tap(99); // a tab without goods
    EXPECT_FALSE(isBuying());
}

TEST_F(Mall, TheBuyPanelFollowsItsItemThroughANewTimeLimitedList) {
    open("limited");
    sellForATime(bundle(1, 619, 10) + ',' + bundle(2, 620, 30));
    choose(619);
    // The limit of 5 less 7 bought is -2, which the panel shows as 0.
    EXPECT_EQ(textOf(97), "还可购买0份");
    tap(77);

    // The two items change places and 619 gets dearer. The panel must follow 619 and keep its
    // count of 2, so the total becomes 2 × 12 = 24.
    sellForATime(bundle(1, 620, 30) + ',' + bundle(2, 619, 12));
    // The counts go by position, so 619, now second, has 1 bought and 5 - 1 = 4 left.
    script(R"(opendialog`malldialog`2`{"1": 0, "2": 1})");
    EXPECT_EQ(textOf(85), "24");
    EXPECT_EQ(textOf(97), "还可购买4份");
    tap(82);
    // The first argument is the item's new position, the second the count.
    EXPECT_EQ(requests().back(), "BuyTimeLimitMallItem(2,2)");

    choose(619);
    sellForATime(bundle(1, 620, 30));
    EXPECT_FALSE(isBuying());
    EXPECT_FALSE(buyButtonOf(619));
}

TEST_F(Mall, AsksAgainForWhatTheCatalogueOfAReloginDrops) {
    open("limited");
    sellForATime(bundle(1, 619, 10));
    choose(619);
    server.forget();
    sell({620});
    EXPECT_THAT(requests(), testing::ElementsAre("TimeLimitMallPanel()"));
    // The list is already awaited after the first catalogue, so the second one must not cause
    // another request.
    sell({620});
    EXPECT_EQ(requests().size(), 1u);
    EXPECT_TRUE(isBuying() && buyButtonOf(619)) << "they are about to come again";
    sellForATime(bundle(1, 620, 10));
    EXPECT_FALSE(isBuying());
}

TEST_F(Mall, OpensOnItsHintUnlessAPageIsWished) {
    script(R"(opendialog`IconTip`1`{"shop": {"shop": {"content": {"1": {"t2": "xg", "st": 1}}}}})");
    open("skillbooks");
    EXPECT_TRUE(dialogIsShown("malldialog", "skillbooks"));
    // The wished page wins over the hint, which therefore must not be reported as seen.
    EXPECT_THAT(requests(), testing::Not(testing::Contains("TiShi_Set(shop,shop,xg)")));

    closeDialog("malldialog");
    sellForATime(bundle(1, 619, 10));
    // An answer with code 1 must not bring the closed mall back, yet its goods are kept for the
    // next opening.
    EXPECT_FALSE(malldialog::live());
    script("opendialog`malldialog");
    EXPECT_TRUE(dialogIsShown("malldialog", "limited"));
    EXPECT_THAT(requests(), testing::Contains("TiShi_Set(shop,shop,xg)"));
}

TEST_F(Mall, ALongShopGetsAllItsCellsAndAnotherBeginsAtItsTop) {
    // Only the last id differs, so finding a cell for 620 proves that the forty before it didn't
    // use up the grid.
    std::vector<u32> goods(40, 619);
    goods.push_back(620);
    sell(goods, {ShopType::materials, ShopType::skillBooks});
    open();
    pass(1s);
    ASSERT_TRUE(buyButtonOf(620));
    auto& list = *buyButtonOf(620)->within<Q8TouchSheet>();
    list.ScrollToEnd();
    tap(56);
    pass(100ms);
    EXPECT_EQ(list.offset().y, 0);
}

TEST_F(Mall, TheGuideGoesOnWithTheTapAndBeginsAnewIfNothingIsBought) {
    // Both steps belong to guide 2: the first points at item 620 in the grid, the second at the
    // buy button.
    std::array<stGuideStep, 2> steps;
    for (stGuideStep& step : steps) {
        step.id = 2;
        step.guidetype = 1;
        step.dialog = "malldialog";
        step.compType = "button";
        step.compIndex = "82";
    }
    steps[0].compType = "touchsheet";
    steps[0].compIndex = "88#44";
    steps[0].itemid1 = 620;
    guide::guideManager& guide = guide::guideManager::getme();
    guide.guidedata = steps;

    sell({619, 620});
    open();
    guide.SetStudyByIDFromSever(2);
    choose(620);
    pass(100ms);
    EXPECT_EQ(guide.control(), &control<Q8Button>(82));
    malldialog::getme().hide();
    // Hiding the mall without a purchase takes the guide back to its first step.
    EXPECT_EQ(guide.step(), &steps[0]);
    // The guide points into the local `steps`, so it is ended while they still exist.
    guide.closeForceGuide();
}

}
}
