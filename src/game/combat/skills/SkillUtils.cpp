/*
 * Answers whether a skill may be cast, by combining the held skills, the settings and the player's
 * state. The checks build on each other: `isCanMagic` covers possession, cooldown and charge,
 * `isSwitchedOnAndReady` adds the player's setting, and `isCanAutoMagic` adds the buff.
 */
#include "game/combat/skills/SkillUtils.h"

#include "engine/config/BdfManager.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/MainPlayer.h"
#include "game/settings/UserSettings.h"

namespace combat::SkillUtils {

namespace {

int playersJob() {
    const MainPlayer* player = MainPlayer::live();
    // 0 stands for no live player, and the callers treat it as an unknown job.
    return player ? player->nJob() : 0;
}

bool isSwitchedOnAndReady(int id) { return UserSettings::getme().isAutoSkill(id) && isCanMagic(id); }

}

bool isJobSkill(int id) {
    const int job = playersJob();
    // Each job has a text of its own here, such as "skill_job_2", while the passive skills share
    // one text that is searched by job.
    return job > 0 && textHoldsId("skill_job_" + std::to_string(job), 1, id);
}

bool isPassiveSkill(int id) {
    const int job = playersJob();
    return job > 0 && textHoldsId("passiveSkills", job, id);
}

bool isMasteredMagic(int id) { return Skills::getme().find(id) != nullptr; }

int getMagicRange(int id) {
    constexpr int usualRange = 6;
    const Skill* skill = Skills::getme().find(id);
    const stMagicBase* row = skill ? skill->magicbase() : nullptr;
    return row ? row->maxdis : usualRange;
}

bool isCanMagic(int id) {
    const Skill* skill = Skills::getme().find(id);
    return skill && !skill->isColdIng() && (!isCoAttackSkill(id) || skill->isCharged());
}

bool isCanAutoMagic(int id) {
    const MainPlayer* player = MainPlayer::live();
    // Buffs are looked up by the id of the skill.
    return player && isSwitchedOnAndReady(id) && !player->m_BuffMap.contains(id);
}

bool isCanMOFADUN() { return isCanAutoMagic(SKILL_SHIELD); }
bool isCanPoision() { return isSwitchedOnAndReady(SKILL_POISON); }
bool isCanCallDog() { return isSwitchedOnAndReady(SKILL_SUMMONBEAST); }
bool isCanCallSpirit() { return isSwitchedOnAndReady(SKILL_SUMMONSPIRIT); }

const Skill* getCoAttackSkill() {
    const MainPlayer* player = MainPlayer::live();
    // The joint attacks are numbered by the hero's job, from 1: job 3 gives `SKILL_JOINTBLOW1 +
    // 2`. Job 0 gives the id just before the first one.
    const int id = player ? SKILL_JOINTBLOW1 + player->currentHeroJob - 1 : 0;
    return isCoAttackSkill(id) ? Skills::getme().find(id) : nullptr;
}

bool isCanCoAttackSkill() {
    const Skill* skill = getCoAttackSkill();
    if (!skill || !skill->isCharged()) return false;
    // A skill was found, so there is a live player here.
    const MainPlayer& player = MainPlayer::getme();
    return !player.currentHeroDead && player.MagicTargetIsInRange(player.hitTarget(), getMagicRange(skill->skillid));
}

}
