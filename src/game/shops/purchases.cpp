/*
 * Orders items from the mall, by a message or through a script, and handles the outcomes. Both
 * ways report an order to PendingPurchases once it is out, since outcomes are matched to orders by
 * their sequence alone.
 */
#include "game/shops/purchases.h"

#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/creatures/sounds.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/sdk/channelSdk.h"
#include "game/shops/PendingPurchases.h"

namespace shops {

bool buyItemFromMall(int itemId, int count, ShopType shop, CostType currency) {
    // An order that wasn't sent gets no outcome, so it must not be queued, or it would take the
    // outcome of the next one.
    const bool isOut = orderMore(stMallBuyItemEncoder{u32(itemId), count, shop, currency});
    if (isOut) PendingPurchases::getme().wentOut();
    return isOut;
}

void QuickPurchase::offer(const stMallItem& entry) {
    itemId = entry.itemId();
    // The digits aren't the values of CostType: ingots are 2 there and 1 here, so a cast would
    // name the wrong currency.
    if (entry.costType() == CostType::ingots) currency = ingots;
    else if (entry.costType() == CostType::giftCoupons) currency = giftCoupons;
}

// Item 619 for gift coupons is requested as "goumai_sys,6192".
void QuickPurchase::buy() const {
    // The scripts take the last digit of the request's name as the currency.
    if (itemId > 0 && orderMore("goumai_sys," + std::to_string(itemId) + std::to_string(currency)))
        PendingPurchases::getme().wentOut();
}

CurrencyPictures picturesOf(CostType currency) {
    switch (currency) {
    case CostType::gold: return {"shop_pic_texj", "hero_tq"};
    case CostType::ingots: return {"shop_pic_texk", "hero_rmbicon"};
    case CostType::giftCoupons: return {"shop_pic_texbk", "hero_rmblockicon"};
    case CostType::boundGold: return {"shop_pic_texbj", "hero_tqlock"};
    case CostType::special: return {"shop_pic_sd", ""};
    }
    return {};
}

void listenToPurchases() {
    MsgProc& messages = MsgProc::getme();
    messages.on([](const stToNpcCancel& outcome) {
        // Trades with NPCs use the same message. Their outcomes must not take a mall purchase from
        // the queue.
        if (outcome.btActionType != stToNpcCancel::mallPurchase) return;
        PendingPurchases::getme().dealtWith(outcome.btCancelType != 0);
        if (outcome.btCancelType == 0) playSound("sound_sys_buy");
        else notice(text("npctrade", outcome.btCancelType));
    });
    messages.on([](const stMallBuyItemRet& bought) {
        channelSdk::getme().uploadItemInfo(bought.dwItemId, bought.dwCount, bought.dwPrice);
    });
}

}
