// The hero on the map: it wears what its role has given it, and keeps near its master. It doesn't fight.

#include "features/hero/server/Companions.h"
#include "features/items/server/Belongings.h"
#include "game/creatures/stMotionInfo.h"

namespace hero::server {

namespace {

constexpr int nearEnough = 2, tooFar = 8; // in cells

struct Follower {
    CreatureId id = 0;
    std::array<int, 5> look{}; // what it was last shown with
};
struct Followers {
    std::map<CreatureId, Follower> byMaster;
};

std::array<int, 5> lookOf(Visitor& master) {
    const Companions& own = companionsOf(master);
    auto& belongings = master.role.state<items::server::Belongings>();
    const auto worn = [&](int slot) {
        const items::stItem* item = belongings.at(items::TYPE_EQUIP, firstPositionOf(own.job) + slot);
        return item ? item->row().looks : 0;
    };
    const bool hasWing = belongings.at(items::TYPE_EQUIP, items::EQUIP_HERO_WING) != nullptr;
    return {own.job, worn(items::EQUIP_WEAPONS), worn(items::EQUIP_CLOTHES), hasWing, abilityOf(master, own.job).nMaxHP};
}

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

// On its left, or on its right where a wall would put the two on one cell.
MapPlace besideOf(const SampleWorld& world, MapPlace master) {
    for (const int side : {-nearEnough, nearEnough}) {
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

void stepTowards(SampleWorld& world, Inhabitant& hero, MapCell goal) {
    const int straight = hero.place.cell.directionTo(goal);
    for (const int turn : {0, 1, 7}) {
        const int dir = (straight + turn) % 8;
        if (!world.gateAt({hero.place.map, hero.place.cell.ahead(dir)}) && world.step(hero, dir)) return;
    }
}

void follow(Visitor& master, Follower& follower) {
    SampleWorld& world = master.realm.world;
    const MapPlace goal = master.self.place;
    Inhabitant* hero = world.find(follower.id);
    if (hero && (hero->place.map != goal.map || hero->place.cell.stepsTo(goal.cell) > tooFar)) {
        world.leave(*hero);
        hero = nullptr;
    }
    const auto look = lookOf(master);
    if (!hero) {
        follower = {enterBeside(master).id, look};
    } else if (std::exchange(follower.look, look) != look) {
        hero->looks = describe(master);
        world.changed(*hero);
    } else if (master.realm.now >= hero->stepEnds && hero->place.cell.stepsTo(goal.cell) > nearEnough) {
        stepTowards(world, *hero, goal.cell);
    }
}

void moveFollowers(Realm& realm) {
    std::map<CreatureId, Follower>& byMaster = realm.state<Followers>().byMaster;
    std::erase_if(byMaster, [&](const auto& entry) {
        if (realm.world.find(entry.first)) return false;
        if (const Inhabitant* hero = realm.world.find(entry.second.id)) realm.world.leave(*hero);
        return true;
    });
    for (Visitor* master : realm.visitors)
        if (companionsOf(*master).job != 0) follow(*master, byMaster[master->self.id]);
}

}

void installFollowers(Realm& realm) {
    realm.listen(realm.ticked, [&realm] { moveFollowers(realm); });
}

}
