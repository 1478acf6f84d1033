#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/creatures/Sighting.h"

// The places for guards in the demon valley (`gamemap::isDVG_Map`). Each is a creature, but `MainPlayer::setHitTarget` only emits
// `targeted` for it.
struct GuardPosts : One<GuardPosts, Lifetime::role> {
    static constexpr int cretTypeId = 140000;
    Signal<CreatureId> targeted;
};
