#pragma once

#include "game/creatures/roleModels.h"
#include "game/items/ItemContainer.h"

namespace items {

// Why `bagNews` reports an item in the bag.
enum class BagNews {
    listed,   // it is part of a list
    moved,    // it has come from the body or the warehouse
    added,    // it is new
    updated,  // it was in the bag, and all its values are new
    recounted // its stack has grown or shrunk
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
    std::vector<Move> moves; // the requested moves that the server hasn't answered
};

// What the player owns. Only the server's messages change it; the player's actions are requests.
// Items without a row in the item table are not kept.
class ItemStore : Told<OwnedItems>, public One<ItemStore, Lifetime::role> {
public:
    static constexpr int MAX_STORE_ITEM_NUM = 80;

    ItemStore();

    const ItemContainer& bag() const { return inBag; }
    const ItemContainer& warehouse() const { return inWarehouse; }
    const ItemContainer& worn() const { return onBody; } // by wear position: the player's, its runes and its heroes'

    int getItemCount(int baseId) const { return inBag.count(baseId); }
    const stItem* getbasestItem(int baseId) const { return inBag.first(baseId); }
    const stItem* getEquipByWearPos(int position) const { return onBody.at(position); }

    int capacity() const { return COUNT_MAX; } // of the bag
    void setCapacity(int);
    bool isBagFull() const { return getLeftCnt() <= 0; }
    int getLeftCnt() const { return COUNT_MAX - inBag.size(); }
    // The lowest slot that is neither taken nor promised to an item on its way; -1 when none is free.
    int getEmptyBagPosition() const { return emptySlot(TYPE_BAG, inBag, COUNT_MAX); }
    int getEmptyStorePosition() const { return emptySlot(TYPE_STORE, inWarehouse, MAX_STORE_ITEM_NUM); }
    void moveAsked(Id64 item, stItemLocation to) { moves.push_back({item, to}); }
    bool isPuttingOn() const;   // the server hasn't answered yet what the player puts on
    bool isBagComplete() const; // the whole bag has arrived since this login, or is no longer awaited
    bool hasHolyPair() const;   // two equal pieces that the forge can combine

    void requestStoreItems(); // asks for the warehouse's items; only the first call after a login does

    Signal<> changed;                       // after each message that changed anything. Screens listen with a Redraw
    Signal<const stItem&, BagNews> bagNews; // emitted after the bag has changed
    Signal<int> leftBag;                    // the base id of a whole stack that was deleted, moved or worn
    Signal<const stItem&> putOn;            // also for each item of the worn list

    // The server's messages.
    void list(const BagItemListDecoder&);
    void update(int position, const stItem&);
    void remove(int position, Id64);
    void recount(int position, Id64, int count);
    void move(Id64, stItemLocation source, stItemLocation destination);
    void moveAnswered(Id64); // the answer to a requested move, whether or not the item has moved

private:
    int emptySlot(ContainerType, const ItemContainer&, int capacity) const;
    void addItem(const stItem&, BagNews);
    void wear(const stItem&);
    void takeFromBag(Id64);

    int COUNT_MAX = 120;
    Scope scope;
};

}
