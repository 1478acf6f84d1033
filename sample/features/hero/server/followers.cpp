// The hero on the map: it follows the player and fights beside him.

#include "engine/config/mydb_gamecfg.h"
#include "features/combat/server/Arena.h"
#include "features/combat/server/Fighter.h"
#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"
#include "game/creatures/skillIds.h"
#include "game/creatures/stMotionInfo.h"

namespace hero::server {

namespace {

// One master's hero between two ticks: the id finds it again in the world, the look tells whether
// it must be described anew, and the charge time paces the joint attack.
struct Follower {
    CreatureId id = 0;
    std::array<int, 5> look{}; // the last result of `lookOf`
    // When the joint attack last gained a step or was last seen full.
    Milliseconds chargedAt{};
};
struct Followers {
    // Keyed by the master's creature id, not the hero's.
    std::map<CreatureId, Follower> byMaster;
};

// Gathers the values whose change makes `follow` describe the hero again. `describe` unpacks them
// by position, so both must keep the same order.
std::array<int, 5> lookOf(Visitor& master) {
    const Companions& own = companionsOf(master);
    auto& belongings = master.role.state<items::server::Belongings>();
    const auto worn = [&](int slot) {
        const items::stItem* item = belongings.at(items::TYPE_EQUIP, firstPositionOf(own.job) + slot);
        return item ? item->row().looks : 0;
    };
    // Only whether a wing is worn counts, so swapping one wing for another leaves the look the
    // same.
    const bool hasWing = belongings.at(items::TYPE_EQUIP, items::EQUIP_HERO_WING) != nullptr;
    return {own.job, worn(items::EQUIP_WEAPONS), worn(items::EQUIP_CLOTHES), hasWing, abilityOf(master, own.job).nMaxHP};
}

// Current life and magic are filled with the maxima, so a new description shows the hero at full
// strength.
AvaterInSightCreationDecoder describe(Visitor& master) {
    constexpr i8 namedAfterItsMaster = 1;
    const auto [job, weapon, dress, wing, life] = lookOf(master);
    const int magic = abilityOf(master, job).nMaxMP;
    const stSimpleFeature figure{.sex = i8(sexOf(job)), .job = i8(job), .weapon = u32(weapon), .dress = u32(dress)};
    return {.szMasterName = master.role.info.szName,
            .szShowName = "英雄",
            .lvl = u16(companionsOf(master).level),
            .nNowHp = life,
            .nMaxHp = life,
            .nNowMp = magic,
            .nMaxMp = magic,
            .feature = {.common = {.btCretType = enumCreature::TYPE_HERO, .Feature = figure, .dwWingId = u16(wing)},
                        .dwMasterTmpID = master.self.id},
            .btType = namedAfterItsMaster};
}

// To the left of the master, or to the right if a wall leaves no free cell there.
MapPlace besideOf(const SampleWorld& world, MapPlace master) {
    // A master at x 10 gets his hero near x 8, else near x 12. The search may end on the master's
    // own cell, which is refused here.
    for (const int side : {-2, 2}) {
        const auto free = world.nearestFree({master.map, master.cell + MapCell{side, 0}});
        if (free && *free != master) return *free;
    }
    return master;
}

Inhabitant& enterBeside(Visitor& master) {
    SampleWorld& world = master.realm.world;
    return world.enter({.looks = describe(master),
                        .place = besideOf(world, master.self.place),
                        .stepTime = Milliseconds{stMotionInfo::getMotion(stMotionInfo::HUMAN_IDX).run.step()}});
}

// Does nothing while the hero is in the world and looks the same. A changed hero is updated in
// place and keeps its id; a missing one enters anew.
void follow(Visitor& master, Follower& follower) {
    SampleWorld& world = master.realm.world;
    const auto look = lookOf(master);
    Inhabitant* hero = world.find(follower.id);
    // Stores the new look and compares the old one in one step, so the stored look is current on
    // each path below.
    const bool looksTheSame = std::exchange(follower.look, look) == look;
    if (hero && looksTheSame) return;
    if (hero) {
        hero->looks = describe(master);
        world.changed(*hero);
    } else {
        hero = &enterBeside(master);
        // Without the new id the next tick would not find this hero and would let another one in.
        follower.id = hero->id;
    }
    const int attack = abilityOf(master, companionsOf(master).job).nMaxDC;
    master.realm.state<combat::server::Arena>().accompany(*hero, master.self.id, attack);
}

// Charges the joint attack of the player and his hero. The client's gauge grows at the same pace.
void chargeJointAttack(Visitor& master, Follower& follower) {
    constexpr int step = 100, levelForNext = 8;
    constexpr Milliseconds stepTakes = 8400ms;
    const Companions& own = companionsOf(master);
    // Relies on the ids of the three joint attacks following each other in the order of the job
    // indexes.
    const int skill = skillIds::SKILL_JOINTBLOW1 + indexOfJob(own.job), level = own.level >= levelForNext ? 2 : 1;
    // The list of skills and the runes also show the joint attacks with heroes of other jobs.
    for (const int each : {skillIds::SKILL_JOINTBLOW1, skillIds::SKILL_JOINTBLOW2, skillIds::SKILL_JOINTBLOW3}) {
        const stSkillLvl* known = combat::server::heldSkill(master, each);
        if (each != skill && (!known || known->level != level))
            combat::server::setSkill(master, each, level, known ? known->dwexp : 0);
    }
    const stSkillLvl* held = combat::server::heldSkill(master, skill);
    // While the charge is full the time moves along, so once it falls the next step is a whole 8.4
    // seconds away.
    if (held && held->dwexp >= mydb_gamecfg::getme().magic(skill, level).train) follower.chargedAt = master.realm.now;
    // A skill that is not held yet does not wait: it is given at once, with a charge of 0.
    if (held && master.realm.now < follower.chargedAt + stepTakes) return;
    follower.chargedAt = master.realm.now;
    combat::server::setSkill(master, skill, level, held ? held->dwexp + step : 0);
}

void moveFollowers(Realm& realm) {
    std::map<CreatureId, Follower>& byMaster = realm.state<Followers>().byMaster;
    // Drops the entries of masters who left the world, or the map would keep them.
    std::erase_if(byMaster, [&](const auto& entry) { return !realm.world.find(entry.first); });
    for (Visitor* master : realm.visitors) {
        // Comes before the map is indexed, so a player without a hero gets no entry.
        if (companionsOf(*master).job == 0) continue;
        follow(*master, byMaster[master->self.id]);
        chargeJointAttack(*master, byMaster[master->self.id]);
    }
}

}

void installFollowers(Realm& realm) {
    realm.listen(realm.ticked, [&realm] { moveFollowers(realm); });
}

}
