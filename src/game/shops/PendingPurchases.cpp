#include "game/shops/PendingPurchases.h"

#include "game/items/ItemStore.h"
#include "game/shops/purchases.h"

namespace shops {

PendingPurchases::PendingPurchases() {
    scope.listen(items::ItemStore::getme().changed, [this] { checkArrivals(); });
}

void PendingPurchases::buy(int itemId, int count) {
    if (has(itemId) || !items::ItemStore::getme().isBagComplete() || !buyItemFromMall(itemId, count)) return;
    Purchase& purchase = awaited[itemId];
    purchase.countOnArrival = items::ItemStore::getme().getItemCount(itemId) + count;
    purchase.deadline = scope.after(patience, [this, itemId] {
        awaited.erase(itemId);
        lost(itemId);
    });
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
