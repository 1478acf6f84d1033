/*
 * Turns the state of the main player, the map and the creatures into the plain values that the
 * choice functions take. `chooseAttack` first decides between close combat and spells, then fills
 * the situation of that job and returns its choice. `checkMagicDistance` answers separately
 * whether some attack reaches the target, and `isStraightWayOpen` follows a line of cells on the
 * map. Nothing is kept between calls.
 */
#include "game/combat/autoplay/situation.h"

#include "game/combat/skills/SkillUtils.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/PlayerActions.h"
#include "game/map/gamemap.h"

namespace combat {

using namespace skillIds;

namespace {

bool isArmed(int skill) { return MainPlayer::getme().m_BuffMap.contains(skill); }

bool reaches(int skill, const BaseCreature& target) {
    return MainPlayer::getme().MagicTargetIsInRange(&target, SkillUtils::getMagicRange(skill));
}

bool holdsWildMonster(MapCell cell) {
    const BaseCreature* there = CreatureManager::getme().GetPlayerXY(cell);
    return there && there->isMonster() && there->masterId() == 0;
}

int getFrontTargetsNum(int direction) {
    int count = 0;
    // Directions form a ring from 0 to 7, so the turns 6 and 7 mean two and one back: for
    // direction 1, the cells lie in 7, 0, 1, 2 and 3.
    for (const int turn : {6, 7, 0, 1, 2}) count += holdsWildMonster(MainPlayer::getme().GetFrontTitle((direction + turn) % 8));
    return count;
}

WarriorSituation warriorSituation(const BaseCreature& target) {
    const MainPlayer& player = MainPlayer::getme();
    // The steps count between the `newCell` of both, while the line is judged by their `cell`.
    WarriorSituation now{.me = player.cell(),
                         .target = target.cell(),
                         .steps = player.newCell().stepsTo(target.newCell()),
                         .pierce = isArmed(SKILL_PIERCE),
                         .sweep = isArmed(SKILL_SWEEP),
                         .fireBlow = isArmed(SKILL_FIREBLOW),
                         .heavyBlow = isArmed(SKILL_HEAVYBLOW)};
    // These checks are slow, so they are made only where `warriorChoice` needs them.
    if (now.pierce && now.sweep && now.steps <= 1) {
        const int direction = now.me.directionTo(target.newCell());
        now.monsterTwoAhead = holdsWildMonster(player.GetFrontTitle(direction, 2));
        now.monstersInFront = getFrontTargetsNum(direction);
    }
    // `warriorChoice` reads `wayIsFree` only past one step and within the pierce's reach, which
    // leaves exactly two steps.
    if (now.pierce && now.fireBlow && now.steps == pierceReach) {
        const MapCell next = player.GetFrontTitle(now.me.directionTo(now.target));
        now.wayIsFree = gamemap::getme().checkcanwalkxy(next) && !CreatureManager::getme().GetPlayerXY(next);
    }
    return now;
}

}

bool fightsHandToHand() { return MainPlayer::getme().nowSkillID() == SKILL_BASE; }

Attack chooseAttack(const BaseCreature& target) {
    using namespace SkillUtils;
    if (fightsHandToHand()) return warriorChoice(warriorSituation(target));

    const MainPlayer& player = MainPlayer::getme();
    const auto option = [&](int skill, bool ready) { return SpellOption{skill, ready, reaches(skill, target)}; };
    const SpellOption usual = option(player.nowSkillID(), isCanMagic(player.nowSkillID()));
    if (player.isTaoist()) return taoistChoice({option(SKILL_POISON, isCanPoision()), usual, target.isPosion()});
    return mageChoice({option(SKILL_FIRERAIN, isCanAutoMagic(SKILL_FIRERAIN)),
                       option(SKILL_ICEBURST, isCanAutoMagic(SKILL_ICEBURST)), usual,
                       CreatureManager::getme().targetSurroundedByOther(target)});
}

bool checkMagicDistance(const BaseCreature& target) {
    const MainPlayer& player = MainPlayer::getme();
    if (fightsHandToHand()) {
        const int steps = player.newCell().stepsTo(target.newCell());
        // Past one step, both blows need a straight line: {2, 1} is two steps away but on no line,
        // so an armed pierce doesn't help there.
        const bool blowReaches =
            (isArmed(SKILL_PIERCE) && steps <= pierceReach) || (isArmed(SKILL_HEAVYBLOW) && steps <= heavyBlowReach);
        return steps <= 1 || (blowReaches && isOnSameLine(player.newCell(), target.newCell()));
    }
    if (reaches(player.nowSkillID(), target)) return true;
    // Each job checks a skill of the other job here, because a skill that isn't learnt has the default range.
    if (player.isTaoist()) return reaches(SKILL_FIRERAIN, target) || reaches(SKILL_POISON, target);
    // The ice burst counts only against a surrounded target, the same condition that `mageChoice`
    // sets for it.
    return reaches(SKILL_TALISMAN, target) ||
           (reaches(SKILL_ICEBURST, target) && CreatureManager::getme().targetSurroundedByOther(target));
}

bool isStraightWayOpen(MapCell goal) {
    const gamemap& map = gamemap::getme();
    MapCell at = MainPlayer::getme().cell();
    // Stops next to the goal, so the goal's own cell isn't checked: with a goal three cells east,
    // the first two cells must be walkable. From one step away, the answer is true at once.
    while (at.stepsTo(goal) > 1) {
        at = at.ahead(at.directionTo(goal));
        if (!map.checkcanwalkxy(at)) return false;
    }
    return true;
}

}
