#pragma once

#include "engine/runtime/Scope.h"
#include "game/combat/state/records.h"
#include "game/items/ground/GroundItems.h"

#include <unordered_map>

namespace combat {

// Asks the server for ground items, and acts on its answers.
class Picker : public One<Picker, Lifetime::role> {
public:
    Picker();

    void pickUp(const items::stMapItem&);

    bool m_boAutoPickError() const; // the bag is full, by our count or by the server's last answer
    void forgetRefusal() { refused = false; }
    bool isAskedInVain(const items::stMapItem&) const; // several requests for it had no result: automatic play skips it

private:
    void hear(const AvatarPickItemEndecoder&);

    struct Request {
        int baseId = 0; // kept here, since the item has left the ground when its answer comes
        int tries = 0;  // without an answer, or with one that says nothing about the item
        Milliseconds passedOverUntil{};
    };
    std::unordered_map<Id64, Request> asked;
    bool refused = false;
    Scope scope;
};

}
