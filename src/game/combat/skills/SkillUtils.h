#pragma once

#include "game/combat/skills/Skill.h"
#include "game/creatures/skillIds.h"

// What is asked before a skill is shown, placed or cast. A skill is held when the server has listed it for the player or the hero.
namespace combat::SkillUtils {

using namespace skillIds;

// By the lists of the player's job; false while that isn't known.
bool isJobSkill(int id);
bool isPassiveSkill(int id);

bool isMasteredMagic(int id); // it is held, at level 0 too
int getMagicRange(int id);    // cells; 6 for a skill that isn't held or has no row
bool isCanMagic(int id);      // it is held and has cooled down; a joint attack must be charged too

// Whether automatic play may cast it now: it is switched on, held and has cooled down.
bool isCanAutoMagic(int id); // false also while its buff lasts
bool isCanMOFADUN();         // the same for the mage's shield
bool isCanPoision();
bool isCanCallDog();
bool isCanCallSpirit();

const Skill* getCoAttackSkill(); // that of the hero's job; null when there is no hero or it isn't held
bool isCanCoAttackSkill();       // the hero lives, the gauge is full and the target in range

}
