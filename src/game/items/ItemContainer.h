#pragma once

#include "game/items/stItem.h"

namespace items {

// The items of the bag, the warehouse or the body. Pointers into it are valid until its next change: remember an item by its id.
//
// If an item arrives in an occupied slot, `at` returns the new one. The other can be found by its id until the server moves it.
class ItemContainer {
public:
    const stItem* find(Id64) const;
    const stItem* at(int slot) const;
    const stItem* first(int baseId) const;
    int count(int baseId) const;                                                      // over all its stacks
    int emptySlot(int capacity, std::span<const stItemLocation> promised = {}) const; // the lowest; -1 when there is none

    int size() const { return int(held.size()); }
    bool empty() const { return held.empty(); }
    auto begin() const { return held.begin(); }
    auto end() const { return held.end(); }

private:
    friend class ItemStore;
    void put(const stItem&); // replaces the item with the same id, if there is one
    bool remove(Id64);

    std::vector<stItem> held; // in the order in which they came to their slots
};

}
