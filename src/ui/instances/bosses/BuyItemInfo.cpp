/*
 * Offers one item for gift coupons. A wish sets `itemId` and fills the panel; the panel's signals
 * then buy or hide the dialog. Shop and price are worked out from `itemId` whenever they are
 * needed.
 */
#include "ui/instances/bosses/BuyItemInfo.h"

#include "game/shops/purchases.h"

namespace instances {

BuyItemInfo::BuyItemInfo() : Q8Dialog("shiyongtishi") {
    onBack([this] { hide(); });
    listen(panel.bought, [this](int count) { shops::buyItemFromMall(itemId, count, shop(), CostType::giftCoupons); });
    listen(panel.finished, [this] { hide(); });
    // The catalogue may arrive after the offer, which has no price until then.
    listen(shops::MallAllDatas::getme().changed, [this] { panel.setUnitPrice(unitPrice()); });
}

void BuyItemInfo::onWish(const Wish& wish) {
    const Fields<','> wanted{wish.argument};
    // A count of 0 becomes 1, as in "8101,0".
    const int count = std::max(wanted.number(1), 1);
    // Must precede `offer`, because `unitPrice` reads `itemId`.
    itemId = wanted.number(0);
    panel.offer({.itemId = itemId, .shownCount = count, .unitPrice = unitPrice(), .currency = CostType::giftCoupons}, count);
}

ShopType BuyItemInfo::shop() const {
    constexpr int soldAsSupply = 65;
    return itemId == soldAsSupply ? ShopType::supplies : ShopType::sundries;
}

// The price in `shop()`, or in another shop if `shop()` doesn't sell the item.
std::optional<i64> BuyItemInfo::unitPrice() const {
    const shops::MallAllDatas& mall = shops::MallAllDatas::getme();
    std::optional<shops::stMallItem> entry = mall.getItemById(shop(), itemId);
    if (!entry) entry = mall.getItem(itemId);
    return entry ? std::optional{entry->price()} : std::nullopt;
}

}
