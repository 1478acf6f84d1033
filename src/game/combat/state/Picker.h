#pragma once

#include "engine/runtime/Scope.h"
#include "game/combat/state/records.h"
#include "game/items/ground/GroundItems.h"

#include <unordered_map>

namespace combat {

// Asks the server for ground items, and handles its answers.
class Picker : public One<Picker, Lifetime::role> {
public:
    Picker();

    void pickUp(const items::stMapItem&);

    bool m_boAutoPickError() const;                  // the bag is full, by the client's count or by the server's last answer
    bool hasPlaceFor(const items::stMapItem&) const; // gold needs none in the bag, but the server may have refused it
    void forgetRefusal() { refused = false; }
    // Several requests for it had no result, or it is gold and he can carry no more. Automatic play skips it.
    bool isAskedInVain(const items::stMapItem&) const;

private:
    void hear(const AvatarPickItemEndecoder&);

    struct Request {
        int baseId = 0; // kept here, because the item has left the ground when the answer comes
        int tries = 0;
        Milliseconds passedOverUntil{};
    };
    std::unordered_map<Id64, Request> asked;
    bool refused = false;
    bool hasMostGold = false, hasMostBoundGold = false; // as much as he can carry
    Scope scope;
};

}
