/*
 * Fills instances with bosses and connects fights to the answer files. An answer calls `boss`,
 * which goes through `callUpHere` to `callUp`; after that the arena's events come back as the
 * answers `Struck` and `Slain`. The variable `damageDealt` links the two ways: `callUpHere` resets
 * it for a new fight and `countDamage` adds to it. Entering the secret realm and the report on
 * living bosses are separate requests.
 */
#include "features/instances/server/bosses.h"

#include "features/combat/server/Arena.h"
#include "features/items/server/Belongings.h"
#include "game/hud/bossRecords.h"
#include "server/population.h"

namespace instances::server {

namespace {

constexpr MapCell entrance{14, 24}, throne{20, 25}; // on the cave map, which most instances use

bool takeScrolls(Visitor& visitor, const Fields<' '>& words) {
    constexpr int scroll = 8101;
    if (items::server::take(visitor, scroll, words.number(0))) return true;
    visitor.notice("首领挑战卷不足，可在商城购买");
    return false;
}

// In answer files, `demand LEVEL [VIP_LEVEL]` ends the answer with a notice unless the player has these levels.
bool meetsDemand(Visitor& visitor, const Fields<' '>& words) {
    const bool isHighEnough = visitor.role.info.nlevel >= words.number(0);
    if (isHighEnough && leadingInt(visitor.variable("vipLevel")) >= words.number(1)) return true;
    // Whoever lacks both levels is told only about the first.
    visitor.notice(isHighEnough ? "VIP等级不足" : "等级不足");
    return false;
}

bool callUpHere(Visitor& visitor, const Fields<' '>& words) {
    const int count = words.size() > 1 ? words.number(1) : 1;
    // The damage starts again at 0 only when new monsters came. If the old ones are still there,
    // the player continues his fight and keeps his sum. The answer goes on in both cases.
    if (callUp(visitor.realm.world, visitor.self.place.map, words.number(0), count)) visitor.role.variables["damageDealt"] = "0";
    return true;
}

void countDamage(Visitor& visitor, int damage, MapPlace place) {
    // The sum is stored before the answer runs, so the answer already sees this blow in it.
    visitor.role.variables["damageDealt"] = toText(leadingInt(visitor.variable("damageDealt")) + damage);
    visitor.realm.answers.answer(visitor, formatText("Struck(%d)", place.map));
}

// Each floor after the first needs one more rebirth.
void enterSecretRealm(Visitor& visitor, const Fields<','>& floor) {
    constexpr int secretRealm = 4330;
    if (leadingInt(visitor.variable("rebirths")) < floor.number(0) - 1) return visitor.notice("转生等级不足");
    // Floors 1 and 2 get set 1, floors 3 and 4 get set 2.
    visitor.role.variables["realmRunes"] = toText((floor.number(0) + 1) / 2); // two floors share a set
    visitor.moveTo({secretRealm, entrance});
}

}

bool callUp(SampleWorld& world, int map, int monster, int count) {
    const auto isLeft = [map](const Inhabitant& each) {
        return each.place.map == map && combat::server::isMonster(each) && combat::server::isAlive(each);
    };
    std::vector<int> left;
    for (const Inhabitant& each : world.inhabitants())
        if (isLeft(each)) left.push_back(std::get<AvaterInSightCreationDecoder>(each.looks).feature.dwCretTypeId);
    // Compares number and kind at once. If one of two monsters is dead, the lists differ, and the
    // survivor is replaced by two new ones. The dead don't count as left, so they are not removed
    // either.
    if (left == std::vector<int>(std::size_t(count), monster)) return false;

    world.inhabitants().remove_if(isLeft);
    for (int i = 0; i < count; ++i) {
        Inhabitant one = monsterInhabitant(monster);
        // The monsters stand in a row, two cells apart: at x 20, 18, 16 and so on. Each enters the
        // world before a cell is sought for the next.
        one.place = world.nearestFree({map, throne - MapCell{2 * i, 0}}).value();
        world.enter(one);
    }
    return true;
}

void installBosses(Realm& realm) {
    realm.answers.addWord("lairfee", 1, takeScrolls);
    realm.answers.addWord("demand", 1, meetsDemand);
    realm.answers.addWord("boss", 1, callUpHere);
    realm.answers.onRequest("SLMJ_Enter", enterSecretRealm);
    auto& arena = realm.state<combat::server::Arena>();
    realm.listen(arena.struck, countDamage);
    realm.listen(arena.slain, [](Visitor& winner, int monster, MapPlace place) {
        winner.realm.answers.answer(winner, formatText("Slain(%d,%d)", place.map, monster));
    });
}

void installBossStatus(Realm& realm) {
    realm.on([](Visitor& visitor, const stGlobalGetBossStatus&) {
        stGlobalGetBossStatusRet reply;
        for (const int boss : {2, 601, 602, 603, 604, 605, 606}) {
            const bool lives = std::ranges::any_of(visitor.realm.world.inhabitants(), [boss](const Inhabitant& each) {
                const auto* looks = std::get_if<AvaterInSightCreationDecoder>(&each.looks);
                return looks && looks->feature.dwCretTypeId == boss && combat::server::isMonster(each) &&
                       combat::server::isAlive(each);
            });
            // Health is reported only as 1 of 1 or 0 of 1, because `lives` is a bool.
            reply.bosses.push_back({.bossId = u32(boss), .nowHp = lives, .maxHp = 1});
        }
        visitor.send(reply);
    });
}

}
