#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"

#include <optional>

namespace hud {

// Requests PK modes (whom attacks spare), for the player and for the maps that force one. Only the server's answer changes `MainPlayer::m_nPKModel`.
class PkMode : public One<PkMode, Lifetime::role> {
public:
    PkMode();

    static bool setpkModel(int mode);   // false when the player's choice was refused
    Watched<bool> m_haveBindingPkModel; // the map forces a mode, and the player may not choose

private:
    static void selectPKModel(int mode);
    void crossServers();
    void bindOrRelease();

    std::optional<int> ownMode; // his choice before a map forced a mode; requested again when no map does
    bool wasAcrossServers = false;
    Scope scope;
};

}
