#include "features/instances/server/bosses.h"

#include "features/combat/server/Arena.h"
#include "features/items/server/Belongings.h"
#include "game/hud/bossRecords.h"
#include "server/population.h"

namespace instances::server {

namespace {

constexpr MapPlace lairThrone{4301, {20, 25}};

struct Lair {
    CreatureId boss = 0;
};

bool takeScrolls(Visitor& visitor, const Fields<' '>& words) {
    constexpr int scroll = 8101;
    if (items::server::take(visitor, scroll, words.number(0))) return true;
    visitor.notice("首领挑战卷不足，点击它的名字即可购买");
    return false;
}

bool callUpBoss(Visitor& visitor, const Fields<' '>& words) {
    SampleWorld& world = visitor.realm.world;
    CreatureId& id = visitor.realm.state<Lair>().boss;
    if (const Inhabitant* old = world.find(id); old && combat::server::isAlive(*old)) world.leave(*old);

    Inhabitant boss = monsterInhabitant(words.number(0));
    auto& looks = std::get<AvaterInSightCreationDecoder>(boss.looks);
    looks.nMaxHp = words.number(1);
    looks.nNowHp = looks.nMaxHp;
    boss.place = world.nearestFree(lairThrone).value();
    id = world.enter(boss).id;
    return true;
}

}

void installLair(Realm& realm) {
    realm.answers.addWord("lairfee", 1, takeScrolls);
    realm.answers.addWord("lairboss", 2, callUpBoss);
    realm.listen(realm.state<combat::server::Arena>().slain, [](Visitor& winner, int, MapPlace place) {
        if (place.map == lairThrone.map) winner.answer("Lair_Won");
    });
}

void installBossStatus(Realm& realm) {
    realm.on([](Visitor& visitor, const stGlobalGetBossStatus&) {
        stGlobalGetBossStatusRet reply;
        for (const u32 living : {2, 602, 603, 604}) reply.bosses.push_back({.bossId = living, .nowHp = 1, .maxHp = 1});
        for (const u32 dead : {601, 605, 606}) reply.bosses.push_back({.bossId = dead, .maxHp = 1});
        visitor.send(reply);
    });
}

}
