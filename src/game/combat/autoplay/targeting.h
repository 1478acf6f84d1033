#pragma once

#include "game/creatures/Player.h"

// Whom the main player attacks. A range is a squared distance in cells, exclusive.
namespace combat {

// The ways to attack. Each one spares more creatures than the previous one.
enum class Way {
    skill,  // a skill that the player taps; the server decides whom it may hit
    button, // the attack button or a tap on the creature, and the fight that follows
    automatic
};
bool mayFight(const BaseCreature&, Way);
bool mayHeal(const BaseCreature&); // another player, a hero or a pet that is alive and isn't being fought
bool isFightingPlayer();           // his foe is a player with whom he has fought lately; a hunt goes on after that fight
void tellWhySpared();              // shows a notice if peace mode spares the selected player

// The nearest monster, or the nearest player on the maps of the text "autoPlayerMap". If no monster is near, asks the server for
// the way to some.
BaseCreature* getAutoAttactTarget(i64 range = 2000);
bool takeAutoTarget(); // makes the result of `getAutoAttactTarget` the target; false if there is none

BaseCreature* nearestHunted(); // the nearest monster that `AutoPlay::m_sFindMonster` names
// Makes the creature the target. Whom the player can heal or may not attack stays selected; during a hunt, an enemy does too.
void hunt(BaseCreature*);

// For attacks that the player orders. Creatures that he may not fight are skipped.
BaseCreature* chosenFoe(Way); // the target, or else the selected creature
// Makes `chosenFoe` the target, or else the nearest monster, which also comes before a player whom the attack mode spares.
BaseCreature* AutoAttack(Way);
bool isEnemy(const BaseCreature&); // a player who has fought with him within the last minute and may be fought, but no mate
BaseCreature* nearestEnemy();
// Makes the nearest other creature of this type the target.
BaseCreature* setAutoSelectTarget(enumCreature::Type);

constexpr Milliseconds tapWaits{2000}; // how long a tap is kept while the character is busy

}
