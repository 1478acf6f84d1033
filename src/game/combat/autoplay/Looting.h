#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/state/Picker.h"

namespace combat {

// Picks up the items on the main player's cell, and chooses the ground item that automatic play walks to.
class Looting : public One<Looting, Lifetime::role> {
public:
    Looting();

    // The nearest item of the best class that is in reach and may be picked up now. Null if there is none. If the bag is full,
    // only gold is fetched, because it needs no place.
    const items::stMapItem* itemToFetch();
    Signal<> nothingLeftToPick; // emitted each time `itemToFetch` finds none, unless the bag is full

    bool checkHasItem2Pick() const; // whether any item on the map may be picked up automatically
    void startPickItem();           // fetches all items in reach, or shows a notice if there are none

private:
    const items::stMapItem* bestItem(bool takesAll) const;
    void PickUpItem(MapCell);
    void tellOfFullBag();

    MainPlayer& player = MainPlayer::getme();
    AutoPlay& modes = AutoPlay::getme();
    Picker& picker = Picker::getme();
    Milliseconds nextAttempt{}, nextFullBagNotice{}, nextWaitNotice{};
    Scope scope;
};

}
