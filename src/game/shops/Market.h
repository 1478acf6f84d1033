#pragma once

#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "game/items/stItem.h"
#include "game/shops/marketRecords.h"

struct Asker;

namespace shops {

struct MarketOffer {
    items::stItem item;
    u32 index = 0; // identifies the offer when it is bought or taken back
    u32 price = 0; // of the whole stack
    u32 endsAt = 0;
};

struct MarketPage {
    std::vector<MarketOffer> offers;
    int page = 1, pages = 1; // counted from 1; `page` may exceed `pages`, since offers disappear
};

// The players' market. The server sends its lists only on request.
class Market : public One<Market, Lifetime::role> {
public:
    static constexpr int offersPerPage = 20, mostOwnOffers = 12, leastPrice = 10;
    Market();

    Watched<MarketPage> result; // of the last search
    Watched<std::vector<MarketOffer>> ownOffers;
    Watched<u32> profit; // waiting to be collected
    Watched<std::vector<stConsignLog>> saleLog;
    bool isFull() const { return ownOffers.get().size() == mostOwnOffers; }

    static void requestStallInfo(const Asker&, MarketList = MarketList::ownOffers);
    static void requestPage(const Asker&, int page); // of the last search, from 1
    static bool sell(Id64 item, int count, int price);
    static bool buy(u32 index);
    static void takeBack(u32 index);
    static void collectProfit();

private:
    void list(const stAuctionItems&);

    Scope scope;
};

// The entries of the texts "stallMsg". The comments name the values to fill in.
enum class StallMsg {
    nothingFound = 0,
    offered = 1,
    turningPage = 101,
    lastPage = 102,
    firstPage = 103,
    searchTooSoon = 104,
    takenBack = 106,
    noProfit = 107,
    logSold = 108,     // buyer, amount, item
    logReturned = 109, // item
    confirmBuy = 110,  // price, count, item
    priceTooLow = 111,
    stallFull = 112
};
std::string stallText(StallMsg);

std::string saleLogText(const stConsignLog&); // mark-up, broken after 15 visible characters

}
