#pragma once

#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/state/Picker.h"

namespace combat {

// Picks up what lies under the main player's feet, and says which ground item automatic play shall walk to.
class Looting : public One<Looting, Lifetime::role> {
public:
    Looting();

    // The nearest item of the best class, in reach and free to be picked up. Null with a full bag; pick-up-all mode then tells the player.
    const items::stMapItem* itemToFetch();
    Signal<> nothingLeftToPick; // in each pass that looks for an item and finds none, unless the bag is full

    bool checkHasItem2Pick() const; // whether any item on the map's ground is one that the settings allow
    void startPickItem();           // Begins pick-up-all mode, or tells what it is for when there is nothing to fetch.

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
