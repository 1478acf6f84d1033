#include "game/travel/Flight.h"

#include "game/script/Answers.h"

#include <utility>

namespace travel {

namespace {
constexpr Milliseconds jumpFollowsWithin = 2s, usualDelay = 2s;
}

void Flight::begin(const Teleport& wanted, bool byPlayer) {
    destination = wanted.destination;
    followUp = wanted.followUp;
    isOwn = byPlayer;
    askedAt = Clock::getme().now();
}

bool Flight::isUnderWay() const { return Answers::getme().isUnderWay(askedAt); }
bool Flight::isUnderWayTo(std::string_view place) const { return place == destination && isUnderWay(); }
bool Flight::isOwnUnderWay() const { return isOwn && isUnderWay(); }

// A refused teleport gets no reply, so the time of the request is checked too.
bool Flight::isDue() const { return !destination.empty() && Answers::getme().isDue(askedAt); }
bool Flight::isExpected() const { return isDue() && Clock::getme().now() - askedAt < usualDelay; }

bool Flight::land() { return std::exchange(isOwn, false); }

std::string Flight::grant() {
    destination.clear();
    jumpsUntil = Clock::getme().now() + jumpFollowsWithin;
    return std::exchange(followUp, {});
}

bool Flight::takeJump() { return Clock::getme().now() < std::exchange(jumpsUntil, {}); }

}
