#pragma once

#include "engine/network/wire.h"

// The mall's catalogue and purchases.

enum class ShopType : i8 { materials = 1, supplies = 2, skillBooks = 3, sundries = 4, timeLimited = 5 };
enum class CostType : i8 { gold = 1, ingots = 2, giftCoupons = 3, boundGold = 4, special = 5 };

struct stMallItemBase {
    u32 dwItemid;
    bool boBind;
    u32 dwPrices; // of one unit
    u32 dwDiscPrices;
    i8 btSRPCType;
    u32 dwSRPCNum; // the purchase limit of a time-limited item
    u32 dwKeepTime;
    ShopType btType;
    CostType btCostType;
    i32 nMinBuyCount; // the quantity that its cell shows
    Text<253> szRecommand;
    i8 btHot;
    i8 btLight; // its cell's glow; 0 or less for none
    bool boShow;
};
static_assert(wire::size<stMallItemBase> == 284);

struct stMallGetAllItemEncoder {
    static constexpr MsgId value{4, 63};
};
static_assert(wire::length<stMallGetAllItemEncoder> == 8);

struct stMallGetAllItemRetDecoder {
    static constexpr MsgId value{4, 60};
    List<stMallItemBase> items;
};
static_assert(wire::length<stMallGetAllItemRetDecoder> == 12);

struct stMallBuyItemEncoder {
    static constexpr MsgId value{4, 62};
    u32 dwBaseID;
    i32 nCount;
    ShopType btType;
    CostType btCostType;
};
static_assert(wire::length<stMallBuyItemEncoder> == 18);

struct stMallBuyItemRet {
    static constexpr MsgId value{4, 71};
    i32 dwPrice, dwItemId, dwCount;
};
static_assert(wire::length<stMallBuyItemRet> == 20);

// The result of a trade with an NPC or the mall.
struct stToNpcCancel {
    static constexpr MsgId value{4, 41};
    static constexpr i8 NPCTRADE_BUY_OBJECT = 1, NPCTRADE_SELL_OBJECT = 2, NPCTRADE_REPAIR_OBJECT = 4,
                        NPCTRADE_ALLREPAIR_OBJECT = 8;
    static constexpr i8 mallPurchase = 16;
    i8 btActionType;
    i8 btCancelType; // 0 for success, else an entry of the string table's "npctrade"
};
static_assert(wire::length<stToNpcCancel> == 10);
