/*
 * Picks the next action from a snapshot of the fight, without reading or changing any game state.
 * Each job has its own order of preference, and the first condition that holds decides, so moving
 * a line changes the choice. A default `Attack` means waiting.
 */
#include "game/combat/autoplay/attackChoice.h"

#include "game/creatures/PlayerActions.h"

namespace combat {

using namespace skillIds;

namespace {

int hitEffectAtArmsLength(const WarriorSituation& now) {
    if (now.fireBlow) return SKILL_FIREBLOW;
    if (now.heavyBlow) return SKILL_HEAVYBLOW;
    // A sweep needs at least two monsters in front and none two cells ahead, where the pierce
    // reaches.
    if (now.pierce && now.sweep) return !now.monsterTwoAhead && now.monstersInFront > 1 ? SKILL_SWEEP : SKILL_PIERCE;
    if (now.pierce) return SKILL_PIERCE;
    return now.sweep ? SKILL_SWEEP : SKILL_BASE;
}

Attack castOrCloseIn(SpellOption spell) {
    if (!spell.ready) return {};
    return spell.inRange ? Attack{Attack::cast, spell.skill} : Attack{Attack::closeIn};
}

}

Attack warriorChoice(const WarriorSituation& now) {
    // Both stand on one cell, so he moves off it: from {0, 0} to {-1, 1}. This must come before
    // the hit, whose test also accepts zero steps.
    if (now.target == now.me) return {.kind = Attack::step, .cell = now.target + MapCell{-1, 1}};
    if (now.steps <= 1) return {Attack::hit, hitEffectAtArmsLength(now)};

    const bool inLine = isOnSameLine(now.me, now.target);
    if (now.heavyBlow && inLine && now.steps <= heavyBlowReach) return {Attack::hit, SKILL_HEAVYBLOW};
    if (now.pierce && inLine && now.steps <= pierceReach) {
        // The fire blow is preferred, though the warrior must first step next to the target.
        if (now.fireBlow && now.wayIsFree) return {.kind = Attack::step, .cell = now.me.ahead(now.me.directionTo(now.target))};
        return {Attack::hit, SKILL_PIERCE};
    }
    // A squared distance: {2, 0} gives 4 and is walked to straight, {2, 1} gives 5 and needs a
    // path.
    constexpr int twoCellsStraight = 4;
    return {now.me.squaredDistanceTo(now.target) > twoCellsStraight ? Attack::pursue : Attack::closeIn};
}

Attack mageChoice(const MageSituation& now) {
    if (now.fireRain.ready && now.fireRain.inRange) return {Attack::cast, now.fireRain.skill};
    if (now.iceBurst.ready && now.iceBurst.inRange && now.targetIsSurrounded) return {Attack::cast, now.iceBurst.skill};
    return castOrCloseIn(now.usual);
}

Attack taoistChoice(const TaoistSituation& now) {
    return castOrCloseIn(now.poison.ready && !now.targetIsPoisoned ? now.poison : now.usual);
}

}
