#pragma once

#include "ui/widgets/BuyPanel.h"

namespace instances {

// Buys what a challenge lacks from the mall, for gift coupons. Its opener names the item as "ITEM" or "ITEM,COUNT".
class BuyItemInfo final : public Q8Dialog {
public:
    BuyItemInfo();

private:
    void onWish(const Wish&) override;
    ShopType shop() const;
    std::optional<i64> unitPrice() const;

    BuyPanel panel{*this, items::TYPE_NO_TIP};
    int itemId = 0;
};

}
