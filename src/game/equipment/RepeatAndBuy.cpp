#include "game/equipment/RepeatAndBuy.h"

#include "game/items/ItemStore.h"
#include "game/shops/purchases.h"

namespace equipment {

RepeatAndBuy::RepeatAndBuy(Milliseconds interval, std::function<void()> attempt)
    : interval(interval), attempt(std::move(attempt)) {
    scope.listen(items::ItemStore::getme().changed, [this] { checkArrival(); });
}

void RepeatAndBuy::start() {
    if (isRunning()) return;
    ticks = scope.every(interval, [this] {
        if (isBuying()) attemptFollows = true;
        else attempt();
    });
    modeChanged();
}

void RepeatAndBuy::switchOff() {
    if (!isRunning()) return;
    ticks.stop();
    modeChanged();
}

void RepeatAndBuy::stop() {
    attemptFollows = false;
    switchOff();
}

void RepeatAndBuy::buy(int itemId, int count) {
    attemptFollows = true;
    if (isBuying()) return;
    awaitedItem = itemId;
    awaitedCount = items::ItemStore::getme().getItemCount(itemId) + count;
    deadline = scope.after(patience, [this] { stop(); });
    shops::buyItemFromMall(itemId, count);
}

void RepeatAndBuy::checkArrival() {
    if (!isBuying() || items::ItemStore::getme().getItemCount(awaitedItem) < awaitedCount) return;
    deadline.stop();
    if (std::exchange(attemptFollows, false)) attempt();
}

}
