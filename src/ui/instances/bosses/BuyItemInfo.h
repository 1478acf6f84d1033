#pragma once

#include "ui/widgets/BuyPanel.h"

namespace instances {

// Sells an item that the player lacks for a challenge, for gift coupons. The wish's argument is "ITEM" or "ITEM,COUNT".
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
