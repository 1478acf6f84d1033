/*
 * Picks the cast that fits the player's job and limits how often it is tried. `renew` is meant to
 * be called again and again; the times in `nextTry` keep a failing cast from being repeated at
 * each call.
 */
#include "game/combat/autoplay/SelfCasts.h"

#include "game/combat/skills/SkillUtils.h"

namespace combat {

bool SelfCasts::renew() {
    using namespace SkillUtils;
    if (player.isWizzard()) return cast(SKILL_SHIELD, isCanMOFADUN(), &player);
    if (player.isTaoist()) {
        return cast(SKILL_SUMMONBEAST, isCanCallDog() && player.curPetDressId != DOG_DRESS_ID) ||
               cast(SKILL_SUMMONSPIRIT, isCanCallSpirit() && player.curPetDressId != SPIRIT_DRESS_ID);
    }
    for (const int blow : {SKILL_FIREBLOW, SKILL_HEAVYBLOW})
        if (player.isWarrior() && isCanAutoMagic(blow) && takeTurn(blow, player.castInterval()))
            actions.sendfight(blow, &player, true);
    return false;
}

bool SelfCasts::cast(int skill, bool isWanted, const BaseCreature* target) {
    if (!isWanted) {
        nextTry.erase(skill); // the skill is switched off, or its last cast has worked
        return false;
    }
    return takeTurn(skill, retryAfter) && actions.SetMotionState(enumCreature::STATE_MAGIC, skill, target);
}

bool SelfCasts::takeTurn(int skill, Milliseconds pause) {
    const Milliseconds now = Clock::getme().now();
    // A skill without an entry gets time 0, so its first try is immediate. That is why `cast`
    // erases the entry: a lost shield is renewed at once, not after the rest of the 5 s.
    if (now < nextTry[skill]) return false;
    nextTry[skill] = now + pause;
    return true;
}

}
