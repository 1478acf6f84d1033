#pragma once

#include "game/creatures/PlayerActions.h"

#include <map>

namespace combat {

// Casts again and again what the settings switch on, with or without a fight: the warrior's blows, the mage's shield, the taoist's pet.
class SelfCasts {
public:
    static constexpr Milliseconds retryAfter = 5s; // after a cast without effect, for lack of MP for instance

    bool renew(); // true when a cast has begun; false for a warrior, whose blows are prepared without a pause

private:
    bool takeTurn(int skill, Milliseconds pause); // false during the pause after the skill's last turn
    bool cast(int skill, bool isWanted, const BaseCreature* target = nullptr);

    MainPlayer& player = MainPlayer::getme();
    PlayerActions& actions = PlayerActions::getme();
    std::map<int, Milliseconds> nextTry; // by skill
};

}
