/*
 * Decides which creature the main player fights and sets it as the hit target. `mayFight` is the
 * central rule that the searches take as a filter: depending on the way of attack, it asks whether
 * a creature can be struck, is within reach and is spared by the attack mode. `hunt`, `AutoAttack`
 * and `setAutoSelectTarget` then store the result in `MainPlayer`. The first two also take care
 * not to lose a selection that the player may still need.
 */
#include "game/combat/autoplay/targeting.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/autoplay/DeadEnds.h"
#include "game/combat/autoplay/situation.h"
#include "game/creatures/CreatureManager.h"
#include "game/creatures/pkModes.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"

namespace combat {

using namespace enumCreature;

namespace {

// The values are squared, and the bound itself is out: at 144, a creature 11 cells away in a
// straight line (121) is found and one 12 cells away isn't.
constexpr i64 huntListRange = 144, attackButtonRange = 64, switchRange = 1000;

void tellOfPeaceMode() {
    if (MainPlayer::getme().m_nPKModel == PKMODEL_PEACEMODE) notice("您设置的攻击模式导致你无法攻击玩家！");
}

// A dead end matters only for walking, so a creature there stays a target as long as an attack
// reaches it from here.
bool isOutOfReach(const BaseCreature& other) { return DeadEnds::getme().contains(other.newCell()) && !checkMagicDistance(other); }

// The player who answers for a creature: a hero's or a pet's master, if he is in sight. Null for a monster.
const BaseCreature* playerBehind(const BaseCreature& other) {
    const bool hasMaster = other.isHero() || other.isPet();
    // `find` gives null for a master who isn't in sight; his hero or pet then has nobody to be
    // judged by and isn't spared.
    const BaseCreature* player = hasMaster ? CreatureManager::getme().find(other.masterId()) : &other;
    return player && player->isPlayer() ? player : nullptr;
}

bool isSparedIn(int mode, const BaseCreature& other, Way way = Way::button) {
    const BaseCreature* judged = playerBehind(other);
    if (!judged) return false;
    const Allegiance own = Allegiance::of(MainPlayer::getme()), its = Allegiance::of(*judged);
    // The hunt adds its own rule to that of the attack instead of replacing it, because each
    // spares players whom the other doesn't.
    return attackSpares(mode, own, its) || (way == Way::automatic && huntSpares(mode, own, its));
}

// In the player's team, guild or battle camp. A hero or a pet counts as its master does.
bool isMate(const BaseCreature& other) { return isSparedIn(PKMODEL_TEAMMODE, other) || isSparedIn(PKMODEL_GUILDMODE, other); }

// The player may defend himself against a stranger's hero or pet in every mode.
bool isSpared(const BaseCreature& other, Way way) {
    // A player doesn't count as an attacker here, so the mode goes on sparing him after he has
    // fought the main player.
    const bool isAttacker = !other.isPlayer() && other.foughtMainPlayerLately() && !isMate(other);
    return !isAttacker && isSparedIn(MainPlayer::getme().m_nPKModel, other, way);
}

// The attack mode spares the creature, or it is the crystal that his guild defends. In the mode "good and evil", only the player's
// team and guild count as friends, because he may defend himself against the others.
bool isFriend(const BaseCreature& other) {
    if (other.name() == CreatureManager::guildCrystal) return true;
    return MainPlayer::getme().m_nPKModel == PKMODEL_GOODANDEVILMODE ? isMate(other) : isSpared(other, Way::button);
}

CreatureManager::Filter fairGameFor(Way way) {
    return [way](const BaseCreature& other) { return mayFight(other, way); };
}

struct PlayerHuntMaps : One<PlayerHuntMaps, Lifetime::run> {
    const std::vector<int> ids = textNumbers("autoPlayerMap", 1);
};

bool isAutoAttPlayerMap() { return std::ranges::count(PlayerHuntMaps::getme().ids, gamemap::getme().m_nMapID) > 0; }

}

bool mayFight(const BaseCreature& other, Way way) {
    // The order matters: no way gets past `canStrike`, and a tapped skill returns before the
    // crystal, reach and mode are looked at, so it can be aimed at a player whom the mode spares.
    if (!MainPlayer::getme().canStrike(other)) return false;
    if (way == Way::skill) return true;
    if (other.name() == CreatureManager::guildCrystal || isOutOfReach(other)) return false;
    return !isSpared(other, way);
}

bool mayHeal(const BaseCreature& other) {
    const MainPlayer& player = MainPlayer::getme();
    const bool isFought = (player.m_boAutoBattle && mayFight(other, Way::button)) ||
                          (PlayerActions::getme().lastStruck == other.id() && !isFriend(other)) ||
                          (other.foughtMainPlayerLately() && !isMate(other));
    return (other.isPlayer() || other.isHero() || other.isPet()) && &other != &player && !other.isDead() && !isFought;
}

bool isEnemy(const BaseCreature& other) {
    return other.isPlayer() && other.foughtMainPlayerLately() && !isMate(other) && mayFight(other, Way::button);
}

bool isFightingPlayer() {
    const MainPlayer& player = MainPlayer::getme();
    const BaseCreature* foe = player.hitTarget();
    return foe && foe->isPlayer() && foe->foughtMainPlayerLately() && player.m_boAutoBattle && mayFight(*foe, Way::button) &&
           !isAutoAttPlayerMap() && !gamemap::getme().inSafeZone(foe->cell());
}

void tellWhySpared() {
    const MainPlayer& player = MainPlayer::getme();
    const BaseCreature* selected = player.selected();
    if (selected && isSpared(*selected, Way::button) && player.canStrike(*selected)) tellOfPeaceMode();
}

BaseCreature* getAutoAttactTarget(i64 range) {
    const CreatureManager& creatures = CreatureManager::getme();
    if (isAutoAttPlayerMap()) return creatures.GetNearByPlayerTarget(range, fairGameFor(Way::automatic));
    BaseCreature* monster = creatures.nearestMonster(range, fairGameFor(Way::automatic));
    if (!monster) AutoPlay::getme().requestServerForMonster();
    return monster;
}

bool takeAutoTarget() {
    BaseCreature* prey = getAutoAttactTarget();
    // Runs with null too, so a failed search doesn't leave the old target in place.
    hunt(prey);
    return prey != nullptr;
}

BaseCreature* nearestHunted() {
    return CreatureManager::getme().GetNearByTargetByName(AutoPlay::getme().m_sFindMonster(), huntListRange,
                                                          fairGameFor(Way::automatic));
}

void hunt(BaseCreature* prey) {
    MainPlayer& player = MainPlayer::getme();
    const BaseCreature* selected = player.selected();
    // He may wish to open the menu of an attacker whom the mode spares.
    const bool isSparedFoe = selected && player.canStrike(*selected) && isSpared(*selected, Way::button);
    // During a hunt, he may wish to strike back at an enemy.
    const bool hasEnemy = selected && AutoPlay::getme().m_boAutoHoot() && isEnemy(*selected) && !isAutoAttPlayerMap() &&
                          !gamemap::getme().inSafeZone(selected->cell());
    // The second argument tells whether the selection may move to the prey. The test for an empty
    // selection must come first, because `mayHeal` needs a creature.
    player.setHitTarget(prey, !selected || !(isSparedFoe || hasEnemy || mayHeal(*selected)));
    if (prey) player.m_boAutoBattle = true; // `setHitTarget` sets this only for a monster
}

BaseCreature* chosenFoe(Way way) {
    const MainPlayer& player = MainPlayer::getme();
    for (BaseCreature* chosen : {player.hitTarget(), player.selected()})
        if (chosen && mayFight(*chosen, way)) return chosen;
    return nullptr;
}

BaseCreature* nearestEnemy() { return CreatureManager::getme().GetNearByPlayerTarget(attackButtonRange, isEnemy); }

BaseCreature* AutoAttack(Way way) {
    BaseCreature* foe = chosenFoe(way);
    // A tapped skill can bring a friend up to here, as `mayFight` doesn't ask the mode for it. A
    // monster nearby then replaces him as the foe, yet `hasFriend` stays true, so he remains
    // selected. Without such a monster, he stays the foe.
    const bool hasFriend = foe && isFriend(*foe);
    if (!foe || hasFriend)
        if (BaseCreature* monster = CreatureManager::getme().GetNearByTarget(attackButtonRange, fairGameFor(Way::button)))
            foe = monster;
    if (foe && foe != MainPlayer::getme().hitTarget()) MainPlayer::getme().setHitTarget(foe, !hasFriend);
    return foe;
}

BaseCreature* setAutoSelectTarget(Type type) {
    MainPlayer& player = MainPlayer::getme();
    const CreatureManager& creatures = CreatureManager::getme();
    BaseCreature* before = chosenFoe(Way::button);
    // Leaving out the present foe makes a repeated call switch: from A to B, and back to A if he
    // is then the nearest other one.
    const auto isNext = [&](const BaseCreature& other) {
        return other.nType() == type && &other != before && mayFight(other, Way::button);
    };
    const auto search = type == TYPE_PLAYER ? &CreatureManager::GetNearByPlayerTarget : &CreatureManager::GetNearByTarget;
    if (type == TYPE_PLAYER && creatures.GetNearByPlayerTarget(switchRange)) tellOfPeaceMode();
    BaseCreature* next = (creatures.*search)(switchRange, isNext);
    // If there is no other, the present foe is kept, provided he has the wanted type. Otherwise
    // `setHitTarget` gets null.
    if (!next && before && before->nType() == type) next = before;
    player.setHitTarget(next);
    return next;
}

}
