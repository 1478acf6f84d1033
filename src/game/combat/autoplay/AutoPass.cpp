#include "game/combat/autoplay/AutoPass.h"

#include "game/combat/autoplay/DeadEnds.h"
#include "game/combat/autoplay/Looting.h"
#include "game/combat/autoplay/situation.h"
#include "game/combat/autoplay/targeting.h"
#include "game/combat/skills/SkillUtils.h"
#include "game/creatures/CreatureManager.h"
#include "game/map/gamemap.h"
#include "game/settings/UserSettings.h"

namespace combat {

using namespace enumCreature;

namespace {
constexpr int destinationReach = 5;    // cells
constexpr std::size_t lastStretch = 8; // if fewer cells are left, the HUD no longer shows the walk
constexpr Milliseconds spellChoiceInterval = 200ms;
constexpr Milliseconds preyMayTake = 20s; // a quest's next monster may be a while in coming; after that he only stands there
constexpr Milliseconds jointBlowInterval = 10s; // the server may refuse the blow, and the gauge then stays full

int currentMap() { return gamemap::getme().m_nMapID; }
}

AutoPass::AutoPass() {
    scope.listen(controller.beforeWalk, [this](Pass& pass) {
        run(pass, {&AutoPass::obeyHolds, &AutoPass::castOnSelf, &AutoPass::fetchLoot, &AutoPass::headForDestination,
                   &AutoPass::keepTarget, &AutoPass::followTarget, &AutoPass::noteArrival});
    });
    scope.listen(controller.beforeStep, [this](Pass& pass) { run(pass, {&AutoPass::noticeHunted, &AutoPass::attackOnTheWay}); });
    scope.listen(controller.afterWalk, [this](Pass& pass) {
        run(pass, {&AutoPass::waitForLoot, &AutoPass::fight, &AutoPass::showFighting});
    });
    scope.listen(route.searched, [this](MapRoute::Result) { pursued = 0; });
    scope.listen(controller.tapped, [this] {
        tellWhySpared();
        strikeOnTheWay();
    });
}

void AutoPass::run(Pass& pass, std::initializer_list<Rule> rules) {
    pass.ended = std::ranges::any_of(rules, [&](Rule rule) { return (this->*rule)(pass) == end; });
}

AutoPass::Verdict AutoPass::obeyHolds(Pass&) { return modes.isHeld() ? end : goOn; }

AutoPass::Verdict AutoPass::castOnSelf(Pass&) { return selfCasts.renew() ? end : goOn; }

AutoPass::Verdict AutoPass::fetchLoot(Pass& pass) {
    if (!controller.fightsAutomatically && !modes.m_boAutoPickItem() && !controller.seeksNpc()) return goOn;
    const items::stMapItem* item = Looting::getme().itemToFetch();
    if (!item) {
        modes.fetchAll(false);
        return goOn;
    }
    if (item->cell == player.cell()) controller.dropPath();
    else if (!walkTo(item->cell)) return end; // the next pass chooses another item
    pass.picking = true;
    return goOn;
}

AutoPass::Verdict AutoPass::headForDestination(Pass& pass) {
    const BaseCreature* target = player.hitTarget();
    // The same destination isn't planned twice: he may be waiting at a gate for the next map.
    if (!modes.destination() || pass.picking || controller.isWalking() || route.pathDestination() == modes.destination() ||
        (target && target->id() == pursued))
        return goOn;
    if (controller.plan(*modes.destination()) != MapRoute::Result::planned) modes.headFor({});
    return goOn;
}

// Monsters that `m_sFindMonster` names come first.
AutoPass::Verdict AutoPass::keepTarget(Pass& pass) {
    if (controller.seeksNpc() && !pass.picking) {
        if (modes.m_boAutoHoot()) modes.stopAutoAttack();
        return goOn;
    }
    // A hunt waits while he fights a player. But a blow at one doesn't end a quest's walk.
    const bool isOwnHunt = modes.m_boAutoHoot() && modes.giver() == AutoPlay::Giver::player;
    if ((!modes.destination() || isOwnHunt) && isFightingPlayer()) return goOn;
    const BaseCreature* target = player.hitTarget();
    const bool isPrey = target && target->isMonster() && mayFight(*target, Way::automatic);
    if (modes.m_boAutoAttack() && !pass.picking && !modes.m_sFindMonster().empty()) {
        const bool livesHere = !modes.isSentElsewhere();
        if (livesHere && isPrey && std::ranges::count(modes.m_sFindMonster(), target->name())) return goOn;
        BaseCreature* hunted = livesHere ? nearestHunted() : nullptr;
        // Without such a monster in sight, he fights the one that he has tapped.
        if (!hunted && isPrey && !modes.destination() && !modes.m_boAutoHoot()) return goOn;
        if (hunted || modes.destination() || !modes.m_boAutoHoot()) {
            hunt(hunted);
            if (!hunted || hunted == target) return goOn;
            if (checkMagicDistance(*hunted)) route.ClearMapRoadPoint();
            else pursue(*hunted);
            return goOn;
        }
    }
    const bool isBystander = target && target->isPlayer() && !target->foughtMainPlayerLately();
    const bool isQuestsFight = modes.m_boAutoAttack() && modes.giver() != AutoPlay::Giver::player && !modes.destination();
    if (modes.m_boAutoHoot() && !isPrey) takeAutoTarget();
    else if (isQuestsFight && isBystander) player.setHitTarget(nullptr);
    return goOn;
}

// In a fight, ends the walk when the target is in reach.
AutoPass::Verdict AutoPass::followTarget(Pass& pass) {
    if (isBusy(pass) || !controller.isWalking()) return goOn;
    const BaseCreature* target = player.hitTarget();
    const bool pursues = pursued != 0;
    if (target && (pursues || controller.fightsAutomatically) && checkMagicDistance(*target)) route.ClearMapRoadPoint();
    else if (pursues && target && target->id() == pursued) pursue(*target);
    else if (pursues) controller.dropPath();
    return goOn;
}

AutoPass::Verdict AutoPass::noteArrival(Pass&) {
    if (modes.status() == AutoPlay::Status::walking && route.m_APathList.size() < lastStretch)
        modes.setStatus(AutoPlay::Status::none);
    const auto& goal = modes.destination();
    // The destination stays until the walk has ended, because the server may still refuse a step.
    const bool isOnTheWay = controller.isWalking() && route.pathDestination() == goal;
    if (goal && !isOnTheWay && goal->map == currentMap() && player.cell().stepsTo(goal->cell) <= destinationReach)
        modes.headFor({});
    return goOn;
}

// Ends the walk to the monsters of the hunt list when one of them is near, and starts to attack.
AutoPass::Verdict AutoPass::noticeHunted(Pass&) {
    if (modes.m_boAutoAttack() || modes.m_sFindMonster().empty() || controller.seeksNpc()) return goOn;
    const auto& goal = route.pathDestination();
    if (!goal || goal->map != currentMap() || !nearestHunted()) return goOn;
    route.ClearMapRoadPoint();
    modes.setAttacking(true);
    return end;
}

AutoPass::Verdict AutoPass::attackOnTheWay(Pass& pass) {
    const bool seeksAny = modes.m_boAutoAttack() && modes.m_sFindMonster().empty() && !modes.m_boAutoRoad();
    if (!seeksAny || isBusy(pass) || player.hitTarget()) return goOn;
    if (!takeAutoTarget() || modes.m_boAutoQuest()) return goOn;
    route.ClearMapRoadPoint();
    pursue(*player.hitTarget());
    return end;
}

AutoPass::Verdict AutoPass::waitForLoot(Pass& pass) { return pass.picking ? end : goOn; }

AutoPass::Verdict AutoPass::fight(Pass& pass) {
    if (isBusy(pass)) return goOn;
    const BaseCreature* target = player.hitTarget();
    if (target) {
        if (player.m_boAutoBattle && mayFight(*target, Way::button)) strike(*target);
    } else if (modes.m_boAutoTarget() && modes.m_boAutoAttack() && !modes.m_boAutoHoot() && modes.m_sFindMonster().empty()) {
        if (!takeAutoTarget()) modes.requestServerForMonster();
    }
    return goOn;
}

AutoPass::Verdict AutoPass::showFighting(Pass&) {
    using enum AutoPlay::Status;
    const Milliseconds now = Clock::getme().now();
    if (player.hitTarget()) awaitsPreyUntil = now + preyMayTake;
    const bool hasPrey = player.hitTarget() || (!modes.m_sFindMonster().empty() && now < awaitsPreyUntil);
    const bool fights = modes.m_boAutoHoot() || (modes.m_boAutoAttack() && hasPrey);
    if (modes.status() == (fights ? none : fighting)) modes.setStatus(fights ? fighting : none);
    return goOn;
}

void AutoPass::noteOwnOrder() {
    if (!isLedElsewhere() && !controller.fightsAutomatically) modes.setGiver(AutoPlay::Giver::player);
}

void AutoPass::strikeOnTheWay() {
    const BaseCreature* tapped = player.hitTarget();
    if (!tapped) return;
    noteOwnOrder();
    const bool isLed = isLedElsewhere();
    // He stands where the NPC should be, and only waits for it.
    const bool awaitsNpc = !isLed && !controller.isWalking() && controller.seeksNpcOn(currentMap()) && route.pathDestination();
    if (awaitsNpc && mayFight(*tapped, Way::button)) controller.forgetNpc();
    if (!isLed && !player.m_boLock()) return; // `fight` strikes at once
    controller.obey(PlayerController::Wish::blow, [this, id = tapped->id(), ends = Clock::getme().now() + tapWaits] {
        BaseCreature* foe = player.selected();
        if (!foe || foe->id() != id || !mayFight(*foe, Way::button) || Clock::getme().now() > ends) return true;
        const bool isOnTheWay = isLedElsewhere();
        if (player.m_boLock() || (isOnTheWay && !checkMagicDistance(*foe))) return false;
        player.setHitTarget(foe); // again, since each step by joystick drops the target
        player.m_boAutoBattle = true;
        if (isOnTheWay) strike(*foe);
        // If nothing leads him elsewhere any more, `fight` strikes.
        return !isOnTheWay || player.nState() == STATE_FIGHT || player.nState() == STATE_MAGIC;
    });
}

int AutoPass::closeInOn(const BaseCreature& target) {
    if (!isStraightWayOpen(target.cell())) return pursue(target) ? int(route.m_APathList.size()) + 1 : 0;
    actions.walkto(target.cell());
    return player.newCell().stepsTo(target.newCell());
}

void AutoPass::strike(const BaseCreature& target) {
    const Milliseconds now = Clock::getme().now();
    if (settinginfo().autoCoAttack && now >= nextJointBlow && SkillUtils::isCanCoAttackSkill()) {
        nextJointBlow = now + jointBlowInterval;
        actions.SetMotionState(STATE_MAGIC, SkillUtils::getCoAttackSkill()->skillid, &target);
        return;
    }
    if (!fightsHandToHand()) {
        player.face(target.newCell());
        if (now < nextSpellChoice) return;
        nextSpellChoice = now + spellChoiceInterval;
    }
    const Attack attack = chooseAttack(target);
    switch (attack.kind) {
    case Attack::wait: break;
    case Attack::hit: actions.SetMotionState(STATE_FIGHT, attack.skill, &target); break;
    case Attack::cast: actions.SetMotionState(STATE_MAGIC, attack.skill, &target); break;
    case Attack::step: // in the corner of a room, the way out may be behind him
        actions.walkto(actions.canEnter(attack.cell) ? attack.cell : player.GetFrontTitle(player.dir(), -1));
        break;
    case Attack::closeIn: approach(target, !isStraightWayOpen(target.cell())); break;
    case Attack::pursue: approach(target, true); break;
    }
}

void AutoPass::approach(const BaseCreature& target, bool needsPath) {
    // `followTarget` ends a path at once if the target is in reach.
    if (needsPath && !checkMagicDistance(target)) pursue(target);
    else actions.walkto(target.cell());
}

// The target's own cell, or the nearest free one beside it if somebody bars the way.
MapCell AutoPass::placeToStrike(const BaseCreature& target) const {
    const MapCell me = player.newCell(), goal = target.newCell(), ahead = me.ahead(me.directionTo(goal));
    if (!CreatureManager::getme().GetPlayerXY(ahead) || actions.canEnter(ahead)) return goal;
    MapCell nearest = goal;
    for (int direction = 0; direction < 8; ++direction) {
        const MapCell cell = goal.ahead(direction);
        const bool isNearer = nearest == goal || cell.squaredDistanceTo(me) < nearest.squaredDistanceTo(me);
        if (isNearer && actions.canEnter(cell)) nearest = cell;
    }
    return nearest;
}

// Drops the target and returns false if no path leads there.
bool AutoPass::pursue(const BaseCreature& target) {
    const bool isReachable = walkTo(placeToStrike(target)) || walkTo(target.newCell());
    if (isReachable) pursued = target.id();
    else player.setHitTarget(nullptr);
    return isReachable;
}

// Returns false if no path leads there.
bool AutoPass::walkTo(MapCell cell) {
    const MapRoute::Destination goal{currentMap(), cell};
    if (controller.isWalking() && route.pathDestination() == goal) return true;
    DeadEnds& deadEnds = DeadEnds::getme();
    if (deadEnds.contains(cell)) return false;
    if (controller.plan(goal) == MapRoute::Result::planned) return true;
    deadEnds.add(cell);
    return false;
}

}
