#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"

#include <deque>
#include <map>
#include <optional>

namespace shops {

// Buys items for screens that do so automatically. An item isn't bought again while it is on its way to the bag.
class PendingPurchases : public One<PendingPurchases, Lifetime::role> {
public:
    static constexpr Milliseconds patience = 5s;

    PendingPurchases();

    // Pays with ingots. Does nothing while that item is awaited, or before the whole bag has arrived.
    void buy(int itemId, int count);
    bool has(int itemId) const { return awaited.contains(itemId); }

    Signal<int> arrived, lost; // with the item's base id; a listener may buy it again

    // The server tells the outcomes in the order of the purchases, without naming the item. So call `wentOut` for every purchase
    // in the mall, and `dealtWith` for every outcome.
    void wentOut();
    void dealtWith(bool isRefused);

private:
    struct Purchase {
        int countOnArrival = 0; // the bag's count when the purchase has arrived
        Timer deadline;
    };
    struct Sent {
        Milliseconds at;
        std::optional<int> awaitedItem;
    };
    void checkArrivals();
    void giveUp(int itemId);

    std::map<int, Purchase> awaited;
    std::deque<Sent> underWay;
    Scope scope;
};

}
