#include "game/creatures/PlayerController.h"

#include "engine/config/mydb_gamecfg.h"
#include "engine/network/TcpSock.h"
#include "game/creatures/CreatureManager.h"
#include "game/login/Pulse.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"

using namespace enumCreature;

namespace {
constexpr int casterReach = 6, warriorReach = 1; // all in cells
constexpr int tapTalkReach = 5, visitReach = 3;
constexpr int lookAhead = 3;
constexpr Milliseconds thumbIsBackWithin{500};
}

PlayerController::PlayerController() {
    scope.listen(route.cancelled, [this] {
        endWalk();
        postponed.reset();
        fingerIsFollowed = false;
    });
    for (Signal<>* acted : {&actions.walked, &actions.struck}) scope.listen(*acted, [this] { unheardVisit.reset(); });
    scope.listen(Pulse::getme().echoed, [this](Milliseconds pingTime) {
        if (unheardVisit && unheardVisit->at < pingTime) unheardVisit.reset();
    });
    scope.listen(TcpSock::getme().opened, [this](TcpSock::Purpose purpose) {
        const auto unheard = std::exchange(unheardVisit, {});
        if (unheard && purpose != TcpSock::Purpose::serverChange) soughtNpc = unheard->npc;
    });
    scope.listen(MapLoader::getme().leaving, [this] {
        if (postponed && postponed->map == gamemap::getme().m_nMapID) postponed.reset(); // or he would walk back
    });
}

// Input

bool PlayerController::mayWalk() const {
    const Session& session = Session::getme();
    return !gamemap::getme().isDVG_Map() && !session.isReconnect && !session.isInnerWebShow && !player.isDead();
}

bool PlayerController::canAct() const { return gamemap::getme().boisready && mayWalk(); }

bool PlayerController::isFree() const { return !player.m_boLock() && player.CheckHitDelayTime() && player.CheckMagicDelayTime(); }

void PlayerController::joystick(int direction) {
    if (!isDirection(direction)) return joystickReleased();
    stick = direction;
    update();
}

void PlayerController::joystickReleased() {
    if (std::exchange(stick, {})) replan(); // a walk that was tapped meanwhile begins here
}

void PlayerController::obey(Wish wish, Order next) {
    obeyedAt[std::size_t(wish)] = Clock::getme().now();
    orders[std::size_t(wish)] = std::move(next);
    tryOrders();
}

void PlayerController::tryOrders() {
    if (!gamemap::getme().boisready) return;
    for (Order& order : orders) {
        Order now = std::exchange(order, {});
        if (now && !now()) order = std::move(now);
    }
}

void PlayerController::steer() {
    if (player.m_boLock()) return; // keeps the target until the next step: a waiting order may need it
    if (Clock::getme().now() < outlastsStepsUntil) player.setHitTarget(nullptr);
    else endAllElse(TakeOver::joystick);
    actions.walkto(player.GetFrontTitle(*stick));
}

void PlayerController::touchDown(MapCell cell, CreatureId on) {
    touchCancelled();
    BaseCreature* creature = on != 0 ? CreatureManager::getme().Get(on) : nullptr;
    if (!creature || creature == &player) {
        if (!stick) takeOver(TakeOver::order);                            // under the joystick the tap leads nowhere
        if (creature && player.isTaoist()) player.setHitTarget(creature); // he may heal himself
        finger = cell;
        return update();
    }
    touched = on;
    marker.reset();
    player.setHitTarget(creature);
    player.m_boAutoBattle = true;
    if (canAct()) onTouch(*creature);
    tapped();
}

void PlayerController::onTouch(const BaseCreature& target) {
    if (target.isDead() || (target.isNPC() && player.cell().stepsTo(target.cell()) <= tapTalkReach)) return;
    const int reach = player.isWizzard() || player.isTaoist() ? casterReach : warriorReach;
    if (!player.canStrike(target) || !player.MagicTargetIsInRange(&target, reach)) return actions.walkto(target.cell());

    const int skill = player.nowSkillID();
    actions.SetMotionState(skill == skillIds::SKILL_BASE ? STATE_FIGHT : STATE_MAGIC, skill, &target);
}

void PlayerController::touchHeld(MapCell cell) {
    if (!finger || *finger == cell) return;
    finger = cell;
    fingerIsFollowed = false;
}

void PlayerController::touchLifted(CreatureId on) {
    BaseCreature* creature = on != 0 && on == touched ? CreatureManager::getme().Get(on) : nullptr;
    touchCancelled();
    if (!creature) return;
    if (creature->isNPC()) {
        takeOver(TakeOver::order);
        player.setHitTarget(creature);
    }
    creature->onTouched();
}

void PlayerController::touchCancelled() {
    finger.reset();
    touched = 0;
}

void PlayerController::followFinger() {
    if (!finger || fingerIsFollowed) return;
    const gamemap& map = gamemap::getme();
    plan({map.m_nMapID, *finger});
    fingerIsFollowed = true;
    marker = (isWalking() || postponed) && map.m_Mapdata.isWalkable(*finger) ? finger : std::nullopt;
}

MapRoute::Result PlayerController::goTo(MapRoute::Destination destination) {
    stop();
    const MapRoute::Result result = plan(destination);
    // Automatic fighting must end, or it would end this walk before its first step.
    if (result != MapRoute::Result::impossible) takeOver(TakeOver::minimap);
    update();
    return result;
}

void PlayerController::goToNpc(int npcId) {
    stop();
    soughtNpc = npcId;
    update();
}

bool PlayerController::walksOnceReady() const {
    const gamemap& map = gamemap::getme();
    return !map.boisready && (postponed || seeksNpc() || route.leadsThrough(map.m_nMapID));
}

bool PlayerController::seeksNpcOn(int map) const {
    const stNpcGen* row = mydb_gamecfg::getme().npc.find(soughtNpc);
    return row && row->mapid == map;
}

void PlayerController::stop() {
    unheardVisit.reset();
    soughtNpc = 0;
    route.ClearMapRoadPoint();
}

void PlayerController::takeOver(TakeOver reason) {
    for (const Wish wish : {Wish::skill, Wish::blow, Wish::flight}) {
        // To tap an attack, he lifts the thumb from the joystick for a moment.
        const bool isJustTapped = wish != Wish::flight && Clock::getme().now() - obeyedAt[std::size_t(wish)] <= thumbIsBackWithin;
        if (reason != TakeOver::joystick || !isJustTapped) orders[std::size_t(wish)] = {};
    }
    endAllElse(reason);
}

void PlayerController::endAllElse(TakeOver reason) {
    player.setHitTarget(nullptr);
    takenOver(reason);
    if (reason != TakeOver::minimap) stop();
}

// In each frame

void PlayerController::update() {
    if (player.isDead() || Session::getme().isReconnect) orders = {};
    if (!mayWalk()) return;
    if (!gamemap::getme().boisready) return followFinger();
    tryOrders();
    if (stick) return steer();
    followFinger();
    if (!isFree()) return;
    if (!std::ranges::any_of(orders, [](const Order& order) { return bool(order); })) return AutoTargetting();
    chooseWaypoint(); // while an order waits, only the walk goes on
    if (waypoint) stepToWaypoint();
}

void PlayerController::AutoTargetting() {
    Pass pass;
    beforeWalk(pass);
    if (pass.ended) return;

    if (seeksNpc() && !pass.picking) {
        if (visitIfNear()) return;
        if (!isWalking() || (route.m_APathList.empty() && waypoint == player.cell())) planWayToNpc();
    }
    chooseWaypoint();
    if (waypoint) {
        beforeStep(pass);
        if (!pass.ended && waypoint) stepToWaypoint();
        return;
    }
    endWalk();
    afterWalk(pass);
    if (!pass.ended && !fightsAutomatically) stepOffNpc();
}

// The player can't speak to an NPC on whose cell he stands.
void PlayerController::stepOffNpc() {
    const BaseCreature* underfoot = CreatureManager::getme().GetPlayerXY(player.cell());
    if (underfoot && underfoot->isNPC() && player.nState() == STATE_STAND) actions.walkto(player.cell() + MapCell{1, 1});
}

// The waypoint is a few cells ahead of the player, so that he cuts corners and returns to the path after a detour.
void PlayerController::chooseWaypoint() {
    std::deque<MapCell>& path = route.m_APathList;
    const MapCell me = player.newCell();
    const auto takeNext = [&] {
        waypoint = path.front();
        path.pop_front();
    };
    if (!path.empty() && (!waypoint || me.stepsTo(*waypoint) <= 1)) takeNext();
    while (!path.empty() && waypoint->squaredDistanceTo(me) >= path.front().squaredDistanceTo(me)) takeNext();
    if (!path.empty() && *waypoint == me) takeNext();
    if (!path.empty() && me.stepsTo(*waypoint) <= lookAhead && me.directionTo(*waypoint) == waypoint->directionTo(path.front()))
        takeNext();
    if (waypoint == me) waypoint.reset();
}

void PlayerController::stepToWaypoint() {
    const BaseCreature* target = player.hitTarget();
    const bool leadsToTarget = target && !target->isDead() && target->newCell() == *waypoint;
    const bool isEnd = route.m_APathList.empty();
    // If a creature stands on the last cell, the walk ends beside it. But a gate is soon free again, so he waits.
    if (isEnd && player.cell().stepsTo(*waypoint) <= 1 && !actions.canEnter(*waypoint)) {
        if (!gamemap::getme().isAtGate(*waypoint, 0)) endWalk();
        return;
    }
    actions.walkto(*waypoint);
    if (leadsToTarget) route.ClearMapRoadPoint();
}

bool PlayerController::visitIfNear() {
    const BaseCreature* npc = CreatureManager::getme().GetNpcByID(soughtNpc);
    if (!player.MagicTargetIsInRange(npc, visitReach)) return false;
    actions.sendclicknpc(npc->id(), npc->newCell());
    const Visit visit{soughtNpc, Clock::getme().now()};
    stop();
    unheardVisit = visit;
    Pulse::getme().follow(); // its echo tells that the server has heard the visit
    return true;
}

void PlayerController::planWayToNpc() {
    std::optional<MapRoute::Destination> place;
    if (const BaseCreature* npc = CreatureManager::getme().GetNpcByID(soughtNpc))
        place = {gamemap::getme().m_nMapID, npc->newCell()};
    else if (const stNpcGen* row = mydb_gamecfg::getme().npc.find(soughtNpc)) place = {row->mapid, {row->mapx, row->mapy}};

    if (place && route.pathDestination() == place) return; // the player has arrived, and waits for the next map or the NPC
    if (!place || plan(*place) != MapRoute::Result::planned) soughtNpc = 0;
}

MapRoute::Result PlayerController::plan(MapRoute::Destination destination) {
    waypoint.reset();
    route.forgetPath(); // even if the new walk is impossible, the old one ends
    if (!gamemap::getme().boisready) {
        postponed = destination;
        return MapRoute::Result::planned;
    }
    return route.findAPath(player.newCell(), destination);
}

void PlayerController::dropPath() {
    endWalk();
    route.forgetPath();
}

void PlayerController::endWalk() {
    waypoint.reset();
    marker.reset();
}

// Messages from the server

void PlayerController::enteredMap() {
    if (isWalking()) postponed = route.pathDestination(); // after a re-login to the same map, the walk goes on
    endWalk();
    touchCancelled();
    actions.SetMotionState(STATE_STAND); // also tells the server the player's cell
}

void PlayerController::stageReady() {
    if (postponed) plan(*std::exchange(postponed, {}));
    else route.refindPath(player.newCell());
}

void PlayerController::replan() {
    if (isWalking() && route.pathDestination()) plan(*route.pathDestination());
}

void PlayerController::refused() {
    dropPath();
    fingerIsFollowed = false;
}
