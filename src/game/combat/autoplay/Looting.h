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
    Signal<> nothingLeftToPick; // emitted each time `itemToFetch` finds none, unless the bag is full

    bool checkHasItem2Pick() const; // whether the settings allow any item on the map's ground; leaves out those asked for in vain
    void startPickItem();           // begins pick-up-all mode; if it is on already or nothing is near, only shows what it is for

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
