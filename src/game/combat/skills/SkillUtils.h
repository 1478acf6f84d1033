#pragma once

#include "game/combat/skills/Skill.h"
#include "game/creatures/skillIds.h"

// A skill is held when the server has listed it for the player or the hero.
namespace combat::SkillUtils {

using namespace skillIds;

// Both search a list of the player's job, and return false while the job isn't known.
bool isJobSkill(int id);
bool isPassiveSkill(int id);

bool isMasteredMagic(int id); // the skill is held, even at level 0
int getMagicRange(int id);    // cells; 6 for a skill that isn't held or has no row
bool isCanMagic(int id);      // it is held and has cooled down; a joint attack must be charged too

// Whether automatic play may cast the skill now: it is switched on, held and has cooled down.
bool isCanAutoMagic(int id); // false also while its buff lasts
bool isCanMOFADUN();         // for the mage's shield; false also while its buff lasts
bool isCanPoision();
bool isCanCallDog();
bool isCanCallSpirit();

const Skill* getCoAttackSkill(); // the one for the hero's job; null without a hero, or if it isn't held
bool isCanCoAttackSkill();       // the hero lives, the gauge is full and the target in range

}
