#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"

#include <deque>
#include <map>
#include <optional>

namespace shops {

// Material that a screen has bought automatically and that hasn't reached the bag yet. An item isn't bought again meanwhile, also not by
// a dialog that is closed and opened again.
class PendingPurchases : public One<PendingPurchases, Lifetime::role> {
public:
    static constexpr Milliseconds patience = 5s;

    PendingPurchases();

    // Pays with ingots. Does nothing while that item is awaited, or while the server hasn't sent the whole bag.
    void buy(int itemId, int count);
    bool has(int itemId) const { return awaited.contains(itemId); }

    Signal<int> arrived, lost; // with the item's base id, which may be bought again by then

    // The outcome of a purchase doesn't name its item. The outcomes arrive in the order of the purchases, so purchases that the player makes
    // himself are noted here too.
    void wentOut();
    void dealtWith(bool isRefused);

private:
    struct Purchase {
        int countOnArrival = 0; // in the bag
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
