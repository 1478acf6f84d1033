#include "game/equipment/RepeatAndBuy.h"

#include "game/items/ItemStore.h"
#include "game/items/purse.h"

namespace equipment {

namespace {

// After a lost connection the bag is empty until the server has sent its list again.
bool isBagAwaited() {
    const items::ItemStore& store = items::ItemStore::getme();
    return store.bag().size() == 0 && !store.isBagComplete();
}

}

RepeatAndBuy::RepeatAndBuy(const Scope& owner, Milliseconds interval, std::function<void()> attempt)
    : owner(owner), interval(interval), attempt(std::move(attempt)) {
    owner.listen(purchases.arrived, [this](int itemId) {
        if (itemId != awaitedItem) return;
        awaitedItem.reset();
        this->attempt();
    });
    owner.listen(purchases.lost, [this](int itemId) {
        if (itemId == awaitedItem) stop();
    });
}

void RepeatAndBuy::start() {
    if (isRunning()) return;
    ticks = owner.every(interval, [this] {
        if (!awaitedItem && !isBagAwaited()) attempt();
    });
    modeChanged();
}

void RepeatAndBuy::switchOff() {
    if (!isRunning()) return;
    ticks.stop();
    modeChanged();
}

void RepeatAndBuy::stop() {
    awaitedItem.reset();
    switchOff();
}

bool RepeatAndBuy::buy(int itemId, int count, i64 priceOfOne) {
    // An item that is on its way may have been paid for already.
    if (!purchases.has(itemId) && !items::isMoneySatisfy(priceOfOne * count)) return false;
    purchases.buy(itemId, count);
    if (purchases.has(itemId)) awaitedItem = itemId;
    return true;
}

}
