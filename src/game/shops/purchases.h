#pragma once

#include "game/shops/MallAllDatas.h"

namespace shops {

// Doesn't check the balance. The server puts the item into the bag, or sends an error code if it refuses. False if the order can't be sent.
bool buyItemFromMall(int itemId, int count = 1, ShopType = ShopType::materials, CostType = CostType::ingots);

// The purchase of a quick-buy button. A screen has one beside each such button:
//
//     pill.offer(*mallItem);  or  pill.offer(itemId);      when it fills the cell
//     pill.buy();                                          at a tap
class QuickPurchase {
public:
    void offer(int id) { itemId = id; } // keeps the last currency, which is ingots at first
    void offer(const stMallItem&);      // in the entry's currency if that is ingots or gift coupons, else as above
    void buy() const;                   // sends nothing before an offer

private:
    enum Digit { ingots = 1, giftCoupons = 2 };
    int itemId = 0;
    Digit currency = ingots;
};

// The pictures of a currency, in the mall and on the rebirth pages. Empty where it has none.
struct CurrencyPictures {
    std::string_view mall, rebirth;
};
CurrencyPictures picturesOf(CostType);

void listenToPurchases(); // for installModels()

}
