#include "game/combat/autoplay/AutoPlay.h"

#include "engine/runtime/Window.h"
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
constexpr Milliseconds monsterRequestInterval = 2s, outlastsSteps = 1s, holdsHuntFor = 30s;
}

void installAutoPlay() { keepRoleModels<AutoPlay, AutoPass, Looting, Upkeep, MapHunts>(); }

AutoPlay::AutoPlay() {
    scope.listen(route.longWalkBegan, [this] { setStatus(Status::walking); });
    scope.listen(route.cancelled, [this] {
        errand.place.reset();
        if (!controller.fightsAutomatically) StopautoRoad();
    });
    scope.listen(PlayerActions::getme().struck, [this] {
        if (controller.fightsAutomatically) setStatus(Status::fighting);
    });
    scope.listen(controller.takenOver, [this](PlayerController::TakeOver reason) { takeOver(reason); });
    scope.listen(MapLoader::getme().leaving, [this] {
        const gamemap& map = gamemap::getme();
        leavesByGate = map.isAtGate(player.cell(), 1) || map.isAtGate(player.newCell(), 1);
    });
    scope.listen(MapLoader::getme().entered, [this](const auto&) { arrive(); });
}

void AutoPlay::setGiver(Giver giver) {
    errand.giver = giver;
    if (Window::getme().isHearingPlayer()) controller.outlastsStepsUntil = Clock::getme().now() + outlastsSteps;
    ordered();
}

void AutoPlay::begin(Giver giver) {
    player.setHitTarget(nullptr);
    errand = {};
    ++errands;
    modesChanged();
    setGiver(giver);
}

void AutoPlay::lead(std::vector<std::string> prey, std::optional<MapRoute::Destination> place) {
    errand.attacks = errand.hunts || !prey.empty();
    errand.prey = std::move(prey);
    errand.place = place;
    ++errands;
    modesChanged();
}

// With only a hunt list (`prey`), he still counts as idle.
bool AutoPlay::isIdle() const {
    return !controller.fightsAutomatically && !errand.fetches && !errand.place && !player.hitTarget() &&
           !controller.isWalking() && !controller.seeksNpc();
}

bool AutoPlay::isSentElsewhere() const { return errand.place && errand.place->map != gamemap::getme().m_nMapID; }

void AutoPlay::takeOver(PlayerController::TakeOver reason) {
    using enum PlayerController::TakeOver;
    const bool fetches = errand.fetches && reason == joystick; // the joystick only interrupts the fetching of items
    begin(Giver::player);
    if (reason == joystick) controller.outlastsStepsUntil = 0ms;
    errand.fetches = fetches;
}

// After a gate, or on a map that he was sent to or through, the errand goes on.
void AutoPlay::arrive() {
    const int map = gamemap::getme().m_nMapID;
    const bool isOnTheWay = leavesByGate || route.leadsThrough(map) || (errand.place && errand.place->map == map);
    if (isOnTheWay) return player.setHitTarget(nullptr);
    begin(errand.giver);
    if (!controller.seeksNpcOn(map)) controller.stop();
}

void AutoPlay::setStatus(Status next) {
    if (std::exchange(current, next) != next) changed();
}

void AutoPlay::StopautoRoad() {
    if (current == Status::walking) setStatus(Status::none);
}

void AutoPlay::SetAutoAttack(bool force) {
    if (gamemap::getme().isDVG_Map() || (errand.hunts && !force)) return stopAutoAttack();

    controller.removeTapMarker();
    seek({});
    if (current != Status::walking) setStatus(Status::fighting);
    setAttacking(true);
    // On maps where he hunts players, `takeAutoTarget` doesn't ask the server for monsters.
    const bool hasPrey = takeAutoTarget() || requestServerForMonster();
    errand.hunts = hasPrey || force;
    modesChanged();
}

void AutoPlay::stopAutoAttack() {
    errand.hunts = false;
    ++errands; // so that a late answer with the way to monsters is ignored
    player.setHitTarget(nullptr);
    setStatus(Status::none);
    modesChanged();
}

void AutoPlay::switchByHand() {
    const bool isOn = errand.hunts;
    begin(Giver::player);
    controller.stop();
    if (!isOn) SetAutoAttack(true); // forced, so that it also starts where no monster is near
    switchedByHand();
}

void AutoPlay::setAttacking(bool on) {
    if (std::exchange(errand.attacks, on) != on) modesChanged();
}

void AutoPlay::modesChanged() {
    const bool fights = errand.hunts || errand.attacks;
    if (std::exchange(controller.fightsAutomatically, fights) != fights && current != Status::walking)
        current = fights ? Status::fighting : Status::none;
    changed();
}

void AutoPlay::hold(const Scope& owner) {
    std::erase_if(holders, [](const Holder& holder) { return holder.owner.expired(); });
    holders.push_back({owner.lifeline(), Clock::getme().now()});
}

bool AutoPlay::isHeld() const {
    const Milliseconds now = Clock::getme().now();
    return std::ranges::any_of(holders, [&](const Holder& holder) {
        return !holder.owner.expired() && !(errand.hunts && now - holder.since >= holdsHuntFor);
    });
}

bool AutoPlay::requestServerForMonster() {
    if (hasJustAskedForMonsters()) return false;
    tryOrder("GuaJi_ZhaoGuai");
    asksForMonsters = true;
    asker = errands;
    postponeMonsterRequest();
    return true;
}

bool AutoPlay::acceptWayToMonsters() { return std::exchange(asker, {}).value_or(errands) == errands; }

bool AutoPlay::hasJustAskedForMonsters() const { return Clock::getme().now() <= nextMonsterRequest; }

void AutoPlay::postponeMonsterRequest() { nextMonsterRequest = Clock::getme().now() + monsterRequestInterval; }

}
