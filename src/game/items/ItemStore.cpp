#include "game/items/ItemStore.h"

#include "engine/config/BdfManager.h"
#include "engine/network/TcpSock.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace items {

namespace {

const std::string& bagOverflows() { return text("system", 31); }
const std::string& bagIsFull() { return text("bossTreasure", 0); }

constexpr Milliseconds longestWait = 10s; // for an answer

bool isHolyMaterial(const stItemBase& row) {
    return isEquip(row) && row.rebirthlvl >= 2 && (row.quality == QUALITY_GOD || row.quality == QUALITY_SAINT);
}

}

ItemStore::ItemStore() {
    onRelogin(scope, [this] { changed(); });
    scope.listen(changed, [] { Answers::getme().told(); });
}

void ItemStore::setCapacity(int count) {
    COUNT_MAX = std::max(count, 0);
    changed();
}

int ItemStore::emptySlot(ContainerType type, const ItemContainer& container, int capacity) const {
    std::vector<stItemLocation> taken;
    for (const auto& [_, place] : unknown)
        if (place.btLocation == type) taken.push_back(place);
    std::vector<stItemLocation> takenSoon = taken;
    for (const Move& move : moves)
        if (move.to.btLocation == type) takenSoon.push_back(move.to);
    const int slot = container.emptySlot(capacity, takenSoon);
    return slot >= 0 ? slot : container.emptySlot(capacity, taken);
}

void ItemStore::noteIfUnknown(const stItem& item, int position) {
    if (item.ItemBase()) return;
    unknown[item.i64ItemID] = {u8(position), 0, item.location.btIndex};
    logIfUnknown(item.dwBaseID);
}

void ItemStore::moveAsked(Id64 item, stItemLocation to) {
    moveAnswered(item); // only the last request counts
    moves.push_back({item, to});
    scope.after(longestWait, [this] {
        std::erase_if(moves, [now = Clock::getme().now()](const Move& move) { return now - move.askedAt >= longestWait; });
    });
}

void ItemStore::moveAnswered(Id64 item) {
    std::erase_if(moves, [item](const Move& move) { return move.item == item; });
}

bool ItemStore::isPuttingOn() const {
    return std::ranges::any_of(moves, [](const Move& move) { return move.to.btLocation == TYPE_EQUIP; });
}

const stItemLocation* ItemStore::promisedTo(Id64 item) const {
    const auto move = std::ranges::find(moves, item, &Move::item);
    return move == moves.end() ? nullptr : &move->to;
}

const stItem* ItemStore::wornSoon(int position) const {
    const stItem* worn = getEquipByWearPos(position);
    for (const Move& move : moves) {
        const bool isTarget = move.to.btLocation == TYPE_EQUIP && move.to.btIndex == position;
        if (const stItem* coming = isTarget ? inBag.find(move.item) : nullptr) worn = coming;
        else if (worn && worn->i64ItemID == move.item && !isTarget) worn = nullptr;
    }
    return worn;
}

bool ItemStore::hasHolyPair() const {
    return std::ranges::any_of(
        inBag, [this](const stItem& item) { return isHolyMaterial(item.row()) && inBag.first(item.dwBaseID) != &item; });
}

// Some servers send no list for an empty bag.
bool ItemStore::isBagComplete() const { return hasWholeBag || Clock::getme().now() - bagAwaitedSince >= longestWait; }

void ItemStore::requestStoreItems() {
    if (!std::exchange(isRequestStore, true)) ask(scope, BagItemListDecoder{.btPosition = TYPE_STORE});
}

void ItemStore::addItem(const stItem& item, BagNews why) {
    if (item.ItemBase()) {
        // Only new items are checked, because after a login the capacity may arrive later than the list of items.
        if (why == BagNews::added && inBag.size() > COUNT_MAX) return notice(bagOverflows());
        inBag.put(item);
        bagNews(item, why);
    }
    if (isBagFull()) notice(bagIsFull());
}

void ItemStore::takeFromBag(Id64 id) {
    const stItem* held = inBag.find(id);
    if (!held) return;
    const int baseId = held->dwBaseID;
    inBag.remove(id);
    leftBag(baseId);
}

void ItemStore::wear(const stItem& item) {
    if (!item.ItemBase()) return;
    onBody.put(item);
    putOn(item);
}

// Worn items stay worn if a new list lacks them.
void ItemStore::list(const BagItemListDecoder& m) {
    const bool begins = m.btType == BagItemListDecoder::first || m.btType == BagItemListDecoder::whole;
    const bool ends = m.btType == BagItemListDecoder::last || m.btType == BagItemListDecoder::whole;
    if (begins) std::erase_if(unknown, [&](const auto& each) { return each.second.btLocation == m.btPosition; });
    if (begins && m.btPosition == TYPE_STORE) inWarehouse = {};
    if (begins && m.btPosition == TYPE_BAG) {
        inBag = {};
        hasWholeBag = false;
        bagAwaitedSince = Clock::getme().now();
    }
    for (const stItemRecord& record : m.items) {
        const stItem item = stItem::from(record);
        noteIfUnknown(item, m.btPosition);
        if (m.btPosition == TYPE_EQUIP) wear(item);
        else if (m.btPosition == TYPE_BAG) addItem(item, BagNews::listed);
        else if (m.btPosition == TYPE_STORE && item.ItemBase()) inWarehouse.put(item);
    }
    if (ends && m.btPosition == TYPE_BAG) hasWholeBag = true;
    changed();
}

// Updates for the warehouse are ignored.
void ItemStore::update(int position, const stItem& item) {
    noteIfUnknown(item, position);
    if (position == TYPE_BAG) {
        const bool wasWorn = onBody.remove(item.i64ItemID); // true for a worn piece that another one has replaced
        if (item.ItemBase() && inBag.find(item.i64ItemID)) {
            inBag.put(item);
            bagNews(item, BagNews::updated);
        } else if (item.ItemBase()) {
            addItem(item, wasWorn ? BagNews::moved : BagNews::added);
        }
    } else if (position == TYPE_EQUIP) {
        takeFromBag(item.i64ItemID);
        const stItem* displaced = isHeroEquipPos(item.slot()) ? nullptr : onBody.at(item.slot());
        if (displaced && item.ItemBase()) onBody.remove(displaced->i64ItemID);
        wear(item);
    }
    changed();
}

void ItemStore::remove(int position, Id64 id) {
    unknown.erase(id);
    if (position == TYPE_EQUIP) onBody.remove(id);
    if (position == TYPE_BAG || position == TYPE_STORE) takeFromBag(id);
    if (position == TYPE_STORE) inWarehouse.remove(id);
    changed();
}

// A stack of 0 stays until the server deletes it.
void ItemStore::recount(int position, Id64 id, int count) {
    if (position != TYPE_BAG && position != TYPE_STORE) return;
    ItemContainer& container = position == TYPE_BAG ? inBag : inWarehouse;
    const stItem* held = container.find(id);
    if (!held) return;
    stItem item = *held;
    item.dwCount = count;
    container.put(item);
    if (position == TYPE_BAG) bagNews(item, BagNews::recounted);
    changed();
}

// Moves an item between the bag and the body or the warehouse. For moves within a container, the server sends updates.
void ItemStore::move(Id64 id, stItemLocation source, stItemLocation destination) {
    if (const auto it = unknown.find(id); it != unknown.end()) it->second = destination;
    const int to = destination.btLocation;
    ItemContainer* from = nullptr;
    if (to == TYPE_EQUIP || to == TYPE_STORE) from = &inBag;
    else if (to == TYPE_BAG && source.btLocation == TYPE_EQUIP) from = &onBody;
    else if (to == TYPE_BAG && source.btLocation == TYPE_STORE) from = &inWarehouse;
    const stItem* held = from ? from->find(id) : nullptr;
    if (!held) return;

    stItem item = *held;
    item.location = destination;
    if (from == &inBag) takeFromBag(id);
    else from->remove(id);
    if (to == TYPE_EQUIP) wear(item);
    else if (to == TYPE_STORE) inWarehouse.put(item);
    else addItem(item, BagNews::moved);
    changed();
}

}
