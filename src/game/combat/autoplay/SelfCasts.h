#pragma once

#include "game/creatures/PlayerActions.h"

#include <map>

namespace combat {

// Repeats the casts that the settings switch on, even without a fight: the warrior's blows, the mage's shield, the taoist's pet.
class SelfCasts {
public:
    static constexpr Milliseconds retryAfter = 5s; // after a cast that had no effect, for example for lack of MP

    bool renew(); // true if a cast has begun; always false for a warrior

private:
    bool takeTurn(int skill, Milliseconds pause);
    bool cast(int skill, bool isWanted, const BaseCreature* target = nullptr);

    MainPlayer& player = MainPlayer::getme();
    PlayerActions& actions = PlayerActions::getme();
    std::map<int, Milliseconds> nextTry;
};

}
