#pragma once

#include "game/items/stItem.h"

namespace items {

// The items of the bag, the warehouse or the body. Keep an item's id, not a pointer, which is valid only until the next change.
//
// If an item arrives in an occupied slot, `at` returns the new item. The old one can still be found by its id.
class ItemContainer {
public:
    const stItem* find(Id64) const;
    const stItem* at(int slot) const;
    const stItem* first(int baseId) const;
    int count(int baseId) const;                                                  // the sum of all stacks
    int emptySlot(int capacity, std::span<const stItemLocation> alsoTaken) const; // the lowest free slot; -1 if there is none

    int size() const { return int(held.size()); }
    bool empty() const { return held.empty(); }
    auto begin() const { return held.begin(); }
    auto end() const { return held.end(); }

private:
    friend class ItemStore;
    void put(const stItem&);
    bool remove(Id64);

    std::vector<stItem> held; // in the order in which they came to their slots
};

}
