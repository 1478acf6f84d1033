#pragma once

#include "game/combat/autoplay/attackChoice.h"
#include "game/creatures/BaseCreature.h"

// Reads the main player's surroundings for the choices of `attackChoice.h`.
namespace combat {

bool fightsHandToHand(); // a warrior, or a caster who hasn't learnt the job's attack spell
Attack chooseAttack(const BaseCreature& target);
bool checkMagicDistance(const BaseCreature& target); // near enough to attack
bool isStraightWayOpen(MapCell goal);                // the map blocks no cell on the way; ignores creatures

}
