/*
 * Settles the fights of the world and steers the monsters, pets and heroes that take part in them.
 * Blows that `think` schedules and burning cells end in `hit`, which hands a creature without life
 * to `die`, and `die` pays the winner through `reward`. `tick` drives two rhythms: poison, fire
 * and watchful bosses once a second, and the decisions of all creatures in `minds` about every 30
 * ms. An ordinary monster gets its entry in `minds` when something first happens to it. `die` and
 * `dismiss` erase entries, so a reference to a `Mind` must not be used after them.
 */
#include "features/combat/server/Arena.h"

#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Fighter.h"
#include "features/guild/server/Guilds.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Ground.h"
#include "game/combat/hits/records.h"
#include "game/combat/spells/records.h"
#include "game/combat/state/records.h"
#include "game/creatures/skillIds.h"
#include "game/creatures/stMotionInfo.h"
#include "server/population.h"

namespace combat::server {

using namespace enumCreature;

namespace {

// A foe is given up beyond `chaseCells` + 2, so at 10 cells, while a companion is dismissed beyond
// 12 cells from its master.
constexpr int chaseCells = 7, noticeCells = 4, leashCells = 12;
constexpr int wolfBite = 14, golemBlow = 260, lairBlow = 80;
constexpr Milliseconds blowPause = 1400ms, corpseLies = 3s, returnsAfter = 8s, poisonLasts = 6s;
// Kept in seconds, unlike the other times, because `layFire` sends the bare count to the client.
constexpr std::chrono::seconds fireLasts{8};
constexpr int stunOfRing = 7001, guardOfRing = 7002; // the skills of two special rings

// Null for a player. `rowOf` doesn't check for that, so it may only be called for monsters.
const AvaterInSightCreationDecoder* nonPlayer(const Inhabitant& who) {
    return std::get_if<AvaterInSightCreationDecoder>(&who.looks);
}
const stMonsterInfo& rowOf(const Inhabitant& monster) {
    return mydb_gamecfg::getme().monster(nonPlayer(monster)->feature.dwCretTypeId);
}
bool isPet(const Inhabitant& who) { return nonPlayer(who) && nonPlayer(who)->feature.common.btCretType == TYPE_PET; }
// Monsters without `haunts` were created for one fight. They don't return after their death.
bool isCalledUp(const Inhabitant& monster) { return monster.haunts.empty(); }
// Another map counts as 1000 cells, which is beyond every limit here, so callers need no separate
// test for the map.
int cellsBetween(const Inhabitant& a, const Inhabitant& b) {
    return a.place.map == b.place.map ? a.place.cell.stepsTo(b.place.cell) : 1000;
}

// What a player's internal force, his wing and the skill of his ring keep off, in hundredths of a percent of the damage.
int protectionOf(Visitor& player) {
    // The parts add up: a `forceShare` of 300, a wing and the ring give 300 + 200 + 1000 = 1500,
    // and `hit` then takes 15% off the damage.
    const int ofForce = leadingInt(player.variable("forceShare"));
    return ofForce + (leadingInt(player.variable("wingLevel")) > 0 ? 200 : 0) + (heldSkill(player, guardOfRing) ? 1000 : 0);
}

// Players and other creatures have different record types with the same field names, so `f` must
// compile for both and return the same type for both.
template <class F> decltype(auto) withLooks(Inhabitant& who, F f) { return std::visit(f, who.looks); }

}

bool isMonster(const Inhabitant& who) { return nonPlayer(who) && nonPlayer(who)->feature.common.btCretType == TYPE_MONSTER; }

Arena::Arena(Realm& realm) : realm(realm) {
    realm.listen(realm.ticked, [this] { tick(); });
}

// Goes to everyone on the map, however far away, unlike `sendAround`, which is tied to one
// creature.
template <class Record> void Arena::sendOnMap(int map, const Record& record) {
    for (Visitor* visitor : realm.visitors)
        if (visitor->self.place.map == map) visitor->send(record);
}

// Returns ids and not references, so that callers can kill what they found while they go through
// the list. With 0 `cells`, only monsters on the very cell count.
std::vector<CreatureId> Arena::monstersAround(MapPlace place, int cells) const {
    std::vector<CreatureId> found;
    for (const Inhabitant& each : world.inhabitants())
        if (isMonster(each) && isAlive(each) && each.place.map == place.map && each.place.cell.stepsTo(place.cell) <= cells)
            found.push_back(each.id);
    return found;
}

// Hits and deaths

void Arena::showStrike(Inhabitant& who, MapCell aim, int skill) {
    // A skill aimed at the caster's own cell has no direction, so he keeps the one he has.
    if (aim != who.place.cell) who.dir = who.place.cell.directionTo(aim);
    sendAround(realm, who.id, AvatorMagicDecoder{.dwTempId = who.id, .btDirect = i8(who.dir), .nMagicId = skill});
}

void Arena::hit(CreatureId victimId, CreatureId attacker, int damage, int skill) {
    constexpr int critical = 1;
    // The victim may have died or left since a delayed blow was struck. This test also keeps a
    // corpse from dying, and paying a reward, twice.
    Inhabitant* victim = world.find(victimId);
    if (!victim || !isAlive(*victim)) return;
    // A delayed hit on a monster doesn't count if the attacker has left the map meanwhile.
    const Inhabitant* striker = world.find(masterOr(attacker));
    if (isMonster(*victim) && (!striker || striker->place.map != victim->place.map)) return;
    // Of 20 rolls, 1 misses and 19 and 20 are critical. A blow of 14 takes 10 to 14 life, or 20 to
    // 28 when critical.
    const int roll = world.random.between(1, 20);
    const int kind = roll == 1 ? AvaterBeatenDecoder::miss : roll > 18 ? critical : 0;
    damage = kind == AvaterBeatenDecoder::miss ? 0 : world.random.between(damage * 3 / 4, damage) * (kind == critical ? 2 : 1);

    Visitor* player = visitorOf(realm, victimId);
    // Protection comes off first and the shield takes its share of the rest. Of 100 damage, 15%
    // protection leaves 85, and a shield of level 2 takes 30% of that, 25 after rounding, so 60
    // are lost.
    if (player) damage -= int(i64{damage} * protectionOf(*player) / 10'000);
    const stSkillLvl* shield = player ? heldSkill(*player, skillIds::SKILL_SHIELD) : nullptr;
    const int left = withLooks(*victim, [&](auto& looks) {
        // Knowing the skill isn't enough: the status bit must be on too.
        const bool isShielded = shield && (looks.feature.common.n_bo_AllFeature & stCretFeature::STATE_Mofadun);
        if (isShielded) damage -= damage * (10 + 10 * shield->level) / 100; // as the skill's description says
        looks.nNowHp = std::max(looks.nNowHp - damage, 0);
        sendAround(realm, victimId, AvaterBeatenDecoder{victimId, attacker, damage, kind, looks.nNowHp, looks.nMaxHp, skill});
        return looks.nNowHp;
    });
    // Companions join the fight against whatever monster their master hits, even if they had
    // another foe. A companion's own hit doesn't redirect the others, since the attacker is then
    // not their master.
    for (auto& [id, mind] : minds)
        if (mind.master == attacker && isMonster(*victim)) mind.foe = victimId;
    // `striker` is the master when a companion hit, so its hits count for the player. It can't be
    // null here, because a monster hit without a striker on its map has returned above.
    if (Visitor* hunter = isMonster(*victim) ? visitorOf(realm, striker->id) : nullptr) {
        if (heldSkill(*hunter, stunOfRing) && world.random.between(1, 100) <= 3) stun(*victim, 2s);
        struck(*hunter, damage, victim->place);
    }
    // Only a monster without a foe turns on its attacker, so a second attacker doesn't draw it
    // away. `die` must not be followed by access to `minds[victimId]`, which would create the
    // erased entry again.
    if (left == 0) die(*victim, attacker);
    else if (isMonster(*victim) && minds[victimId].foe == 0) minds[victimId].foe = attacker;
}

void Arena::restore(Inhabitant& who, int life, int magic) {
    if (!isAlive(who)) return;
    withLooks(who, [&](auto& looks) {
        const int before = looks.nNowHp;
        // At least 1 life remains, so poison can't kill. The bounds are applied one by one because
        // `std::clamp` isn't defined for a maximum below 1.
        looks.nNowHp = std::max(std::min(before + life, looks.nMaxHp), 1);
        looks.nNowMp = std::clamp(looks.nNowMp + magic, 0, looks.nMaxMp);
        // Sent even if nothing changed: a call with 0 and 0 just shows the current values to those
        // around. The last number is positive for a loss and negative for a gain.
        sendAround(realm, who.id,
                   LifeOrMagicChangeDecoder{who.id, looks.nNowHp, looks.nMaxHp, looks.nNowMp, looks.nMaxMp,
                                            LifeOrMagicChangeDecoder::showsNumber, before - looks.nNowHp});
    });
}

void Arena::raise(Inhabitant& who) {
    withLooks(who, [](auto& looks) {
        // Must be reset before the call of `restore` below, which ignores the dead.
        looks.lifestate = 0;
        looks.nNowHp = looks.nMaxHp;
        looks.nNowMp = looks.nMaxMp;
    });
    sendAround(realm, who.id, CretLifestateChangeDecoder{.dwTempID = who.id});
    restore(who, 0, 0);
}

void Arena::setStatus(Inhabitant& who, stCretFeature::Status bit, bool on) {
    constexpr u8 statusTag = 6;
    const u32 bits = withLooks(who, [&](auto& looks) {
        u32& status = looks.feature.common.n_bo_AllFeature;
        // The whole status word is sent, with one bit changed, so the other effects stay as they
        // are.
        return status = on ? status | bit : status & ~bit;
    });
    Bytes tags = wire::encode(bits);
    tags.insert(tags.begin(), statusTag);
    if (who.isPlayer())
        sendAround(realm, who.id, PlayerIconDecoder{.dwTmpId = who.id, .dwCount = i32(tags.size()), .tags = tags});
    else sendAround(realm, who.id, AvaterIconDecoder{.dwTmpId = who.id, .dwCount = i32(tags.size()), .tags = tags});
}

CreatureId Arena::masterOr(CreatureId fighter) const {
    const auto mind = minds.find(fighter);
    return mind != minds.end() && mind->second.master ? mind->second.master : fighter;
}

void Arena::die(Inhabitant& victim, CreatureId killerId) {
    // Comes first: from here on `isAlive` is false, and further hits, `restore` and `think` pass
    // the victim by.
    withLooks(victim, [](auto& looks) { looks.lifestate = 1; });
    victim.way.clear();
    // One second longer than the corpse lies, so that it doesn't start to walk before it is
    // removed or raised.
    victim.restEnds = realm.now + corpseLies + 1s;
    sendAround(realm, victim.id, CretLifestateChangeDecoder{.dwTempID = victim.id, .curLifeState = 1});

    const Inhabitant* killer = world.find(killerId);
    // A connected player isn't raised here. `offerRevival` lets him choose and revives him in town
    // if he doesn't.
    if (Visitor* player = visitorOf(realm, victim.id))
        return offerRevival(*player, killer && nonPlayer(*killer) ? std::string{nonPlayer(*killer)->szShowName} : "");
    if (victim.isPlayer()) return realm.after(corpseLies, [this, &victim] { raise(victim); }); // a simulated player
    // Pets and heroes don't return by themselves. `dismiss` also erases their entry in `minds`.
    if (!isMonster(victim)) return realm.after(corpseLies, [this, id = victim.id] { dismiss(id); });

    if (Visitor* winner = visitorOf(realm, masterOr(killerId))) reward(victim, *winner);
    minds.erase(victim.id);
    // The monster is copied before `leave` takes it out of the world. The copy enters again 8 s
    // later, which is 11 s after the death.
    realm.after(corpseLies, [this, &victim] {
        Inhabitant next = victim;
        world.leave(victim);
        if (isCalledUp(next)) return;
        realm.after(returnsAfter, [this, next]() mutable {
            auto& looks = std::get<AvaterInSightCreationDecoder>(next.looks);
            looks.lifestate = 0;
            looks.nNowHp = looks.nMaxHp;
            // Poison ended with the entry in `minds`, so `eachSecond` will no longer clear its
            // status bit.
            looks.feature.common.n_bo_AllFeature = 0;
            next.place = next.goal; // in one of its haunts
            world.enter(next);
        });
    });
}

void Arena::reward(const Inhabitant& monster, Visitor& winner) {
    const stMonsterInfo& row = rowOf(monster);
    items::server::Ground& ground = realm.state<items::server::Ground>();
    // A boss drops everything in its list, while any other monster drops each entry with a chance
    // of one in three.
    for (const std::string& id : Fields<'#'>{row.dropid})
        if (row.isboss || world.random.between(1, 3) == 1) ground.drop({.dwBaseID = leadingInt(id), .dwCount = 1}, monster.place);
    ground.drop({.dwBaseID = items::BINGGOLD_ID, .dwCount = row.level * world.random.between(20, 40)}, monster.place);
    // The bonuses are added, not multiplied: a double boost and VIP level 3 without a guild bonus
    // give 215%.
    const int percent = 100 * winner.role.state<Fighter>().boost.times + guild::server::extraExperience(winner) +
                        5 * leadingInt(winner.variable("vipLevel"));
    // One monster brings at most a third of a level before the bonuses. For a winner of level 30,
    // who needs 12000, a monster of level 10 counts 4000 instead of 10000, and 215% makes 8600.
    const i64 experience = percent * std::min<i64>(row.level * 1000, experienceNeeded(winner.role.info.nlevel) / 3) / 100;
    winExperience(winner, experience);
    hero::server::winExperience(winner, experience / 2);
    slain(winner, row.monid, monster.place);
}

// Lasting effects

void Arena::poison(Inhabitant& victim, int bite) {
    if (!isMonster(victim) || !isAlive(victim)) return;
    // A new dose replaces the bite and starts the 6 s again. Doses don't add up.
    minds[victim.id].poison = bite;
    minds[victim.id].poisonEnds = realm.now + poisonLasts;
    setStatus(victim, stCretFeature::STATE_Poisoning, true);
}

void Arena::layFire(const Inhabitant& caster, MapCell cell, int damage) {
    // The fire covers a cross of five cells. A cell that already burns keeps its old fire, with
    // the old caster, damage and end.
    for (const MapCell offset : {MapCell{0, 0}, {-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
        const MapPlace place{caster.place.map, cell + offset};
        if (std::ranges::count(fires, place, &Fire::place) > 0) continue;
        fires.push_back({++lastFire, place, caster.id, damage, realm.now + fireLasts});
        sendOnMap(place.map, MapMagicEventAdd{skillIds::SKILL_FIREWALL, lastFire, u16(place.cell.x), u16(place.cell.y),
                                              i32(fireLasts.count())});
    }
}

void Arena::eachSecond() {
    for (auto& [id, mind] : minds) {
        // An end of 0 means no poison.
        Inhabitant* victim = mind.poisonEnds > 0ms ? world.find(id) : nullptr;
        if (!victim) continue;
        // The bite comes before the test for the end, so the round that ends the poison still
        // hurts.
        restore(*victim, -mind.poison, 0);
        if (realm.now < mind.poisonEnds) continue;
        mind.poisonEnds = 0ms;
        setStatus(*victim, stCretFeature::STATE_Poisoning, false);
    }
    for (const Fire& fire : fires) {
        // The damage goes through `hit`, so fire can miss, and it does nothing to monsters once
        // its caster has left their map.
        for (const CreatureId id : monstersAround(fire.place, 0)) hit(id, fire.caster, fire.damage, skillIds::SKILL_FIREWALL);
        if (realm.now >= fire.ends) sendOnMap(fire.place.map, MapMagicEventDel{skillIds::SKILL_FIREWALL, fire.id});
    }
    // Has the same condition as the message above, so clients are told of each fire that is
    // erased.
    std::erase_if(fires, [this](const Fire& fire) { return realm.now >= fire.ends; });

    // A boss attacks a player who comes near. Other monsters only strike back.
    for (const Visitor* visitor : realm.visitors)
        for (const CreatureId id : monstersAround(visitor->self.place, noticeCells))
            if (rowOf(*world.find(id)).isboss && minds[id].foe == 0) minds[id].foe = visitor->self.id;
}

// Monsters and pets

void Arena::accompany(const Inhabitant& who, CreatureId master, int bite) {
    minds[who.id].master = master;
    minds[who.id].bite = bite;
}

void Arena::summon(Visitor& master, int bite) {
    // A master has one pet at most, so the old one goes before the new one enters.
    const auto old = std::ranges::find_if(world.inhabitants(), [&](const Inhabitant& each) {
        return isPet(each) && nonPlayer(each)->feature.dwMasterTmpID == master.self.id;
    });
    if (old != world.inhabitants().end()) dismiss(old->id);
    constexpr int beastLook = 3;
    AvaterInSightCreationDecoder looks{
        .szMasterName = master.role.info.szName,
        .szShowName = "灵兽",
        .lvl = u16(master.role.info.nlevel),
        .nNowHp = 600,
        .nMaxHp = 600,
        .feature = {.common = {.btCretType = TYPE_PET, .Feature = {.dress = beastLook}}, .dwMasterTmpID = master.self.id},
        .btType = 1};
    looks.feature.dwMonsterAudioId = soundSetOf(beastLook);
    const Milliseconds stepTime{stMotionInfo::getMotion(stMotionInfo::MONSTER_IDX + beastLook).run.step()};
    const MapPlace beside{master.self.place.map, master.self.place.cell + MapCell{-1, 0}};
    const MapPlace place = world.nearestFree(beside).value_or(master.self.place);
    accompany(world.enter({.looks = looks, .place = place, .stepTime = stepTime, .runs = true}), master.self.id, bite);
    // The same record announces the pet here and, with its default values, its departure in
    // `dismiss`.
    master.send(stCretPetDie{1, skillIds::DOG_DRESS_ID});
}

void Arena::dismiss(CreatureId id) {
    const Inhabitant* companion = world.find(id);
    // The entry goes even if the creature has already left the world. The extracted node still
    // tells who the master was.
    const auto mind = minds.extract(id);
    if (!companion) return;
    Visitor* master = mind && isPet(*companion) ? visitorOf(realm, mind.mapped().master) : nullptr;
    world.leave(*companion);
    if (master) master->send(stCretPetDie{});
}

void Arena::tick() {
    if (realm.now >= nextSecond) {
        nextSecond = realm.now + 1s;
        eachSecond();
    }
    if (realm.now < nextThought) return;
    nextThought = realm.now + 30ms;   // any rarer, and a companion would stand still for a moment after each step
    std::vector<CreatureId> thinkers; // `think` may erase from `minds`
    for (const auto& [id, mind] : minds) thinkers.push_back(id);
    // An earlier `think` in this round may have dismissed a creature, so each is looked up again.
    for (const CreatureId id : thinkers)
        if (Inhabitant* who = world.find(id); who && isAlive(*who) && minds.contains(id)) think(*who, minds.at(id));
}

void Arena::think(Inhabitant& who, Mind& mind) {
    const Inhabitant* foe = world.find(mind.foe);
    const Inhabitant* master = world.find(mind.master);
    const bool isLeft = mind.master && (!master || master->place.map != who.place.map);
    // A companion whose master has gone drops its foe too, and `followMaster` then dismisses it.
    if (foe && (isLeft || !isAlive(*foe) || cellsBetween(who, *foe) > chaseCells + 2)) foe = nullptr;
    if (!foe) {
        mind.foe = 0;
        // `followMaster` may erase `mind`, so nothing may use it afterwards.
        return followMaster(who, mind);
    }
    who.way.clear();
    who.restEnds = realm.now + 1s; // so that it doesn't walk about during the fight
    // A stun moves `nextBlow` ahead, so it stops the pursuit as well as the blows.
    if (realm.now < std::max(who.stepEnds, mind.nextBlow)) return;
    if (cellsBetween(who, *foe) > 1) return approach(who, foe->place.cell);

    mind.nextBlow = realm.now + blowPause;
    showStrike(who, foe->place.cell, skillIds::SKILL_PLAIN);
    // A companion uses its own bite. Ordinary monsters do 14, a boss with haunts 260, and a boss
    // called up for one fight only 80.
    const int damage = mind.master ? mind.bite : !rowOf(who).isboss ? wolfBite : isCalledUp(who) ? lairBlow : golemBlow;
    // The blow lands 300 ms after it is shown. It keeps ids because either side may be gone by
    // then.
    realm.after(300ms,
                [this, damage, victim = foe->id, attacker = who.id] { hit(victim, attacker, damage, skillIds::SKILL_PLAIN); });
}

void Arena::followMaster(Inhabitant& who, Mind& mind) {
    if (mind.master == 0) return;
    const Inhabitant* master = world.find(mind.master);
    // A master on another map is 1000 cells away, so a change of map ends the company too.
    if (!master || cellsBetween(who, *master) > leashCells) dismiss(who.id);
    else if (realm.now >= who.stepEnds && cellsBetween(who, *master) > 2) approach(who, master->place.cell);
}

void Arena::approach(Inhabitant& who, MapCell goal) {
    const int straight = who.place.cell.directionTo(goal);
    // Tries straight ahead, then an eighth of a turn to either side, then a quarter. For direction
    // 6 that is 6, 7, 5, 0, 4. It never steps back, and if all five are blocked it waits for a
    // later round.
    for (const int turn : {0, 1, 7, 2, 6}) {
        const int dir = (straight + turn) % 8;
        const MapPlace next{who.place.map, who.place.cell.ahead(dir)};
        const auto standsThere = [&](const Inhabitant& other) { return other.place == next && isAlive(other); };
        // `step` comes last because it moves the creature. Corpses don't block the way, but gates
        // do, so a chase doesn't lead through them.
        if (!world.gateAt(next) && std::ranges::none_of(world.inhabitants(), standsThere) && world.step(who, dir)) return;
    }
}

}
