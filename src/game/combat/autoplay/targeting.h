#pragma once

#include "game/creatures/Player.h"

// Whom the main player attacks. A range is a squared distance in cells, exclusive.
namespace combat {

// What the PK modes go by.
struct Allegiance {
    u32 team = 0;
    int guild = 0, camp = 0;
    bool isEvil = false; // it has a PK value
};
// The two rules look alike and differ, as does the warning of `PlayerActions`.
bool huntSpares(int pkMode, Allegiance own, Allegiance other);   // equal ids spare, so two without a team spare each other
bool attackSpares(int pkMode, Allegiance own, Allegiance other); // an id of 0 spares nobody

bool mayAttack(const BaseCreature&); // by the PK mode
// Despite its name: true when the target MAY be attacked, and without a target unless `bofromct`. Peace mode tells why not.
bool isCantAtt(bool bofromct = false);

// The nearest monster, or the nearest player on the maps where players are hunted. Without a monster the server is asked for some.
BaseCreature* getAutoAttactTarget(i64 range = 2000);
bool takeAutoTarget(); // makes that the target, to be fought; false when there is none

BaseCreature* nearestHunted(); // of the hunt list

// For the attack button.
void AutoAttack(); // without a target: the selected creature, or the nearest monster
void
    setAutoSelectTarget(enumCreature::Type); // the nearest player that may be attacked, or for any other type the nearest monster

}
