#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"

#include <optional>

namespace hud {

// Asks for PK modes, for the player and for the maps that want one. Only the server's answer changes `MainPlayer::m_nPKModel`.
class PkMode : public One<PkMode, Lifetime::role> {
public:
    PkMode();

    static bool setpkModel(int mode);   // false when the player's choice was refused
    Watched<bool> m_haveBindingPkModel; // the map forces a mode, and the player may not choose

private:
    static void selectPKModel(int mode);
    void crossServers();
    void bindOrRelease();

    std::optional<int> ownMode; // kept over a chain of forced maps
    bool wasAcrossServers = false;
    Scope scope;
};

}
