#include "game/items/ItemContainer.h"

#include <bitset>

namespace items {

namespace {
template <class At> const stItem* itemAt(At found, At end) { return found == end ? nullptr : &*found; }
}

const stItem* ItemContainer::find(Id64 id) const { return itemAt(std::ranges::find(held, id, &stItem::i64ItemID), end()); }

const stItem* ItemContainer::at(int slot) const {
    return itemAt(std::ranges::find(held.rbegin(), held.rend(), slot, &stItem::slot), held.rend());
}

const stItem* ItemContainer::first(int baseId) const { return itemAt(std::ranges::find(held, baseId, &stItem::dwBaseID), end()); }

int ItemContainer::count(int baseId) const {
    i64 sum = 0;
    for (const stItem& item : held)
        if (item.dwBaseID == baseId) sum += item.dwCount;
    return int(std::clamp<i64>(sum, 0, std::numeric_limits<int>::max()));
}

int ItemContainer::emptySlot(int capacity, std::span<const stItemLocation> alsoTaken) const {
    std::bitset<std::numeric_limits<u8>::max() + 1> taken; // messages have one byte for a slot
    for (const stItem& item : held) taken.set(item.location.btIndex);
    for (const stItemLocation& slot : alsoTaken) taken.set(slot.btIndex);
    for (int slot = 0; slot < std::min(capacity, int(taken.size())); ++slot)
        if (!taken[std::size_t(slot)]) return slot;
    return -1;
}

void ItemContainer::put(const stItem& item) {
    const auto old = std::ranges::find(held, item.i64ItemID, &stItem::i64ItemID);
    if (old != held.end() && old->slot() == item.slot()) {
        *old = item;
        return;
    }
    if (old != held.end()) held.erase(old);
    held.push_back(item);
}

bool ItemContainer::remove(Id64 id) {
    return std::erase_if(held, [id](const stItem& item) { return item.i64ItemID == id; }) > 0;
}

}
