#pragma once

#include "game/items/records.h"

// The players' market, as far as the bag's stall page needs it.

struct stAuctionItem {
    stItemRecord item;
    u32 dwIndex; // of the offer: what buying and taking back go by
    i8 btConsignType;
    Text<MAX_NAME_LEN> szName;
    u16 wType;
    u32 dwWearLevel, dwRebirthLvl;
    i8 btRare;
    u32 dwConsignPrice;
    double dwSellOnlyId, dwBuyOnlyId;
    u32 tLeftTime; // when the offer ends, in seconds since 1970
    Text<MAX_NAME_LEN> szSeller;
    u32 tSellTime;
    Text<MAX_NAME_LEN> szBuyerer;
    i8 btState;
    Text<256> szSellTip;
    bool boShowSellName;
};
static_assert(wire::size<stAuctionItem> == 871);

enum class MarketList : i8 { searchResult = 0, ownOffers = 3, profit = 4, saleLog = 7 };

struct stAuctionChangePage {
    static constexpr MsgId value{31, 2};
    i32 nPage; // from 0
    MarketList btType;
};
static_assert(wire::length<stAuctionChangePage> == 13);

struct stAuctionItems {
    static constexpr MsgId value{31, 3};
    i32 nTotalSize, nCurPage;
    MarketList nType;
    List<stAuctionItem> items;
};
static_assert(wire::length<stAuctionItems> == 21);

struct stStallRet {
    static constexpr MsgId value{31, 5};
    i8 dwResult;
};
static_assert(wire::length<stStallRet> == 9);

struct stAuctionProfit {
    static constexpr MsgId value{31, 8};
    u32 myMoney; // waiting to be collected
};
static_assert(wire::length<stAuctionProfit> == 12);

struct stAuctionTakeMyItem {
    static constexpr MsgId value{31, 10};
    u32 dwIndex;
    MarketList btType;
};
static_assert(wire::length<stAuctionTakeMyItem> == 13);
