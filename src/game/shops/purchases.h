#pragma once

#include "game/shops/MallAllDatas.h"

namespace shops {

// Doesn't check the balance. False: the order wasn't sent.
bool buyItemFromMall(int itemId, int count = 1, ShopType = ShopType::materials, CostType = CostType::ingots);

// What a quick-buy button buys:
//
//     pill.offer(*mallItem);  or  pill.offer(itemId);      when the offer is shown
//     pill.buy();                                          at a tap
class QuickPurchase {
public:
    void offer(int id) { itemId = id; } // keeps the currency
    void offer(const stMallItem&);      // also sets the currency, if it is ingots or gift coupons
    void buy() const;                   // does nothing before `offer`

private:
    enum Digit { ingots = 1, giftCoupons = 2 };
    int itemId = 0;
    Digit currency = ingots;
};

// The pictures of a currency in the mall and on quick-buy buttons; empty if there is none.
struct CurrencyPictures {
    std::string_view mall, quickBuy;
};
CurrencyPictures picturesOf(CostType);

void listenToPurchases();

}
