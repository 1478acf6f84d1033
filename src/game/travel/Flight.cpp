#include "game/travel/Flight.h"

#include "game/script/Answers.h"

#include <utility>

namespace travel {

namespace {
constexpr Milliseconds jumpFollowsWithin = 2s, usualDelay = 2s;
}

void Flight::begin(const Teleport& wanted, bool byPlayer) {
    const Milliseconds now = Clock::getme().now();
    // The server may refuse the same flight again and again. The wait doesn't begin anew with each tap.
    if (destination != wanted.destination || now - askedAt >= usualDelay) expectedFrom = now;
    destination = wanted.destination;
    followUp = wanted.followUp;
    isOwn = byPlayer;
    askedAt = now;
}

bool Flight::isUnderWay() const { return Answers::getme().isUnderWay(askedAt); }
bool Flight::isUnderWayTo(std::string_view place) const { return place == destination && isUnderWay(); }
bool Flight::isOwnUnderWay() const { return isOwn && isUnderWay(); }

// A refused teleport gets no reply, so the time of the request is checked too.
bool Flight::isDue() const { return !destination.empty() && Answers::getme().isDue(askedAt); }
bool Flight::isExpected() const { return isDue() && Clock::getme().now() - expectedFrom < usualDelay; }

bool Flight::land() { return std::exchange(isOwn, false); }

std::string Flight::grant() {
    destination.clear();
    jumpsUntil = Clock::getme().now() + jumpFollowsWithin;
    return std::exchange(followUp, {});
}

bool Flight::takeJump() { return Clock::getme().now() < std::exchange(jumpsUntil, {}); }

}
