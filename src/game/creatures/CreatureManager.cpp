/*
 * Keeps the creatures in sight in step with the server's records and updates them once a frame. A
 * new record waits in `waitingRecords`, with its id queued in `turns`, until `Process` or a lookup
 * through `Get` hands it to `add`. `byId` owns the creatures; `players` and `others` split the
 * same ones into two lists of plain pointers, so `add` and `remove` must change all three
 * together. The order of `players` matters: those in front are shown.
 */
#include "game/creatures/CreatureManager.h"

#include "engine/display/Stage.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/Monster.h"
#include "game/creatures/NPC.h"
#include "game/creatures/PlayerController.h"
#include "game/creatures/WorldFacts.h"
#include "game/creatures/pkModes.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"

using namespace enumCreature;

namespace {

// An unknown type becomes a `Monster`, so the result is never null. Heroes and monsters in human
// shape are `Player` objects too, although they aren't listed in `players`.
std::unique_ptr<BaseCreature> makeCreature(int type) {
    switch (type) {
    case TYPE_PLAYER:
    case TYPE_MONSTERPLAYER:
    case TYPE_HERO: return std::make_unique<Player>();
    case TYPE_NPC: return std::make_unique<NPC>();
    default: return std::make_unique<Monster>();
    }
}

MainPlayer* mainPlayerWith(CreatureId id) {
    MainPlayer* player = MainPlayer::live();
    return player && player->id() == id ? player : nullptr;
}

template <class List, class Test> typename List::value_type firstOf(const List& list, Test passes) {
    const auto found = std::ranges::find_if(list, [&](const BaseCreature* creature) { return passes(*creature); });
    return found == list.end() ? nullptr : *found;
}

i64 distanceToMainPlayer(const BaseCreature& creature) {
    return creature.newCell().squaredDistanceTo(MainPlayer::getme().newCell());
}

// `range` shrinks to the distance of the best one so far, so the limit and the comparison are a
// single test. It is strict: of two at distance 25, the earlier in the list wins.
template <class List, class Test> BaseCreature* nearestLiving(const List& list, i64 range, Test passes) {
    const MapCell me = MainPlayer::getme().newCell();
    BaseCreature* nearest = nullptr;
    for (BaseCreature* creature : list)
        if (const i64 distance = creature->newCell().squaredDistanceTo(me);
            distance < range && !creature->isDead() && passes(*creature)) {
            nearest = creature;
            range = distance;
        }
    return nearest;
}

// The server also creates copies of a player, with the same name.
bool isStranger(const BaseCreature& creature) { return creature.name() != MainPlayer::getme().name(); }

}

void CreatureManager::update(Milliseconds now) {
    if (MainPlayer* player = MainPlayer::live(); player && !gamemap::getme().isDVG_Map()) {
        player->update(now);
        PlayerController::getme().update();
        player->update(now); // again, so that a step that has just begun moves in this frame
    }
    effectsDue(now);
    rankPlayers(now);
    // Relies on `rankPlayers` having put those to be shown in front. With room for 2, three
    // players see 2, 1 and 0, and the third is hidden.
    int room = WorldFacts::getme().m_nAllpeopleNum;
    for (Player* player : players) {
        player->setRevealed(room-- > 0);
        player->update(now);
    }
    for (BaseCreature* creature : others) creature->update(now);
    drawingDue(now);
}

// If too many players are in sight, the target, the player's team and the nearest are shown, and the dead only if there is room.
// Whoever is no foe counts as farther away, and so does whoever isn't shown yet, or players would flicker.
void CreatureManager::rankPlayers(Milliseconds now) {
    const MainPlayer* me = MainPlayer::live();
    const int room = WorldFacts::getme().m_nAllpeopleNum;
    // The size test also keeps `players.begin() + room` inside the list. Between two rankings a
    // newcomer waits at the back of `players`, and a removal lets the next in line move up.
    if (!me || now < nextRanking || std::ssize(players) <= room) return;
    nextRanking = now + 1s;
    const BaseCreature* target = me->hitTarget();
    const Allegiance own = Allegiance::of(*me);
    // Only splits the list: the `room` lowest keys come first, in no particular order, which is
    // all that `update` needs.
    std::ranges::nth_element(players, players.begin() + room, {}, [&](const Player* player) -> i64 {
        const bool isTeamMate = own.team != 0 && player->groupId() == own.team;
        if (player == target || me->isSelected(*player) || isTeamMate) return 0;
        if (player->isDead()) return std::numeric_limits<i64>::max();
        const bool isFoe = !attackSpares(me->m_nPKModel, own, Allegiance::of(*player));
        // The 1 keeps the factors working at distance 0 and leaves key 0 to the cases above. A
        // shown friend at squared distance 1 gets 2 * 4 * 1 = 8, so a hidden foe at 2 with 3 * 1 *
        // 2 = 6 goes first.
        return (distanceToMainPlayer(*player) + 1) * (isFoe ? 1 : 4) * (player->isRevealed() ? 1 : 2);
    });
}

void CreatureManager::Process() {
    if (Session::getme().progress() != PROG_GAME) return;
    for (MapCell cell : cellsToBlock) gamemap::getme().m_Mapdata.mark(cell);
    if (!cellsToBlock.empty() && MainPlayer::live()) PlayerController::getme().replan();
    cellsToBlock.clear();

    const std::size_t waiting = waitingRecords.size();
    // The size stays equal to `waiting` until a record has been used, so ids in `turns` that no
    // longer wait don't count as the one creature due in each frame. `turns` can't run dry here,
    // because each waiting id was pushed when its record came in.
    while (!waitingRecords.empty() && (waitingRecords.size() == waiting || Stage::getme().hasTimeLeft())) {
        const CreatureId next = turns.front();
        turns.pop_front();
        applyWaiting(next);
    }
    if (waitingRecords.empty()) turns.clear();
}

// A replaced record keeps its place in the queue, since `insert_or_assign` reports true only for a
// new id. A record for a blocked cell never becomes a creature, whatever its id.
void CreatureManager::onGetAddCreatureMsg(Sighting seen) {
    const CreatureId id = seen.id;
    if (seen.feature.cretTypeId == stNonPlayerFeature::blockedCell) cellsToBlock.push_back(cellOf(seen.location));
    else if (MainPlayer* player = mainPlayerWith(id)) enterSight(*player, seen); // not queued: its next step starts on this cell
    else if (waitingRecords.insert_or_assign(id, std::move(seen)).second) turns.push_back(id);
}

void CreatureManager::onGetRemoveCreatureMsg(CreatureId id) {
    waitingRecords.erase(id);
    remove(id);
}

void CreatureManager::rename(const stCretChangeName& m) {
    CreatureNaming naming{m};
    // `Get` and not `find`, so that a waiting record is applied first and can't overwrite the new
    // name later.
    BaseCreature* creature = Get(m.dwTmpId);
    if (!creature) {
        names.insert_or_assign(m.dwTmpId, std::move(naming));
        return;
    }
    if (naming.namesOwner) creature->m_ownerboss = naming.ownerName;
    else creature->setName(naming.name);
}

void CreatureManager::Clear() {
    // Records go first, so that a listener of `removing` that calls `Get` can't create a creature
    // from them. The loop asks for the first entry each time because `remove` erases it.
    names.clear();
    waitingRecords.clear();
    cellsToBlock.clear();
    while (!byId.empty()) remove(byId.begin()->first);
}

void CreatureManager::applyWaiting(CreatureId id) {
    if (const auto waiting = waitingRecords.extract(id)) add(waiting.mapped());
}

void CreatureManager::add(const Sighting& seen) {
    BaseCreature* known = find(seen.id);
    // The same id and type updates the creature in place: it keeps its address, and neither signal
    // fires. If the type differs, the old one goes first, with `removing`.
    if (known && known->nType() == seen.feature.btCretType) return enterSight(*known, seen);
    remove(seen.id);

    BaseCreature& creature = *(byId[seen.id] = makeCreature(seen.feature.btCretType));
    enterSight(creature, seen);
    if (creature.isPlayer()) players.push_back(static_cast<Player*>(&creature));
    else others.push_back(&creature);
    added(creature);
    if (MainPlayer* player = MainPlayer::live()) player->noteEntered(creature);
}

void CreatureManager::enterSight(BaseCreature& creature, const Sighting& seen) {
    creature.enterSight(seen);
    // Comes after `creature.enterSight`, which would set the record's name over this one.
    // `extract` uses the rename up, so a later record brings its own name.
    if (const auto renamed = names.extract(seen.id)) {
        creature.setName(renamed.mapped().name);
        creature.m_ownerboss = renamed.mapped().ownerName;
    }
}

void CreatureManager::remove(CreatureId id) {
    const auto known = byId.find(id);
    if (known == byId.end()) return;
    BaseCreature* creature = known->second.get();
    // The main player and the listeners hear of it while the creature is still whole and listed;
    // erasing it from `byId` destroys it, so that comes last.
    if (MainPlayer* player = MainPlayer::live()) player->noteLeaving(*creature);
    removing(*creature);
    if (std::erase(players, creature) == 0) std::erase(others, creature);
    byId.erase(id);
}

BaseCreature* CreatureManager::Get(CreatureId id) {
    if (!waitingRecords.empty()) applyWaiting(id);
    return find(id);
}

BaseCreature* CreatureManager::find(CreatureId id) const {
    const auto known = byId.find(id);
    return known != byId.end() ? known->second.get() : mainPlayerWith(id);
}

// Monsters and NPCs are numbered by separate tables, so the type is compared too.
BaseCreature* CreatureManager::GetNpcByID(int npcId) {
    // Must return right after `Get`, which takes the record out of the map that this loop walks
    // through.
    for (const auto& [id, seen] : waitingRecords)
        if (seen.feature.btCretType == TYPE_NPC && seen.feature.cretTypeId == npcId) return Get(id);
    return firstOf(others, [&](const BaseCreature& c) { return c.isNPC() && c.cretTypeId() == npcId; });
}

BaseCreature* CreatureManager::GetByName(std::string_view name) const {
    const auto bearsIt = [&](const BaseCreature& c) { return c.name() == name; };
    if (MainPlayer* player = MainPlayer::live(); player && bearsIt(*player)) return player;
    BaseCreature* player = firstOf(players, bearsIt);
    return player ? player : firstOf(others, bearsIt);
}

// An index by cell would be slower, because each step would change it.
BaseCreature* CreatureManager::GetPlayerXY(MapCell cell) const {
    const auto isThere = [&](const BaseCreature& c) { return c.newCell() == cell && !c.isDead(); };
    BaseCreature* firstOther = nullptr;
    // Runs on after a match, since an NPC further on goes before a player, and a player before the
    // first other creature.
    for (BaseCreature* other : others) {
        if (!isThere(*other)) continue;
        if (other->isNPC()) return other;
        if (!firstOther) firstOther = other;
    }
    BaseCreature* player = firstOf(players, isThere);
    return player ? player : firstOther;
}

void CreatureManager::eachHuman(const std::function<void(Player&)>& visit) const {
    if (MainPlayer* player = MainPlayer::live()) visit(*player);
    for (const auto& [id, creature] : byId)
        if (auto* human = dynamic_cast<Player*>(creature.get())) visit(*human);
}

void CreatureManager::setPlayerNameColor() const {
    eachHuman([](Player& human) { human.mark(BaseCreature::plateChanged); });
}

std::vector<Player*> CreatureManager::GetNearByPlayerLst(i64 range) const {
    std::vector<Player*> near;
    for (Player* player : players)
        if (isStranger(*player) && distanceToMainPlayer(*player) < range) near.push_back(player);
    return near;
}

std::vector<u32> CreatureManager::GetNearByGroupIdLst(i64 range) const {
    std::vector<u32> groups;
    for (const Player* player : players)
        if (player->groupId() != 0 && distanceToMainPlayer(*player) < range && !std::ranges::count(groups, player->groupId()))
            groups.push_back(player->groupId());
    return groups;
}

BaseCreature* CreatureManager::GetNearByTargetByName(std::span<const std::string> hunted, i64 range, const Filter& passes) const {
    return nearestMonster(range, [&](const BaseCreature& c) {
        return c.cell().x != 0 && c.cell().y != 0 && std::ranges::count(hunted, c.name()) && (!passes || passes(c));
    });
}

// An empty `Filter` is tested before the call, because calling an empty `std::function` throws.
BaseCreature* CreatureManager::nearestMonster(i64 range, const Filter& passes) const {
    return nearestLiving(others, range,
                         [&](const BaseCreature& c) { return (c.isMonster() || c.isMonsterPlayer()) && (!passes || passes(c)); });
}

BaseCreature* CreatureManager::GetNearByTarget(i64 range, const Filter& passes) const {
    return nearestMonster(range, [&](const BaseCreature& c) {
        // A master rules out only those in human shape; a creature that counts as a monster passes
        // with or without one.
        return (c.isMonster() || c.masterId() == 0) && isStranger(c) && (!passes || passes(c));
    });
}

BaseCreature* CreatureManager::GetNearByPlayerTarget(i64 range, const Filter& passes) const {
    return nearestLiving(players, range, [&](const BaseCreature& c) { return isStranger(c) && (!passes || passes(c)); });
}

BaseCreature* CreatureManager::GetNearBossTarget(i64 range) const {
    return nearestLiving(others, range, [](const BaseCreature& c) { return c.isBoss() && isStranger(c); });
}

bool CreatureManager::targetSurroundedByOther(const BaseCreature& target, int range, int count) const {
    // With `count` 1, a target that is itself a living monster without a master needs just one
    // more beside it.
    return std::ranges::count_if(others, [&](const BaseCreature* c) {
               return c->isMonster() && !c->isDead() && c->masterId() == 0 && c->cell().stepsTo(target.cell()) <= range;
           }) > count;
}
