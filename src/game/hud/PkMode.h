#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"

#include <optional>

namespace hud {

// Requests PK modes, which decide whom the player can attack. Only the server's answer changes `MainPlayer::m_nPKModel`.
class PkMode : public One<PkMode, Lifetime::role> {
public:
    PkMode();

    static bool setpkModel(int mode);   // false: the player tapped without a connection
    Watched<bool> m_haveBindingPkModel; // the map forces a mode

private:
    static void selectPKModel(int mode);
    void crossServers();
    void bindOrRelease();

    std::optional<int> ownMode; // the player's choice, restored when no map forces a mode
    bool wasAcrossServers = false;
    // True if `m_nPKModel` is the player's choice. After a login, or a map that servers share, it may be what the last map forced.
    bool hasOwnMode = false;
    Scope scope;
};

}
