#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/creatures/Sighting.h"

// One dungeon is a valley that the player defends with guards. Each place for a guard is a creature, but never becomes the player's target:
// `targeted` is emitted instead.
struct GuardPosts : One<GuardPosts, Lifetime::role> {
    static constexpr int cretTypeId = 140000;
    Signal<CreatureId> targeted;
};
