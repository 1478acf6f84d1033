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

private:
    void hear(const AvatarPickItemEndecoder&);

    std::unordered_map<Id64, int> asked; // base ids: the item has left the ground when its answer comes
    bool refused = false;
    Scope scope;
};

}
