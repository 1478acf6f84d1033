#pragma once

#include "game/creatures/Player.h"

// Whom the main player attacks. A range is a squared distance in cells, exclusive.
namespace combat {

// The ways to attack, from the freest to the strictest: whom one refuses, the next ones refuse too.
enum class Way {
    skill,  // a skill that the player taps. It is sent even if the PK mode spares the target: the server decides.
    button, // the attack button or a tap on the creature, and the fight that follows
    automatic
};
bool mayFight(const BaseCreature&, Way);
bool mayHeal(const BaseCreature&); // when the player orders it: another player, a hero or a pet that isn't being fought
void tellWhySpared();              // when peace mode spares the selected player

// The nearest monster, or the nearest player on the maps where automatic fighting is against players. Without a monster the server is asked for some.
BaseCreature* getAutoAttactTarget(i64 range = 2000);
bool takeAutoTarget(); // fights the creature that `getAutoAttactTarget` finds; false when it finds none

BaseCreature* nearestHunted(); // the nearest monster that `AutoPlay::m_sFindMonster` names
void hunt(BaseCreature*);      // makes it the target, to be fought, but leaves a friend selected whom the player may want to heal

// For attacks that the player orders. Creatures that he may not fight are passed over.
BaseCreature* chosenFoe(Way);  // the target, or else the selected creature
BaseCreature* AutoAttack(Way); // makes `chosenFoe` the target, or else the nearest monster
// Makes the nearest creature of this type, player or monster, the target. Takes the current target again only when there is no other.
BaseCreature* setAutoSelectTarget(enumCreature::Type);

constexpr Milliseconds tapWaits{2000}; // how long a tap is kept while the character is busy

}
