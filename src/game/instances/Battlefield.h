#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Watched.h"

namespace instances {

// What the dialogs on the cross-server battlefield share.
struct Battlefield : One<Battlefield, Lifetime::role> {
    Watched<bool> waitingToRevive; // while the revive countdown shows
};

}
