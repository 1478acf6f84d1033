/*
 * Runs a market between the players and simulated traders. The realm holds one MarketHall with the
 * simulated sellers' offers, which players search and buy from. Each role has a Stall with its own
 * offers, which a simulated buyer may take after a delay. The proceeds stay in the stall as profit
 * until the player collects them. Offers of both kinds draw their index from the same counter in
 * MarketHall, and clients name an offer by that index.
 */
#include "game/shops/Market.h"
#include "features/shops/server/shares.h"

namespace shops::server {

namespace {

using items::stItem;
using items::server::Belongings;

constexpr u32 secondsAnHour = 3600;
// The sample offers in Stall use the indexes 0 and 1. The counter starts from here, so the first
// new offer gets 2.
constexpr u32 unsaleable = 1; // nobody buys the offers up to this index

u32 marketTime() { return u32(std::chrono::system_clock::to_time_t(Clock::getme().date())); }

// A simulated seller offers `countOffered` pieces of an item for at least `lowestPrice` ingots.
int countOffered(const stItemBase& row) { return row.maxcount > 1 ? 10 : 1; }
// The price is for the whole offer, not for a piece: a wear level of 40 gives 20 + 5 * 40 = 220
// ingots, whether the offer holds 1 piece or 10.
u32 lowestPrice(const stItemBase& row) { return 20 + 5 * u32(row.wearlvl); }
constexpr u32 priceSpread = 50;

// The offers of the simulated sellers. Sold ones are never replaced.
class MarketHall {
public:
    // Prices and times are derived from the index, so they vary without chance. The first offer
    // has index 2: it costs 14 ingots above the lowest price and ends after 3 + 10 hours and 840
    // seconds. Despite its name, tLeftTime holds the moment of the end, not a duration.
    MarketHall() {
        constexpr int goods[] = {2004,  102,   26101, 201,   26104, 26105, 619,   26106, 26107, 26108, 26109, 104,   210, 2008,
                                 2009,  2010,  2011,  2012,  2013,  26102, 26103, 501,   26201, 26202, 26203, 26204, 620, 26205,
                                 26206, 26207, 26208, 26209, 25,    26311, 26321, 26331, 26312, 617,   2007,  2016,  1401};
        for (const int baseId : goods) {
            stItem item{.dwBaseID = baseId};
            const u32 index = ++lastIndex;
            item.dwCount = countOffered(item.row());
            offers.push_back({.item = item.record(),
                              .dwIndex = index,
                              .dwConsignPrice = lowestPrice(item.row()) + index * 7 % priceSpread,
                              .tLeftTime = marketTime() + (3 + index * 5 % 21) * secondsAnHour + index * 420});
        }
    }
    // Ends those whose time is over.
    std::vector<stAuctionItem>& current() {
        // Done at each access, so no timer is needed to end offers. It may move the elements, so
        // iterators from an earlier call must not be kept.
        std::erase_if(offers, [now = marketTime()](const stAuctionItem& offer) { return offer.tLeftTime <= now; });
        return offers;
    }
    // Also advanced by putOnSale, which keeps players' offers apart from each other and from the
    // simulated ones.
    u32 lastIndex = unsaleable;

private:
    std::vector<stAuctionItem> offers;
};

struct Stall {
    explicit Stall(const SampleRole& role) {
        if (!role.given) return;
        offers = {{.item = stItem{.dwBaseID = 417, .dwCount = 5}.record(), .dwIndex = 0, .dwConsignPrice = 30},
                  {.item = stItem{.dwBaseID = 2005, .dwCount = 1}.record(), .dwIndex = unsaleable, .dwConsignPrice = 60}};
        profit = 120;
        log = {{"青锋剑_1级", marketTime() - 2 * secondsAnHour, profit, "沈听澜", stConsignLog::sold},
               {"铜戒指", marketTime() - 30 * secondsAnHour, 0, "", stConsignLog::returned}};
    }
    std::vector<stAuctionItem> offers;
    u32 profit = 0;
    std::vector<stConsignLog> log; // the newest first
    stAuctionSearch search{};
    // The result page shown last, counted from 0. A purchase shows it again.
    int page = 0;
};

int marketKindOf(const stItemBase& row) {
    constexpr int potions = 800, forStrengthening = 400, others = 900, usable = 1, material = 7;
    // The added 1 keeps subtype 0 apart from the search kind 0, which finds everything.
    if (items::isEquip(row)) return row.subtype + 1;
    return row.type == usable ? potions : row.type == material ? forStrengthening : others;
}

bool isFoundBy(const stAuctionSearch& search, const stItemBase& row) {
    // Items with a rebirth level are ranked from rebirthBase upwards, so a single range of levels
    // can cover both sorts.
    const u32 level = u32(row.rebirthlvl > 0 ? search.rebirthBase + row.rebirthlvl : row.wearlvl);
    // When the two fields differ, wSubType carries a job as a multiple of firstJob: an item for
    // job 2 matches 2 * firstJob. Items with job 0 suit any job. A dwHighLv of 0 means that the
    // level doesn't matter.
    const bool asksJob = search.wSubType != search.wType;
    return (search.wType == 0 || search.wType == marketKindOf(row)) &&
           (!asksJob || row.job == 0 || row.job * search.firstJob == search.wSubType) &&
           (search.dwHighLv == 0 || (search.dwLowLv <= level && level <= search.dwHighLv));
}

void tellResultPage(Visitor& visitor, int page) {
    Stall& stall = visitor.role.state<Stall>();
    std::vector<stAuctionItem> found;
    for (const stAuctionItem& offer : visitor.realm.state<MarketHall>().current())
        if (isFoundBy(stall.search, stItem::from(offer.item).row())) found.push_back(offer);
    const int total = int(found.size());
    // Brings the page into range, so that buying the last offer of the last page shows the page
    // before it. Taking 1 from the total keeps an exactly full page from adding an empty one, and
    // an empty result gives page 0.
    stall.page = std::clamp(page, 0, std::max(total - 1, 0) / Market::offersPerPage);
    const int first = stall.page * Market::offersPerPage;
    stAuctionItems answer{total, stall.page, MarketList::searchResult};
    answer.items.assign(found.begin() + first, found.begin() + std::min(first + Market::offersPerPage, total));
    visitor.send(answer);
}

// The page matters for search results alone. The other lists are sent whole.
void tellMarketList(Visitor& visitor, MarketList list, int page = 0) {
    const Stall& stall = visitor.role.state<Stall>();
    switch (list) {
    case MarketList::searchResult: return tellResultPage(visitor, page);
    case MarketList::ownOffers: return visitor.send(stAuctionItems{i32(stall.offers.size()), 0, list, stall.offers});
    case MarketList::profit: return visitor.send(stAuctionProfit{stall.profit});
    case MarketList::saleLog: return visitor.send(stConsignSellLog{stall.log});
    }
}

// Buyers pay up to twice the highest price that simulated sellers ask for.
bool isTooDear(const stAuctionItem& offer) {
    const stItem item = stItem::from(offer.item);
    // Both sides are multiplied out to compare prices per piece without division. For a stackable
    // item of wear level 0, sellers ask up to about 70 ingots for 10 pieces, so buyers pay up to
    // 140 for 10. For 5 pieces the limit is 70 ingots: 70 * 10 = 2 * 70 * 5.
    const i64 mostPaid = 2 * i64{lowestPrice(item.row()) + priceSpread} * item.dwCount;
    return i64{offer.dwConsignPrice} * countOffered(item.row()) > mostPaid;
}

void findBuyer(Visitor& visitor, u32 index) {
    Stall& stall = visitor.role.state<Stall>();
    // Looked up again by index, because the player may have taken the offer back while the timer
    // ran.
    const auto offer = std::ranges::find(stall.offers, index, &stAuctionItem::dwIndex);
    if (offer == stall.offers.end() || isTooDear(*offer)) return;
    stall.profit += offer->dwConsignPrice;
    stall.log.insert(stall.log.begin(),
                     {stItem::from(offer->item).row().name, marketTime(), offer->dwConsignPrice, "顾长风", stConsignLog::sold});
    // Must follow the lines above, which still read the offer through the iterator.
    stall.offers.erase(offer);
    for (const MarketList list : {MarketList::ownOffers, MarketList::profit, MarketList::saleLog}) tellMarketList(visitor, list);
}

// Makes a single attempt. An offer that is too dear stays in the stall, and is tried again when
// the realm's `emptied` event next comes for this player.
void awaitBuyer(Visitor& visitor, u32 index) {
    visitor.after(10s, [&visitor, index] { findBuyer(visitor, index); });
}

void putOnSale(Visitor& visitor, const stAuctionSellItem& asked) {
    Stall& stall = visitor.role.state<Stall>();
    stItem* stack = visitor.role.state<Belongings>().find(asked.i64Id, items::TYPE_BAG);
    const int count = int(asked.dwCount);
    // Bound items can't be sold. A count too large for int turns negative in the cast above and is
    // refused here as well.
    if (!stack || stack->btBinding != 0 || count < 1 || count > stack->dwCount) return;
    if (stall.offers.size() >= Market::mostOwnOffers) return;

    // A copy, so that the offer can have its own count while take reduces the original stack.
    stItem offered = *stack;
    offered.dwCount = count;
    const u32 index = ++visitor.realm.state<MarketHall>().lastIndex;
    stall.offers.push_back({.item = offered.record(), .dwIndex = index, .dwConsignPrice = asked.dwPrice});
    items::server::take(visitor, *stack, count);
    visitor.send(stStallRet{stStallRet::offered});
    awaitBuyer(visitor, index);
}

void takeBack(Visitor& visitor, const stAuctionTakeMyItem& asked) {
    auto& offers = visitor.role.state<Stall>().offers;
    const auto offer = std::ranges::find(offers, asked.dwIndex, &stAuctionItem::dwIndex);
    if (offer == offers.end()) return;
    // The offer is erased after the bag has accepted the item. With a full bag it stays in the
    // stall.
    if (!items::server::give(visitor, stItem::from(offer->item))) return visitor.notice("背包空间不足");
    offers.erase(offer);
    visitor.send(stStallRet{stStallRet::takenBack});
}

void buyOffer(Visitor& visitor, const stAuctionBuyItem& asked) {
    // This call removes ended offers first, so one that ran out while the player looked at it is
    // reported as gone and the page is refreshed.
    auto& offers = visitor.realm.state<MarketHall>().current();
    const auto offer = std::ranges::find(offers, asked.dwIndex, &stAuctionItem::dwIndex);
    u32& ingots = visitor.role.state<Belongings>().money;
    if (offer == offers.end()) {
        visitor.notice("该物品已下架");
        return tellResultPage(visitor, visitor.role.state<Stall>().page);
    }
    // The charge below can't wrap below zero after this check, and it waits until the bag has
    // taken the item.
    if (ingots < offer->dwConsignPrice) return visitor.notice("元宝不足");
    if (!items::server::give(visitor, stItem::from(offer->item))) return visitor.notice("背包空间不足");
    ingots -= offer->dwConsignPrice;
    offers.erase(offer);
    items::server::tellBaseValues(visitor);
    visitor.notice("购买成功");
    tellResultPage(visitor, visitor.role.state<Stall>().page);
}

void payProfit(Visitor& visitor, const stAuctionGetProfit&) {
    // The exchange empties the profit as it is read, so a repeated request adds 0.
    visitor.role.state<Belongings>().money += std::exchange(visitor.role.state<Stall>().profit, 0);
    items::server::tellBaseValues(visitor);
    tellMarketList(visitor, MarketList::profit);
}

}

void installMarket(Realm& realm) {
    realm.listen(realm.emptied, [](Visitor& visitor) { // the buyers' timers ended with the previous connection
        for (const stAuctionItem& offer : visitor.role.state<Stall>().offers)
            if (offer.dwIndex > unsaleable) awaitBuyer(visitor, offer.dwIndex);
    });
    realm.on([](Visitor& visitor, const stAuctionSearch& asked) {
        // Kept in the stall, because later page requests carry no search terms of their own to
        // tellResultPage.
        visitor.role.state<Stall>().search = asked;
        tellResultPage(visitor, 0);
    });
    realm.on([](Visitor& visitor, const stAuctionChangePage& asked) { tellMarketList(visitor, asked.btType, asked.nPage); });
    realm.on(putOnSale);
    realm.on(takeBack);
    realm.on(buyOffer);
    realm.on(payProfit);
}

}
