#pragma once

#include "game/creatures/Player.h"

// Whom the main player attacks. A range is a squared distance in cells, exclusive.
namespace combat {

// The ways to attack, from the freest to the strictest: whom one refuses, the next ones refuse too.
enum class Way {
    skill,    // a skill that the player taps. It is sent even if the PK mode spares the target: the server decides.
    button,   // the attack button or a tap on the creature, and the fight that follows
    automatic // the hunt
};
bool mayFight(const BaseCreature&, Way);
bool mayHeal(const BaseCreature&); // by the player's own hand: another player, a hero or a pet whom it doesn't fight
void tellWhySpared();              // when peace mode spares the selected player

// The nearest monster, or the nearest player on the maps where players are hunted. Without a monster the server is asked for some.
BaseCreature* getAutoAttactTarget(i64 range = 2000);
bool takeAutoTarget(); // hunts that one; false when there is none

BaseCreature* nearestHunted(); // on the hunt list
void hunt(BaseCreature*);      // makes it the target, to be fought, but leaves a friend selected whom the player may want to heal

// For the player's own hand. Whoever can't be fought counts as nobody.
BaseCreature* chosenFoe(Way);  // the target, or else the selected creature
BaseCreature* AutoAttack(Way); // makes that the target, or else a near monster
// The nearest player or, for any other type, monster becomes the target; the one before only when there is no other.
BaseCreature* setAutoSelectTarget(enumCreature::Type);

constexpr Milliseconds tapWaits{2000}; // how long a tap is kept while the character is busy

}
