/*
 * Tests the mall's lists with catalogues pushed by hand, then a purchase against the sample
 * server, and last the requests that `QuickPurchase` sends. The prices and ids are chosen so that
 * each result shows which entry it came from.
 */
#include "app/TestClient.h"
#include "game/creatures/MainPlayer.h"
#include "game/shops/purchases.h"

#include <gtest/gtest.h>

namespace shops {

namespace {
stMallItem ware(u32 id, ShopType shop, u32 price, bool listed = true) {
    return {{.dwItemid = id, .dwPrices = price, .btType = shop, .btCostType = CostType::ingots, .boShow = listed}};
}

// The pause lets the client handle the reply before the test goes on.
void sendCatalogue(TestClient& game, std::initializer_list<stMallItemBase> goods) {
    stMallGetAllItemRetDecoder reply;
    reply.items.assign(goods);
    game.server.push(reply);
    game.pass(100ms);
}
}

TEST(MallAllDatas, FindsTheFirstEntryOfAnItemAndTheLastOfAShop) {
    TestClient game;
    MallAllDatas& mall = MallAllDatas::getme();
    EXPECT_FALSE(mall.getItem(619));

    // One item with three entries: 10 is the first of all, and 30 is the last among the materials
    // and hidden.
    sendCatalogue(game, {ware(619, ShopType::skillBooks, 10), ware(619, ShopType::materials, 20),
                         ware(619, ShopType::materials, 30, false)});
    mall.setTimeLimited({ware(619, ShopType::timeLimited, 40), ware(620, ShopType::timeLimited, 50)});
    EXPECT_EQ(mall.getItem(619).value().price(), 10);
    EXPECT_EQ(mall.getItem(620).value().price(), 50);
    // The hidden entry is found here, whereas `getitemsBytype` below counts only the one at 20.
    EXPECT_EQ(mall.getItemById(ShopType::materials, 619).value().price(), 30);
    EXPECT_EQ(mall.getitemsBytype(ShopType::materials).size(), 1u);
    EXPECT_FALSE(mall.updateLimitNum(7, 1));
    EXPECT_EQ(mall.getItemForIngots(619).value().price(), 10) << "none costs ingots";

    // Even an empty catalogue drops the time-limited goods, so item 620 is gone too.
    sendCatalogue(game, {});
    EXPECT_FALSE(mall.getItem(619) || mall.getItem(620));
}

TEST(MallAllDatas, ComesFromTheServerWhichSellsOrRefuses) {
    TestClient game{PROG_GAME, TestClient::sampleServer};
    game.passUntil([] { return MallAllDatas::getme().getItem(619).has_value(); });
    const i64 price = MallAllDatas::getme().getItem(619)->price();
    // A reference, so each look at it gives the present amount, while `before` keeps the old one.
    const Watched<u32>& ingots = MainPlayer::live()->m_dwMoney;
    const i64 before = ingots.get();

    buyItemFromMall(619, 3);
    game.passUntil([&] { return ingots.get() == before - 3 * price; });
    // Far more than the role can pay for, so the server answers with a notice instead of goods.
    buyItemFromMall(619, 9000);
    game.passUntil([] { return shownNotice() == "余额不足"; });
}

TEST(QuickPurchase, NamesTheItemAndTheLastCurrencyThatHasADigit) {
    TestClient game;
    QuickPurchase pill;
    // Nothing has been offered yet, so this must send nothing: only four requests are expected
    // below.
    pill.buy();
    u32 id = 1230;
    for (CostType currency : {CostType::gold, CostType::giftCoupons, CostType::boundGold, CostType::ingots}) {
        // The request is the item's id followed by the currency's digit: 1232 for gift coupons
        // gives 12322. Bound gold has no digit of its own, so 1233 keeps the 2 of the offer
        // before.
        pill.offer(stMallItem{{.dwItemid = ++id, .btCostType = currency}});
        pill.buy();
    }
    game.pass(100ms);
    EXPECT_EQ(game.requests(),
              (std::vector{"goumai_sys,12311()"s, "goumai_sys,12322()"s, "goumai_sys,12332()"s, "goumai_sys,12341()"s}));
}

}
