#pragma once

#include "game/creatures/roleModels.h"
#include "game/items/ItemContainer.h"

#include <map>

namespace items {

// Why `bagNews` reports an item in the bag.
enum class BagNews {
    listed, // in a list of the bag's items
    moved,  // from the body or the warehouse
    added,
    updated,  // already in the bag; any of its values may have changed
    recounted // already in the bag; only its count has changed
};
constexpr bool hasEntered(BagNews news) { return news <= BagNews::added; }

struct OwnedItems {
    ItemContainer inBag, inWarehouse, onBody;
    bool hasWholeBag = false, isRequestStore = false;
    Milliseconds bagAwaitedSince = Clock::getme().now();

    struct Move {
        Id64 item;
        stItemLocation to;
        Milliseconds askedAt = Clock::getme().now();
    };
    std::vector<Move> moves;                // requested, and not answered yet
    std::map<Id64, stItemLocation> unknown; // where the items without a row in the item table lie: they take slots too
};

// What the player owns. Only the server's messages change it. Items without a row in the item table are not kept.
class ItemStore : Told<OwnedItems>, public One<ItemStore, Lifetime::role> {
public:
    static constexpr int MAX_STORE_ITEM_NUM = 80;

    ItemStore();

    const ItemContainer& bag() const { return inBag; }
    const ItemContainer& warehouse() const { return inWarehouse; }
    const ItemContainer& worn() const { return onBody; } // includes the heroes' pieces; a slot is a `WearPosition`

    int getItemCount(int baseId) const { return inBag.count(baseId); }
    const stItem* getbasestItem(int baseId) const { return inBag.first(baseId); }
    const stItem* getEquipByWearPos(int position) const { return onBody.at(position); }
    const stItem* wornSoon(int position) const; // when the server has answered all moves

    int capacity() const { return COUNT_MAX; } // of the bag
    void setCapacity(int);
    bool isBagFull() const { return getLeftCnt() <= 0; }
    int getLeftCnt() const { return COUNT_MAX - inBag.size(); }
    // The lowest free slot; -1 if there is none.
    int getEmptyBagPosition() const { return emptySlot(TYPE_BAG, inBag, COUNT_MAX); }
    int getEmptyStorePosition() const { return emptySlot(TYPE_STORE, inWarehouse, MAX_STORE_ITEM_NUM); }
    void moveAsked(Id64 item, stItemLocation to);
    const stItemLocation* promisedTo(Id64 item) const; // null unless a request to move it waits for its answer
    bool isPuttingOn() const;                          // a request to put something on waits for its answer
    bool isBagComplete() const;                        // false while the bag's items are still arriving after a login
    bool hasHolyPair() const;                          // two equal pieces that the forge can combine

    void requestStoreItems(); // asks for the warehouse's items, once per login

    Signal<> changed; // may be emitted often in a frame: use a Redraw to update a screen
    Signal<const stItem&, BagNews> bagNews;
    Signal<int> leftBag;         // the base id of an item that was deleted, stored or put on
    Signal<const stItem&> putOn; // also emitted for each item in the list of worn items

    // Only for the server's messages.
    void list(const BagItemListDecoder&);
    void update(int position, const stItem&);
    void remove(int position, Id64);
    void recount(int position, Id64, int count);
    void move(Id64, stItemLocation source, stItemLocation destination);
    void moveAnswered(Id64); // also if the move was refused

private:
    int emptySlot(ContainerType, const ItemContainer&, int capacity) const;
    void noteIfUnknown(const stItem&, int position);
    void addItem(const stItem&, BagNews);
    void wear(const stItem&);
    void takeFromBag(Id64);

    int COUNT_MAX = 120;
    Scope scope;
};

}
