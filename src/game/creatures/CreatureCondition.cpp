/*
 * Stores the boss's return and the grudge as end times on the clock, so that no update has to
 * count them down.
 */
#include "game/creatures/CreatureCondition.h"

void CreatureCondition::setBossRefreshTime(u32 seconds) {
    set(respawn, seconds > 0 ? Clock::getme().now() + std::chrono::seconds{seconds} : 0ms, statusChanged);
}

bool CreatureCondition::foughtMainPlayerLately() const { return Clock::getme().now() < grudgeEnds; }

void CreatureCondition::noteFightWithMainPlayer() {
    constexpr Milliseconds grudge = 60s;
    grudgeEnds = Clock::getme().now() + grudge;
}
