/*
 * Answers a visitor's requests about the goods on the stall of his role, from a Stall that is kept
 * as state of that role. Listing only reads the offers, while taking back moves one of them to the
 * visitor. installStall registers both handlers with the realm.
 */
#include "features/items/server/Belongings.h"
#include "game/items/marketRecords.h"

namespace items::server {

namespace {

// A given role comes with one good on its stall, which nobody ever buys.
struct Stall {
    explicit Stall(const SampleRole& role) {
        if (role.given)
            offers.push_back({.item = stItem{.dwBaseID = 417, .dwCount = 5}.record(), .dwIndex = 1, .dwConsignPrice = 30});
    }
    std::vector<stAuctionItem> offers;
};

void listOffers(Visitor& visitor, const stAuctionChangePage& asked) {
    const auto& offers = visitor.role.state<Stall>().offers;
    if (asked.btType == MarketList::ownOffers) visitor.send(stAuctionItems{i32(offers.size()), 0, asked.btType, offers});
    if (asked.btType == MarketList::profit) visitor.send(stAuctionProfit{120});
}

void takeBack(Visitor& visitor, const stAuctionTakeMyItem& asked) {
    auto& offers = visitor.role.state<Stall>().offers;
    const auto offer = std::ranges::find(offers, asked.dwIndex, &stAuctionItem::dwIndex);
    // The good is given before its offer is erased, so that a failed give leaves the offer in
    // place. Neither that case nor an unknown index gets a reply.
    if (offer == offers.end() || !give(visitor, stItem::from(offer->item))) return;
    offers.erase(offer);
    visitor.send(stStallRet{1});
}

}

void installStall(Realm& realm) {
    realm.on(listOffers);
    realm.on(takeBack);
}

}
