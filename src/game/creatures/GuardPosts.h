#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/creatures/Sighting.h"

// The places in the valley where the player puts up guards. Each is a creature, but never becomes the player's target.
struct GuardPosts : One<GuardPosts, Lifetime::role> {
    static constexpr int cretTypeId = 140000;
    Signal<CreatureId> targeted;
};
