#pragma once

#include "game/items/records.h"

// The players' market. Times are seconds since 1970.

struct stAuctionItem {
    stItemRecord item;
    u32 dwIndex; // identifies the offer when it is bought or taken back
    i8 btConsignType;
    Text<MAX_NAME_LEN> szName;
    u16 wType;
    u32 dwWearLevel, dwRebirthLvl;
    i8 btRare;
    u32 dwConsignPrice;
    double dwSellOnlyId, dwBuyOnlyId;
    u32 tLeftTime; // when the offer ends
    Text<MAX_NAME_LEN> szSeller;
    u32 tSellTime;
    Text<MAX_NAME_LEN> szBuyerer;
    i8 btState;
    Text<256> szSellTip;
    bool boShowSellName;
};
static_assert(wire::size<stAuctionItem> == 871);

struct stConsignLog {
    enum State : i8 { sold = 0, alsoSold = 1, returned = 2 }; // the sale log shows the same text for the first two
    Text<MAX_NAME_LEN> szItemName;                            // the part after a "_" isn't shown
    u32 opTime, dwPrice;
    Text<MAX_NAME_LEN> buyerName;
    i8 btState;
};
static_assert(wire::size<stConsignLog> == 105);

struct stAuctionSearch {
    static constexpr MsgId value{31, 1};
    static constexpr int firstJob = 100, rebirthBase = 1000;
    Text<MAX_NAME_LEN> szName;
    u16 wSubType; // the job, at least `firstJob`; for all jobs, the value of `wType`
    u16 wType;
    i8 btFuzzyQuery, btSortType;
    Text<MAX_NAME_LEN> szSeller;
    u32 dwLowLv, dwHighLv; // 0 and 0 for all; n rebirths are `rebirthBase` + n
};
static_assert(wire::length<stAuctionSearch> == 118);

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

struct stAuctionSellItem {
    static constexpr MsgId value{31, 4};
    Id64 i64Id;
    u32 dwCount;
    i8 btDays;
    u32 dwPrice, dwCost;
    Text<256> szSellTip;
    i8 btConsignType;
    bool boShowName;
};
static_assert(wire::length<stAuctionSellItem> == 287);

struct stStallRet {
    static constexpr MsgId value{31, 5};
    enum Result : i8 { offered = 0, takenBack = 1 };
    i8 dwResult;
};
static_assert(wire::length<stStallRet> == 9);

struct stAuctionBuyItem {
    static constexpr MsgId value{31, 6};
    u32 dwIndex, dwGold, tax;
    i8 btConsignType;
};
static_assert(wire::length<stAuctionBuyItem> == 21);

struct stConsignSellLog {
    static constexpr MsgId value{31, 7};
    List<stConsignLog> Logs;
};
static_assert(wire::length<stConsignSellLog> == 12);

struct stAuctionProfit {
    static constexpr MsgId value{31, 8};
    u32 myMoney; // waiting to be collected
};
static_assert(wire::length<stAuctionProfit> == 12);

struct stAuctionGetProfit {
    static constexpr MsgId value{31, 9};
};
static_assert(wire::length<stAuctionGetProfit> == 8);

struct stAuctionTakeMyItem {
    static constexpr MsgId value{31, 10};
    u32 dwIndex;
    MarketList btType;
};
static_assert(wire::length<stAuctionTakeMyItem> == 13);
