#include "game/combat/autoplay/AutoPlay.h"

#include "game/combat/autoplay/AutoPass.h"
#include "game/combat/autoplay/Looting.h"
#include "game/combat/autoplay/MapHunts.h"
#include "game/combat/autoplay/Upkeep.h"
#include "game/combat/autoplay/targeting.h"
#include "game/creatures/roleModels.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"

namespace combat {

namespace {
constexpr Milliseconds monsterRequestInterval = 2s;
}

void installAutoPlay() { keepRoleModels<AutoPlay, AutoPass, Looting, Upkeep, MapHunts>(); }

AutoPlay::AutoPlay() {
    MapRoute& route = MapRoute::getme();
    scope.listen(route.longWalkBegan, [this] { setStatus(Status::walking); });
    scope.listen(route.cancelled, [this] {
        goal.reset();
        if (!hunts && !attacks) StopautoRoad();
    });
    scope.listen(PlayerActions::getme().struck, [this] {
        if (hunts || attacks) setStatus(Status::fighting);
    });
    scope.listen(controller.takenOver, [this](PlayerController::TakeOver reason) { takeOver(reason); });
    scope.listen(MapLoader::getme().leaving, [this] {
        if (hunts) stopAutoAttack();
        leaveFight();
    });
}

void AutoPlay::setStatus(Status next) {
    if (next == Status::walking) isOnRoad = true;
    if (std::exchange(current, next) != next) changed();
}

void AutoPlay::StopautoRoad() {
    if (current == Status::walking) setStatus(Status::none);
}

void AutoPlay::SetAutoAttack(bool force) {
    if (gamemap::getme().isDVG_Map() || (hunts && !force)) return stopAutoAttack();

    controller.removeTapMarker();
    seek({});
    if (current != Status::walking) setStatus(Status::fighting);
    setAttacking(true);
    // A search for monsters that fails has just asked the server itself, so only one for players gets this request through.
    const bool hasPrey = takeAutoTarget() || requestServerForMonster();
    setHunting(hasPrey || force);
}

void AutoPlay::stopAutoAttack() {
    setHunting(false);
    player.setHitTarget(nullptr);
    setStatus(Status::none);
}

void AutoPlay::stopFighting() {
    leaveFight();
    setStatus(Status::none);
}

void AutoPlay::leaveFight() {
    if (wayToMonsters == asked) wayToMonsters = noLongerWanted;
    player.setHitTarget(nullptr);
    setHunting(false);
    setAttacking(false);
}

void AutoPlay::switchByHand() {
    const bool isOn = hunts || (attacks && seeksForHunt);
    controller.stop(); // either way, the walk under way is no longer wanted
    seek({});
    if (isOn) stopFighting();
    else SetAutoAttack(true); // forced, so that it also starts where no monster is near
    switchedByHand();
}

void AutoPlay::setHunting(bool on) {
    if (std::exchange(hunts, on) != on) modesChanged();
}

void AutoPlay::setAttacking(bool on) {
    if (std::exchange(attacks, on) == on) return;
    if (on && current == Status::none) current = Status::fighting;
    if (!on && !hunts && current == Status::fighting) current = Status::none;
    modesChanged();
}

void AutoPlay::modesChanged() {
    controller.fightsAutomatically = hunts || attacks;
    changed();
}

void AutoPlay::takeOver(PlayerController::TakeOver reason) {
    using enum PlayerController::TakeOver;
    if (reason != joystick) fetches = false;    // on the way to the last item, he would forget where to walk
    if (reason == minimap) return leaveFight(); // a quest goes on from where the player walks to

    if (attacks || reason == joystick) seek({});
    followsQuest = isOnRoad = seeksOn = false;
    stopFighting();
}

void AutoPlay::hold(const Scope& owner) {
    std::erase_if(holders, [](const auto& holder) { return holder.expired(); });
    holders.push_back(owner.lifeline());
}

bool AutoPlay::isHeld() const {
    return std::ranges::any_of(holders, [](const auto& holder) { return !holder.expired(); });
}

bool AutoPlay::requestServerForMonster() {
    if (Clock::getme().now() <= nextMonsterRequest) return false;
    tryOrder("GuaJi_ZhaoGuai");
    asksForMonsters = isOnRoad = true;
    wayToMonsters = asked;
    postponeMonsterRequest();
    return true;
}

bool AutoPlay::acceptWayToMonsters() { return std::exchange(wayToMonsters, notAsked) != noLongerWanted; }

void AutoPlay::postponeMonsterRequest() { nextMonsterRequest = Clock::getme().now() + monsterRequestInterval; }

}
