#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "game/creatures/BaseCreature.h"
#include "game/map/gamemap.h"

namespace quests {

// Leads the player to the statue of the city's lord. Needs a main player.
class Worship : public One<Worship, Lifetime::role> {
public:
    static constexpr int map = gamemap::MAP_ASHVEL_ID;
    static constexpr const char* spot = "findpoint`1003`62`82`";
    Worship();

    // Teleports first, unless the statue or its place is near. Returns false if the teleport was refused.
    bool go(const std::string& command = spot);

    // While it is set, the statue is visited each time it comes into sight. The worship dialog clears it.
    Watched<bool> m_bNpcMsg_7002;

private:
    void lookForStatue();

    bool statueWasInSight = false;
    Timer looking;
    Scope scope;
};

}
