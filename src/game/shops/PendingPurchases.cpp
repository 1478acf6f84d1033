#include "game/shops/PendingPurchases.h"

#include "game/items/ItemStore.h"
#include "game/shops/purchases.h"

namespace shops {

PendingPurchases::PendingPurchases() {
    scope.listen(items::ItemStore::getme().changed, [this] { checkArrivals(); });
}

void PendingPurchases::buy(int itemId, int count) {
    if (has(itemId) || !items::ItemStore::getme().isBagComplete() || !buyItemFromMall(itemId, count)) return;
    underWay.back().awaitedItem = itemId;
    Purchase& purchase = awaited[itemId];
    purchase.countOnArrival = items::ItemStore::getme().getItemCount(itemId) + count;
    // Waits one more frame: after a pause of the program, the item may have arrived, but its message not been handled yet.
    const auto timeUp = [=, this] { awaited.at(itemId).deadline = scope.everyFrame([=, this] { giveUp(itemId); }); };
    purchase.deadline = scope.every(patience, timeUp, 1);
}

// Removes old purchases, whose outcome was perhaps lost. Otherwise they would get the outcome of a later one.
void PendingPurchases::wentOut() {
    const Milliseconds now = Clock::getme().now();
    std::erase_if(underWay, [now](const Sent& each) { return now - each.at >= patience; });
    underWay.push_back({now, {}});
}

void PendingPurchases::dealtWith(bool isRefused) {
    if (underWay.empty()) return;
    const std::optional<int> item = underWay.front().awaitedItem;
    underWay.pop_front();
    if (isRefused && item) giveUp(*item);
}

void PendingPurchases::giveUp(int itemId) {
    const auto purchase = awaited.find(itemId);
    if (purchase == awaited.end()) return;
    purchase->second.deadline.stop();
    awaited.erase(purchase);
    lost(itemId);
}

// Listeners may buy again, so the arrivals are collected first.
void PendingPurchases::checkArrivals() {
    std::vector<int> complete;
    for (auto& [itemId, purchase] : awaited) {
        if (items::ItemStore::getme().getItemCount(itemId) < purchase.countOnArrival) continue;
        purchase.deadline.stop();
        complete.push_back(itemId);
    }
    for (const int itemId : complete) {
        awaited.erase(itemId);
        arrived(itemId);
    }
}

}
