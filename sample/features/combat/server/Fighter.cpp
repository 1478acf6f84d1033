/*
 * Keeps what makes a player a fighter: level, experience, skills, buffs, and his death and
 * revival. `installFighters` ties it all to the realm's events, the client's requests, the words
 * of answer files and the hooks of the items. Strength is summed by the items' code, to which
 * `addLevel` contributes, and `tellAbility` sends the sum and passes the new maxima on to the
 * player's looks. So whatever alters strength must be followed by `tellAbility`. Life itself
 * changes mostly through `Arena`, which also shows it to those around.
 */
#include "features/combat/server/Fighter.h"

#include "features/combat/server/Arena.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"
#include "features/items/server/Ground.h"
#include "game/combat/state/records.h"
#include "game/creatures/skillIds.h"
#include "server/population.h"

namespace combat::server {

using namespace enumCreature;

namespace {

constexpr MapPlace townSquare{1001, {30, 30}};
constexpr int battlefield = 4400; // instances/answers/battlefield.txt revives players on this map
constexpr Milliseconds revivedUnaskedAfter = 15s;
constexpr u32 revivalPrice = 10; // in ingots, for a revival where the player died

// `std::get` throws for any other kind of looks, so this relies on a visitor always having those
// of a player.
PlayerIntoViewDecoder& looksOf(Visitor& visitor) { return std::get<PlayerIntoViewDecoder>(visitor.self.looks); }
Fighter& fighterOf(Visitor& visitor) { return visitor.role.state<Fighter>(); }

// Adds to a sum that other listeners share, so it must use += throughout.
void addLevel(Visitor& visitor, items::Properties& sum) {
    using namespace items;
    const int level = visitor.role.info.nlevel, attack = 20 + level;
    sum[PROP_INDEX_HP] += healthAt(level);
    sum[PROP_INDEX_MP] += healthAt(level) / 2;
    // All three kinds of attack grow, whatever the job. At level 20 each gets 20 + 20 = 40 as its
    // upper end and 30 as its lower end.
    for (const int most : {PROP_INDEX_MAXDC, PROP_INDEX_MAXMC, PROP_INDEX_MAXSC}) {
        sum[std::size_t(most)] += attack;
        sum[std::size_t(rangeOf(most).floor)] += attack * 3 / 4;
    }
    const stSkillLvl* baseSword = heldSkill(visitor, skillIds::SKILL_BASE_SWORD);
    // At level 20 with the base sword at level 1, this is 10 + 10 + 3 = 23.
    sum[PROP_INDEX_HIT] += 10 + level / 2 + (baseSword ? 3 * baseSword->level : 0); // as the skill's description says
    sum[PROP_INDEX_JUCK] += 10 + level / 3;
    sum[PROP_INDEX_CRIT] += level * 20;
    sum[PROP_INDEX_CRIT_RES] += level * 5;
    sum[PROP_INDEX_ATKCRIT] += level * 3;
}

// When a maximum changes, the current value changes by the same amount.
void setMostLife(Visitor& visitor, int life, int magic) {
    PlayerIntoViewDecoder& looks = looksOf(visitor);
    // Without a change nothing is sent. `setLevel` therefore calls `restore` itself.
    if (looks.nMaxHp == life && looks.nMaxMp == magic) return;
    // Needs the old maximum, so it comes before the assignment below. With 80 of 100 life, a new
    // maximum of 150 gives 130. With 30 of 100, a new maximum of 60 would give -10, so 1 is left.
    // A dead player's life stays as it is.
    if (isAlive(visitor.self)) looks.nNowHp = std::max(looks.nNowHp + life - looks.nMaxHp, 1);
    looks.nNowMp = std::max(looks.nNowMp + magic - looks.nMaxMp, 0);
    looks.nMaxHp = life;
    looks.nMaxMp = magic;
    visitor.realm.state<Arena>().restore(visitor.self, 0, 0);
}

void greet(Visitor& visitor) {
    tellAbility(visitor);
    hero::server::tellSummary(visitor);
}

void tellSkills(Visitor& visitor) {
    const Fighter& fighter = fighterOf(visitor);
    visitor.send(AvatarAllSkillsDecoder{fighter.skills});
    // The list of skills doesn't say where they lie, so each occupied slot follows in a record of
    // its own.
    for (const auto& [row, slot] : fighter.slots) visitor.send(AvatarSetSkillShortCutsEnDeCoder{.shortcuts = slot});
}

void showBoost(Visitor& visitor) {
    Fighter::Boost& boost = fighterOf(visitor).boost;
    const Milliseconds left = boost.ends - visitor.realm.now;
    setBuff(visitor, boost.buff, left > 0ms, int(left / 1s));
    // The timer calls this function again at the end it knew. If a pill has prolonged the boost
    // meanwhile, time is left and it simply waits again, so older timers do no harm.
    if (left > 0ms) visitor.after(left, [&visitor] { showBoost(visitor); });
    else boost = {};
}

// After a login, a player keeps only these buffs: switched-on skills, bought privileges and the experience boost.
void tellBuffs(Visitor& visitor) {
    constexpr int firstPrivilege = 804, lastPrivilege = 809;
    // The set is emptied first, and `setBuff` puts back what stays while telling the client. The
    // boost isn't in this list, as `showBoost` restores it if time is left.
    for (const int id : std::exchange(fighterOf(visitor).buffs, {}))
        if (id == skillIds::SKILL_PIERCE || id == skillIds::SKILL_SWEEP || (id >= firstPrivilege && id <= lastPrivilege))
            setBuff(visitor, id, true);
    showBoost(visitor);
    // Status bits such as the shield's don't outlast the connection.
    looksOf(visitor).feature.common.n_bo_AllFeature = 0;
}

// A reference, so that callers can subtract. The value is unsigned, so they must compare it with
// the price first.
u32& ingotsOf(Visitor& visitor) { return visitor.role.state<items::server::Belongings>().money; }

void revive(Visitor& visitor, bool inTown) {
    if (!isAlive(visitor.self)) {
        // With too few ingots he stays dead and the dialog stays as it is. The timer of
        // `offerRevival` still revives him in town.
        if (!inTown && ingotsOf(visitor) < revivalPrice) return;
        visitor.realm.state<Arena>().raise(visitor.self);
        if (inTown) {
            visitor.moveTo(townSquare);
        } else {
            ingotsOf(visitor) -= revivalPrice;
            items::server::tellBaseValues(visitor);
        }
    }
    // Also reached by a player who is already alive, for whom nothing else happens or is charged.
    visitor.script("opendialog`reviveDialog`2");
}

void actOnItem(Visitor& visitor, const stItemBase& row, bool& taken) {
    constexpr int lifePotion = 102, woundPowder = 120, magicPotion = 104, randomScroll = 415, guidesToken = 20060;
    constexpr int small = 150, large = 400;
    Arena& arena = visitor.realm.state<Arena>();
    Random& random = visitor.realm.world.random;
    // Marks the item as taken as a side effect, but only on a match, since && skips the assignment
    // otherwise.
    const auto isOneOf = [&](std::initializer_list<int> ids) { return std::ranges::count(ids, row.id) > 0 && (taken = true); };
    // Item 102 restores 400, while 101 and 120 restore 150.
    if (isOneOf({lifePotion - 1, lifePotion, woundPowder})) arena.restore(visitor.self, row.id == lifePotion ? large : small, 0);
    if (isOneOf({magicPotion - 1, magicPotion})) arena.restore(visitor.self, 0, row.id == magicPotion ? large : small);
    if (isOneOf({413, 414, 416, 417})) visitor.moveTo(townSquare);
    if (isOneOf({randomScroll})) visitor.moveTo({visitor.self.place.map, {random.between(10, 50), random.between(10, 50)}});
    // The result isn't needed. The call is there to set `taken`.
    isOneOf({guidesToken}); // the client itself starts the travel
}

// A pill prolongs an active boost of the same kind, and replaces one of the other kind.
void useBoost(Visitor& visitor, const stItemBase& row, bool& taken) {
    constexpr int doubling = 6010, tripling = 6011;
    constexpr struct {
        int item, buff, times;
        Milliseconds lasts;
    } pills[] = {{501, doubling, 2, 1h}, {502, tripling, 3, 1h}, {503, doubling, 2, 2h}};
    // Items 501 and 503 share a buff and differ only in their time, so either prolongs the other.
    const auto pill = std::ranges::find(pills, row.id, [](const auto& each) { return each.item; });
    if (pill == std::end(pills)) return;
    taken = true;
    Fighter::Boost& boost = fighterOf(visitor).boost;
    if (boost.buff != pill->buff) {
        // The old buff is switched off while `boost` still holds its id. What was left of its time
        // is lost.
        setBuff(visitor, boost.buff, false);
        boost = {pill->buff, pill->times, visitor.realm.now};
    }
    // A replaced boost starts from now, an active one from its old end. With 30 minutes of
    // doubling left, item 503 makes 2.5 hours, while item 502 gives 1 hour of tripling.
    boost.ends += pill->lasts;
    showBoost(visitor);
}

void pickUp(Visitor& visitor, const AvatarPickItemEndecoder& asked) {
    using Reply = AvatarPickItemEndecoder;
    items::server::Ground& ground = visitor.realm.state<items::server::Ground>();
    const items::server::Ground::Drop* drop = ground.find(asked.i64Id);
    // The reply starts as a copy of the request, so it carries the same id back.
    Reply reply = asked;
    if (!drop) reply.btErrorCode = Reply::PICK_NOITEM;
    else if (drop->place != visitor.self.place) reply.btErrorCode = Reply::PICK_NOXY;
    else reply.btErrorCode = items::server::give(visitor, drop->item) ? Reply::PICK_SUCCESS : Reply::PICK_NOBAG;
    visitor.send(reply);
    // The drop is removed only after `give` has succeeded, so with a full bag it stays on the
    // ground. `drop` must not be used after this.
    if (reply.btErrorCode == Reply::PICK_SUCCESS) ground.remove(asked.i64Id);
}

void keepChoices(Realm& realm) {
    realm.on([](Visitor& visitor, const AvatarSetSkillShortCutsEnDeCoder& asked) {
        // A row holds one shortcut, so a new one replaces the old.
        fighterOf(visitor).slots[asked.shortcuts.btRow] = asked.shortcuts;
        visitor.send(asked);
    });
    realm.on([](Visitor& visitor, const AvatarDelSkillShortCutsEnDeCoder& asked) {
        fighterOf(visitor).slots.erase(asked.shortcuts.btRow);
        visitor.send(asked);
    });
    realm.on([](Visitor& visitor, const stCretPkModelEnDecoder& asked) {
        fighterOf(visitor).pkMode = asked.btPkModel;
        visitor.send(asked);
    });
    realm.on([](Visitor& visitor, const stSkillSetCmd& asked) {
        // A skill he doesn't have changes nothing, yet the request is still sent back.
        for (stSkillLvl& skill : fighterOf(visitor).skills) {
            if (skill.skillid != asked.dwMagicId) continue;
            skill.boLocked = asked.boLocked;
            skill.boContinuousCasting = asked.boContinuousCasting;
        }
        visitor.send(asked);
    });
}

}

// A new character has only its job's first skill.
Fighter::Fighter(const SampleRole& role) : experience(role.given ? experienceNeeded(role.info.nlevel) / 3 : 0) {
    // One row for each job, and the job is clamped so that an odd value can't reach outside the
    // table. A given role learns all four skills with some practice, and starts with a third of a
    // level's experience.
    const std::vector<int> byJob[] = {{1001, 1003, 1004, 1002}, {2002, 2005, 2004, 2008}, {3002, 3001, 3004, 3005}};
    constexpr int practice[] = {120, 40, 200, 0};
    for (const int skill : byJob[std::clamp<int>(role.info.Feature.job, JOB_WARRIOR, JOB_TAOIST) - 1]) {
        const int row = int(skills.size());
        skills.push_back({.skillid = skill,
                          .level = 1,
                          .dwexp = role.given ? practice[row] : 0,
                          .boContinuousCasting = skillIds::isCastContinuously(skill)});
        slots[row] = {.i64Id = {u64(skill)}, .emShortCuts = stShortCuts::SHORTCUTS_MAGIC, .btRow = i8(row)};
        // These two count as switched on from the start. `tellBuffs` tells the client about them
        // later.
        if (skill == skillIds::SKILL_PIERCE || skill == skillIds::SKILL_SWEEP) buffs.insert(skill);
        if (!role.given) break;
    }
    // Gets no slot, unlike the others. `addLevel` uses it to raise the hit value.
    if (role.given && role.info.Feature.job == JOB_WARRIOR) skills.push_back({.skillid = skillIds::SKILL_BASE_SWORD, .level = 1});
}

// Null for monsters and companions, and for players who aren't connected, so callers use it to
// tell real players from the rest.
Visitor* visitorOf(Realm& realm, CreatureId id) {
    const auto found = std::ranges::find(realm.visitors, id, [](const Visitor* visitor) { return visitor->self.id; });
    return found == realm.visitors.end() ? nullptr : *found;
}

// Takes the upper end of the range that suits the job. Inspirations are counted for each map and
// add a tenth each: 40 attack with 3 of them gives 40 * 13 / 10 = 52.
int attackOf(Visitor& visitor) {
    const i64 attack = items::server::strengthOf(visitor)[std::size_t(items::attackRange(visitor.role.info.Feature.job).ceil)];
    const int inspirations = leadingInt(visitor.variable("inspirations" + toText(visitor.self.place.map)));
    return int(attack * (10 + inspirations) / 10);
}

// Of these values, fights on this server use only attack, life and magic. The client just shows the others.
void tellAbility(Visitor& visitor) {
    using namespace items;
    const Properties strength = items::server::strengthOf(visitor);
    std::array<i32, propertyCount> values; // in the order of stARpgAbility's fields
    // The first property has no field in the record, so copying starts at the second.
    // `std::bit_cast` compiles only if both sides have the same size.
    std::transform(strength.begin() + 1, strength.end(), values.begin(), [](i64 value) { return i32(value); });
    visitor.send(AvatorAbilityDecoder{.ability = std::bit_cast<stARpgAbility>(values),
                                      .fightPower = u32(scoreOf(strength, visitor.role.info.Feature.job))});
    setMostLife(visitor, int(strength[PROP_INDEX_HP]), int(strength[PROP_INDEX_MP]));
    const int force = int(strength[PROP_INDEX_INTERNAL]);
    // The new force is stored before `tellBaseValues`, whose hook reads it from the looks, and the
    // values are sent only if it changed.
    if (std::exchange(looksOf(visitor).nMaxNG, force) != force) items::server::tellBaseValues(visitor);
}

void setBuff(Visitor& visitor, int skill, bool on, int seconds) {
    std::set<int>& buffs = fighterOf(visitor).buffs;
    // Switching on an active buff sends it again, which renews the time shown. Switching off one
    // he doesn't have sends nothing.
    if (on) buffs.insert(skill);
    else if (buffs.erase(skill) == 0) return;
    using Change = AvatorNextHitEffectDecoder;
    visitor.send(
        Change{.dwMagicID = skill, .btBuffOrAction = on ? Change::added : Change::removed, .dwTime = u32(seconds), .btLevel = 1});
}

// Levels below 1 count as 1, so the result is at least 400 and the loop in `winExperience` comes
// to an end.
i64 experienceNeeded(int level) { return i64{400} * std::max(level, 1); }

void setLevel(Visitor& visitor, int level) {
    i64& experience = fighterOf(visitor).experience;
    PlayerIntoViewDecoder& looks = looksOf(visitor);
    // Must be taken before the level is overwritten. It is negative when a level is lost.
    const int gained = level - looks.lvl;
    visitor.role.info.nlevel = looks.lvl = decltype(looks.lvl)(level);
    // Fills up to the old maximum. `tellAbility` then adds the growth of the maximum to both, so
    // he ends up full at the new level too.
    looks.nNowHp = looks.nMaxHp;
    looks.nNowMp = looks.nMaxMp;
    if (gained < 0) experience = 0;
    const GradeUpDecoder news{
        .dwTempId = visitor.self.id, .i64LeftExp = experience, .i64MaxExp = experienceNeeded(level), .dwLevel = u32(level)};
    sendAround(visitor.realm, visitor.self.id, news);
    if (!visitor.sees(visitor.self.id)) visitor.send(news); // while his map loads, he sees nobody, not even himself
    tellAbility(visitor);
    // Shows the refilled life even if the maxima didn't change and `setMostLife` sent nothing.
    visitor.realm.state<Arena>().restore(visitor.self, 0, 0);
    teachSkills(visitor, level - gained);
    // Every level passed is announced: from 10 to 13 these are 11, 12 and 13. After a loss the
    // loop doesn't run.
    for (int reached = level - gained + 1; reached <= level; ++reached)
        visitor.realm.answers.announce(visitor, formatText("%s(%d)", ScriptAnswers::onLevel, reached));
}

void winExperience(Visitor& visitor, i64 gain) {
    i64& experience = fighterOf(visitor).experience;
    const PlayerIntoViewDecoder& looks = looksOf(visitor);
    experience += gain;
    visitor.send(ExperienceUpDecoder{.i64Exp = experience, .dwAdd = gain});
    while (experience >= experienceNeeded(looks.lvl)) {
        // Subtracted before `setLevel`, which sends the remaining experience. From level 1 with
        // nothing, a gain of 1300 pays 400 and then 800, and leaves 100 at level 3. `looks` is a
        // reference, so the loop sees each new level.
        experience -= experienceNeeded(looks.lvl);
        setLevel(visitor, looks.lvl + 1);
    }
}

bool payForExchange(Visitor& visitor, i64 gold) {
    i64& experience = fighterOf(visitor).experience;
    // Experience is checked before the gold is paid and taken only after that succeeded, so a
    // refusal never costs experience.
    if (experience < experienceOfExchange) {
        visitor.notice("经验不足");
        return false;
    }
    if (!items::server::pay(visitor, gold)) return false;
    experience -= experienceOfExchange;
    items::server::tellBaseValues(visitor);
    return true;
}

void offerRevival(Visitor& visitor, std::string_view killer) {
    enum Form { bothButtons = 1, onlyTheFreeOne };
    const Form form = ingotsOf(visitor) >= revivalPrice ? bothButtons : onlyTheFreeOne;
    // Kept so that the offer can be repeated with the same name when he connects again while dead.
    fighterOf(visitor).killer = killer;
    visitor.script(formatText("opendialog`reviveDialog`1+%s+10+%d+%d", killer, revivalPrice, int{form}));
    // Each offer has its own number. If he is revived and dies again within 15 s, the first timer
    // finds a newer number and leaves the second death alone.
    visitor.after(revivedUnaskedAfter, [&visitor, death = ++fighterOf(visitor).deaths] {
        if (fighterOf(visitor).deaths == death) revive(visitor, true);
    });
}

// In answer files, `fall` kills the player without an offer to revive. He stays dead until `rise`.
bool fall(Visitor& visitor, const Fields<' '>&) {
    PlayerIntoViewDecoder& looks = looksOf(visitor);
    // `restore` leaves 1 life and ignores the dead, so death is set by hand, and only afterwards.
    // Going round `Arena::die` is what avoids the offer.
    visitor.realm.state<Arena>().restore(visitor.self, -looks.nNowHp, 0);
    looks.lifestate = 1;
    sendAround(visitor.realm, visitor.self.id, CretLifestateChangeDecoder{.dwTempID = visitor.self.id, .curLifeState = 1});
    return true;
}

void installFighters(Realm& realm) {
    realm.answers.addWord("fall", 0, fall);
    realm.answers.addWord("rise", 0, [](Visitor& visitor, const Fields<' '>&) {
        if (!isAlive(visitor.self)) visitor.realm.state<Arena>().raise(visitor.self);
        return true;
    });
    realm.answers.addWord("buff", 1, [](Visitor& visitor, const Fields<' '>& words) {
        setBuff(visitor, words.number(0), true);
        return true;
    });
    realm.answers.addWord("strength", 0, [](Visitor& visitor, const Fields<' '>&) {
        tellAbility(visitor);
        return true;
    });
    realm.listen(realm.loggedIn, greet);
    realm.listen(realm.arrived, [](Visitor& visitor) { // he may have been dead at the end of his last connection
        // On the battlefield the answer file sees to the revival. The name is copied because
        // `offerRevival` assigns to the very field it comes from.
        if (!isAlive(visitor.self) && visitor.self.place.map != battlefield)
            offerRevival(visitor, std::string{fighterOf(visitor).killer});
    });
    realm.listen(realm.emptied, tellSkills);
    realm.listen(realm.emptied, tellBuffs);
    realm.on(pickUp);
    keepChoices(realm);
    // A first field of 1 asks for the free revival in town, anything else for the paid one on the
    // spot.
    realm.answers.onRequest("FuHuoQianDuan",
                            [](Visitor& visitor, const Fields<','>& where) { revive(visitor, where.number(0) == 1); });

    auto& hooks = realm.state<items::server::Hooks>();
    // Both listeners hear of each used item, but their ids don't overlap, so at most one of them
    // acts.
    realm.listen(hooks.used, actOnItem);
    realm.listen(hooks.used, useBoost);
    realm.listen(hooks.wornChanged, tellAbility);
    realm.listen(hooks.strengthDue, addLevel);
    realm.listen(hooks.experienceWon, winExperience);
    realm.listen(hooks.baseValuesDue, [](Visitor& visitor, AvatarBaseAbilityDecoder& values) {
        values.i64NowExp = fighterOf(visitor).experience;
        // Reads the level from the record itself, so that must be filled in before this hook is
        // called.
        values.i64MaxExp = experienceNeeded(values.dwLevel);
        values.btPkModel = fighterOf(visitor).pkMode;
        values.nNeigongMax = looksOf(visitor).nMaxNG;
        values.nNeigongnum = looksOf(visitor).nNowNG;
    });
}

}
