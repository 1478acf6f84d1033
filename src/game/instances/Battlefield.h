#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Watched.h"

namespace instances {

// State that the dialogs of the cross-server battlefield share.
struct Battlefield : One<Battlefield, Lifetime::role> {
    Watched<bool> waitingToRevive;
};

}
