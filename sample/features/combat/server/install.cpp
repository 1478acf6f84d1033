/*
 * Decides what happens when a character of the realm uses a skill. A client's message goes to
 * `fight`, which picks a row of `skillRows`, checks the request, has `payFor` take the price, and
 * then changes the character's own state or hands a `Deal` to `perform`. That shows the strike and
 * passes its effect to the `Arena`, often after a delay. Simulated players enter at `perform`
 * through `letCrowdFight`, without price or cooldown. `install` ties these paths to the realm's
 * messages, requests and ticks.
 */
#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Arena.h"
#include "features/combat/server/Fighter.h"
#include "game/combat/state/records.h"
#include "game/creatures/skillIds.h"

namespace combat::server {

using namespace skillIds;

namespace {

// Selects the branch in `fight` and `perform`. A `toggle` or `arm` skill does no damage when it is
// cast: it sets a buff, and later plain hits use its row.
enum class Deed { blow, toggle, arm, rush, bolt, burst, shield, fire, poisoning, healing, summoning };

// The skills' descriptions in mydb_magic_tbl.txt must contain the same numbers.
struct SkillRow {
    int skill;
    Deed deed;
    int percent = 100; // damage at the skill's first level, in percent of the caster's attack
    int more = 0;      // is added to `percent` at each further level
    int cells = 0;     // monsters within this many cells of the victim are hit too

    // Multiplies before it divides, and rounds down. SKILL_FIREBLOW at level 3 with an attack of
    // 50 gives 50 * (200 + 30 * 2) / 100 = 130. The result isn't always damage: for SKILL_HEAL it
    // is the life restored.
    int damage(int attack, int level = 1) const { return attack * (percent + more * (level - 1)) / 100; }
};
// The `percent` of a `toggle` or `arm` skill is the damage of a plain hit while the skill is on.
constexpr SkillRow skillRows[] = {
    {SKILL_BASE, Deed::blow},
    {SKILL_PIERCE, Deed::toggle, 110, 10},
    {SKILL_SWEEP, Deed::toggle, 80, 10, 1},
    {SKILL_FIREBLOW, Deed::arm, 200, 30},
    {SKILL_CHARGE, Deed::rush},
    {SKILL_BOLT, Deed::bolt, 110, 10},
    {SKILL_ICEBURST, Deed::burst, 90, 10, 1},
    {SKILL_SHIELD, Deed::shield},
    {SKILL_FIREWALL, Deed::fire, 40, 10},
    {SKILL_TALISMAN, Deed::bolt, 110, 10},
    {SKILL_POISON, Deed::poisoning, 15, 5},
    {SKILL_HEAL, Deed::healing, 300, 50},
    {SKILL_SUMMONBEAST, Deed::summoning, 60, 10},
    {SKILL_JOINTBLOW1, Deed::burst, 300, 50},
    {SKILL_JOINTBLOW2, Deed::burst, 300, 50},
    {SKILL_JOINTBLOW3, Deed::burst, 300, 50},
};

// An unknown skill gets the first row, so SKILL_BASE must stay at the top of the table.
const SkillRow& rowOfSkill(int skill) {
    const auto found = std::ranges::find(skillRows, skill, &SkillRow::skill);
    return found == std::end(skillRows) ? skillRows[0] : *found;
}

// One strike on its way through `perform`. It holds references and is meant for the duration of
// the call; whatever happens later has to copy what it needs. A `target` of 0 means that no
// monster was aimed at, and `aim` is then a bare cell.
struct Deal {
    Inhabitant& caster;
    const SkillRow& row;
    CreatureId target;
    MapCell aim;
    int damage;
};

// The target is a separate argument because it can differ from the deal's: a burst shows none, and
// healing shows the caster.
void launch(Realm& realm, const Deal& deal, CreatureId target) {
    sendAround(
        realm, deal.caster.id,
        AvatorSpellDecoder{deal.caster.id, target, AvatorSpellDecoder::keepsDirection, deal.aim.x, deal.aim.y, deal.row.skill});
}

// The victims are chosen now, not when the hit lands: a monster that walks away is still hit, and
// one that arrives later isn't. The timer takes ids and numbers by value, because the deal is gone
// by then.
void hitLater(Realm& realm, const Deal& deal, Milliseconds delay) {
    Arena& arena = realm.state<Arena>();
    std::vector<CreatureId> victims{deal.target};
    if (deal.row.cells > 0)
        for (const CreatureId id : arena.monstersAround({deal.caster.place.map, deal.aim}, deal.row.cells))
            if (id != deal.target) victims.push_back(id);
    realm.after(delay, [&arena, victims, caster = deal.caster.id, damage = deal.damage, skill = deal.row.skill] {
        for (const CreatureId id : victims) arena.hit(id, caster, damage, skill);
    });
}

void perform(Realm& realm, const Deal& deal) {
    Arena& arena = realm.state<Arena>();
    arena.showStrike(deal.caster, deal.aim, deal.row.skill);
    switch (deal.row.deed) {
    case Deed::bolt:
        launch(realm, deal, deal.target);
        // The delay grows with the distance, 45 ms for each cell: a target six cells away is hit
        // after 270 ms.
        return hitLater(realm, deal, 45ms * deal.caster.place.cell.stepsTo(deal.aim));
    case Deed::burst:
        launch(realm, deal, 0); // without a target, since the effect would follow it
        return hitLater(realm, deal, 200ms);
    case Deed::fire: return arena.layFire(deal.caster, deal.aim, deal.damage);
    case Deed::poisoning:
        launch(realm, deal, deal.target);
        // The target may be 0 or gone, so it is looked up first.
        if (Inhabitant* victim = realm.world.find(deal.target)) arena.poison(*victim, deal.damage);
        return;
    case Deed::healing: launch(realm, deal, deal.caster.id); return arena.restore(deal.caster, deal.damage, 0);
    case Deed::shield: return arena.setStatus(deal.caster, stCretFeature::STATE_Mofadun, true);
    case Deed::rush:
    // `fight` has already called the beast, so showing the strike was all that remained. A rush is
    // dealt with in `fight` and doesn't get here.
    case Deed::summoning: return;
    // Plain hits end here, also those with the row of a `toggle` or `arm` skill. With SKILL_SWEEP,
    // `hitLater` adds the neighbours.
    default: return hitLater(realm, deal, 200ms);
    }
}

// Runs up to three cells in a straight line, as the direction is fixed at the start. It stops
// before the first cell that is taken or holds a monster. The move is sent even if he didn't leave
// his cell, because he may have turned.
void rush(Visitor& visitor, MapCell aim) {
    Inhabitant& self = visitor.self;
    self.dir = self.place.cell.directionTo(aim);
    for (int left = 3; left > 0; --left) {
        const MapPlace next{self.place.map, self.place.cell.ahead(self.dir)};
        if (visitor.realm.world.nearestFree(next) != next || !visitor.realm.state<Arena>().monstersAround(next, 0).empty()) break;
        self.place = next;
    }
    sendAround(visitor.realm, self.id,
               AvaterMoveDecoder{.location = self.place.location(),
                                 .dwTmpId = self.id,
                                 .dir = i8(self.dir),
                                 .btmovesetp = 1,
                                 .btMoveType = MoveType::rush});
}

void raiseShield(Visitor& visitor) {
    constexpr std::chrono::seconds lasts{60};
    // A second cast while the shield is up changes nothing: raised at 0 s and cast again at 40 s,
    // it still ends at 60 s. Without this line, the first timer would cut the second shield short.
    if (visitor.role.state<Fighter>().buffs.contains(SKILL_SHIELD)) return;
    setBuff(visitor, SKILL_SHIELD, true, int(lasts.count()));
    visitor.after(lasts, [&visitor] {
        setBuff(visitor, SKILL_SHIELD, false);
        visitor.realm.state<Arena>().setStatus(visitor.self, stCretFeature::STATE_Mofadun, false);
    });
}

// Takes the skill's price and starts its cooldown. False: the skill can't be used now.
bool payFor(Visitor& visitor, const stMagicBase& skill) {
    constexpr i8 lacksMagic = 2;
    constexpr Milliseconds slack = 200ms; // the client's clock may differ
    auto& looks = std::get<PlayerIntoViewDecoder>(visitor.self.looks);
    // A skill that wasn't used before gets a new entry of 0 here and so counts as ready.
    Milliseconds& readyAt = visitor.role.state<Fighter>().readyAt[skill.skillid];
    // With the slack, a skill that is ready at 10.0 s is accepted from 9.8 s on.
    if (visitor.realm.now + slack < readyAt) return false;
    if (isCoAttackSkill(skill.skillid)) {
        // The pointer can be followed because `fight` has turned away skills that aren't learnt.
        // The experience of a joint attack is its charge: it must reach `train`, and using the
        // attack sets it back to 0.
        const stSkillLvl& held = *heldSkill(visitor, skill.skillid);
        if (held.dwexp < skill.train) return false;
        setSkill(visitor, held.skillid, held.level, 0);
    }
    if (looks.nNowMp < skill.decmagic) {
        visitor.send(AvatorMagicDecoder{.dwTempId = visitor.self.id, .nMagicId = skill.skillid, .btErrorCode = lacksMagic});
        return false;
    }
    looks.nNowMp -= skill.decmagic;
    const int cooldown = int(skill.coldtime);
    readyAt = visitor.realm.now + Milliseconds{cooldown};
    if (skill.decmagic > 0) visitor.send(AvatarSpellChangeDecoder{visitor.self.id, skill.decmagic, looks.nNowMp, looks.nMaxMp});
    if (cooldown > 0) visitor.send(AvatarMagicCold{skill.skillid, 0, cooldown});
    return true;
}

// The checks come before `payFor`, so a request that fails them costs neither magic nor cooldown.
// Plain hits skip the payment and needn't be learnt.
void fight(Visitor& visitor, const AvatorMagicEncoder& asked) {
    Realm& realm = visitor.realm;
    Fighter& fighter = visitor.role.state<Fighter>();
    const bool isPlainHit = asked.nMagicId == SKILL_BASE || asked.nMagicId == SKILL_PLAIN;
    // A plain hit may name a skill to strengthen it, but this counts only while that buff is on.
    // With SKILL_SWEEP on, the hit does 80% at level 1 and reaches the cells around the victim;
    // otherwise it is an ordinary blow.
    const SkillRow& row = rowOfSkill(!isPlainHit                                 ? asked.nMagicId
                                     : fighter.buffs.contains(asked.nHitMagicId) ? asked.nHitMagicId
                                                                                 : SKILL_BASE);
    const stMagicBase& skill = mydb_gamecfg::getme().magic(row.skill, 1);
    const stSkillLvl* held = heldSkill(visitor, row.skill);
    const int damage = row.damage(attackOf(visitor), held ? held->level : 1);

    const Inhabitant* target = realm.world.find(asked.dwTargetId);
    const bool isPrey = target && isMonster(*target) && target->place.map == visitor.self.place.map; // visitors can't hit players
    const MapCell aim = isPrey ? target->place.cell : MapCell{asked.nX, asked.nY};
    // A skill with a `maxdis` of 1 thus still reaches a monster two cells away. Without prey there
    // is no distance to check.
    const bool isInRange =
        !isPrey || visitor.self.place.cell.stepsTo(aim) <= skill.maxdis + 1; // the monster may be in the middle of a step
    if ((!isPlainHit && !held) || !isAlive(visitor.self) || (!isInRange && row.deed != Deed::summoning && row.deed != Deed::rush))
        return;
    if (!isPlainHit && !payFor(visitor, skill)) return;

    if (!isPlainHit && row.deed == Deed::toggle) return setBuff(visitor, row.skill, !fighter.buffs.contains(row.skill));
    if (!isPlainHit && row.deed == Deed::arm) return setBuff(visitor, row.skill, true, 20);
    if (row.deed == Deed::rush) return rush(visitor, aim);
    // Just plain hits get here with an `arm` row, since casting the skill returned above. The hit
    // uses up the buff, but its damage is already worked out and stays raised.
    if (row.deed == Deed::arm) setBuff(visitor, row.skill, false);
    if (row.deed == Deed::shield) raiseShield(visitor);
    if (row.deed == Deed::summoning) realm.state<Arena>().summon(visitor, damage);
    perform(realm, {visitor.self, row, isPrey ? target->id : 0, aim, damage});
}

// Makes a character who sees no monster walk to one. Don't choose the nearest: on the way, another one becomes the nearest.
void leadToMonsters(Visitor& visitor, const Fields<','>&) {
    constexpr int town = 1001;
    const int map = visitor.self.place.map;
    if (map == town) return visitor.answer("Hunt_FromTown");
    const Inhabitant* goal = nullptr;
    for (const Inhabitant& each : visitor.realm.world.inhabitants()) {
        if (each.place.map != map || !isMonster(each) || !isAlive(each)) continue;
        // A single visible monster ends the search without an order to walk, even if a goal was
        // found before it. The script must therefore wait until the loop is over.
        if (visitor.sees(each.id)) return;
        const int row = std::get<AvaterInSightCreationDecoder>(each.looks).feature.dwCretTypeId;
        if (!goal && !mydb_gamecfg::getme().monster(row).isboss) goal = &each;
    }
    if (goal) visitor.script(formatText("findapath`%d`%d`%d", map, goal->place.cell.x, goal->place.cell.y));
}

// With the option `--battle`, each simulated player attacks somebody near it about every two seconds.
void letCrowdFight(Realm& realm) {
    constexpr int byJob[3][3] = {{SKILL_PIERCE, SKILL_SWEEP, SKILL_FIREBLOW},
                                 {SKILL_BOLT, SKILL_ICEBURST, SKILL_FIREWALL},
                                 {SKILL_TALISMAN, SKILL_TALISMAN, SKILL_HEAL}};
    Random& random = realm.world.random;
    const auto isFighting = [&](const Inhabitant& who) { return !who.haunts.empty() && who.isPlayer() && isAlive(who); };
    for (Inhabitant& who : realm.world.inhabitants()) {
        // A round comes every 200 ms and one in ten players acts in it, which makes about two
        // seconds between attacks.
        if (!isFighting(who) || realm.now < who.stepEnds || random.between(1, 10) != 1) continue;
        const int job = u8(std::get<PlayerIntoViewDecoder>(who.looks).feature.common.Feature.job);
        // 0 to 2 give the first skill, 3 to 5 the second and 6 the third, so the third is the rare
        // one.
        const SkillRow& row = rowOfSkill(byJob[job - 1][random.between(0, 6) / 3]);
        const int reach = job == enumCreature::JOB_WARRIOR ? 1 : 6;
        std::vector<const Inhabitant*> near;
        for (const Inhabitant& other : realm.world.inhabitants())
            if (&other != &who && isFighting(other) && other.place.cell.stepsTo(who.place.cell) <= reach) near.push_back(&other);
        if (near.empty()) continue;
        const Inhabitant& foe = *near[std::size_t(random.between(0, int(near.size()) - 1))];
        // `max` keeps a longer rest from being cut short.
        who.restEnds = std::max(who.restEnds, realm.now + 800ms);
        perform(realm, {who, row, foe.id, foe.place.cell, row.damage(60)});
    }
}

}

void install(Realm& realm) {
    installFighters(realm);
    installTraining(realm);
    realm.on(fight);
    realm.answers.onRequest("GuaJi_ZhaoGuai", leadToMonsters);
    realm.listen(realm.loggedIn, [](Visitor& visitor) { visitor.realm.state<Arena>(); });
    // `nextRound` lives in the listener and keeps its value between ticks, hence `mutable`. It
    // starts at 0, so the first tick with fighting switched on begins a round.
    realm.listen(realm.ticked, [&realm, nextRound = Milliseconds{}]() mutable {
        if (!realm.world.crowdFights || realm.now < nextRound) return;
        nextRound = realm.now + 200ms;
        letCrowdFight(realm);
    });
}

}
