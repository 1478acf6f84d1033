/*
 * Tests the quick purchase from the wish to the request sent to the server. `offer` opens the
 * dialog and `sendCatalogue` supplies prices, in either order. Most checks compare `shown()`,
 * which joins count and total, such as "3 for 60".
 */
#include "app/TestClient.h"
#include "engine/component/Q8Edit.h"
#include "game/shops/records.h"

#include <gtest/gtest.h>

namespace {

struct QuickBuy : testing::Test, TestClient {
    static Q8Dialog& dialog() { return *Q8UIManager::getme().creategetmeDialog("BuyItemInfo"); }
    static std::string shown() { return dialog().get<Q8Edit>(83).text() + " for " + dialog().get<Q8Label>(85).text(); }

    void offer(const std::string& wish) {
        openDialog("BuyItemInfo", {.argument = wish});
        pass(100ms);
    }
    // Item 8101 is listed first in a shop that isn't charged, at 7, so a total based on 20 proves
    // the right choice. The price of 617 makes totals exceed 32 bits.
    void sendCatalogue() {
        server.push(
            stMallGetAllItemRetDecoder{.items = {{.dwItemid = 8101, .dwPrices = 7, .btType = ShopType::materials},
                                                 {.dwItemid = 8101, .dwPrices = 20, .btType = ShopType::sundries},
                                                 {.dwItemid = 617, .dwPrices = 4'000'000'000, .btType = ShopType::supplies}}});
        pass(100ms);
    }
};

}

TEST_F(QuickBuy, ShowsThePriceOfTheChargedShopOnceItIsKnown) {
    offer("8101,3");
    // Without a catalogue there is no price, and the button must not buy.
    EXPECT_FALSE(dialog().get<Q8Button>(82).enabled());
    sendCatalogue();
    EXPECT_EQ(shown(), "3 for 60");
    offer("617,2");
    EXPECT_EQ(shown(), "2 for 8000000000");
}

TEST_F(QuickBuy, BuysWhatItShowsWhileThePlayerTypes) {
    sendCatalogue();
    offer("8101,0");
    EXPECT_EQ(shown(), "1 for 20");
    tap("BuyItemInfo", 83);
    // 999 is cut to the limit of 100, so the total is 100 * 20 = 2000, and the request below must
    // carry that same count.
    window.textTyped("999");
    pass(100ms);
    EXPECT_EQ(shown(), "100 for 2000");

    tap("BuyItemInfo", 82);
    const auto sent = server.sent<stMallBuyItemEncoder>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].nCount, 100);
    EXPECT_EQ(sent[0].btType, ShopType::sundries);
    EXPECT_EQ(sent[0].btCostType, CostType::giftCoupons);
    EXPECT_FALSE(dialogIsShown("BuyItemInfo"));
}

TEST_F(QuickBuy, ChargesTheSuppliesForItem65) {
    // Item 65 is the exception that is charged to the supplies.
    server.push(stMallGetAllItemRetDecoder{.items = {{.dwItemid = 65, .dwPrices = 7, .btType = ShopType::supplies}}});
    offer("65");
    tap("BuyItemInfo", 82);
    EXPECT_EQ(server.sent<stMallBuyItemEncoder>().at(0).btType, ShopType::supplies);
}

TEST_F(QuickBuy, KeepsButtonsAndKnobWithinTheBounds) {
    sendCatalogue();
    offer("8101");
    const Q8Button& knob = dialog().get<Q8Button>(81);
    const float track = dialog().get<Q8Component>(80).width();
    // The minus button has no effect at 1, nor has the plus button at 100 further down.
    tap("BuyItemInfo", 76);
    EXPECT_EQ(shown(), "1 for 20");
    drag(knob.centreOnStage(), {track / 2, 0});
    // Half the track covers about half of the range from 1 to 100; the tolerance allows for
    // rounding.
    EXPECT_NEAR(leadingInt(shown()), 51, 1);
    drag(knob.centreOnStage(), {track, 0});
    tap("BuyItemInfo", 77);
    EXPECT_EQ(shown(), "100 for 2000");
    tap("BuyItemInfo", 76);
    EXPECT_EQ(shown(), "99 for 1980");
    // Dragging far beyond the left end still stops at 1.
    drag(knob.centreOnStage(), {-2 * track, 0});
    EXPECT_EQ(shown(), "1 for 20");
}
