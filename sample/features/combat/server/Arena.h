#pragma once

#include "server/Visitor.h"

namespace combat::server {

inline bool isAlive(const Inhabitant& who) {
    return std::visit([](const auto& looks) { return looks.lifestate == 0; }, who.looks);
}
bool isMonster(const Inhabitant&);

// All fights in the sample world, with simple numbers that aren't balanced.
class Arena {
public:
    explicit Arena(Realm&);

    void hit(CreatureId victim, CreatureId attacker, int damage, int skill); // sometimes misses, or is critical
    void restore(Inhabitant&, int life, int magic);                          // negative: takes life or magic, but never kills
    void raise(Inhabitant&);
    void setStatus(Inhabitant&, stCretFeature::Status, bool on);

    void poison(Inhabitant&, int bite); // `bite` is the damage of each second
    void stun(const Inhabitant& monster, Milliseconds time) {
        Milliseconds& nextBlow = minds[monster.id].nextBlow;
        nextBlow = std::max(nextBlow, realm.now + time); // an earlier stun may last longer
    }
    void layFire(const Inhabitant& caster, MapCell, int damage);
    void summon(Visitor&, int bite);
    void accompany(const Inhabitant& who, CreatureId master, int bite); // `who` stays near its master and helps it to fight
    std::vector<CreatureId> monstersAround(MapPlace, int cells) const;

    void showStrike(Inhabitant&, MapCell aim, int skill);

    // Emitted when a player, his pet or his hero hits or kills a monster.
    Signal<Visitor&, int /*damage*/, MapPlace> struck;
    Signal<Visitor&, int /*id in the monster table*/, MapPlace> slain;

private:
    // The behaviour of a monster, a pet or a hero.
    struct Mind {
        CreatureId foe = 0, master = 0;
        int bite = 0; // the damage of a blow by a pet or hero
        int poison = 0;
        Milliseconds nextBlow{}, poisonEnds{};
    };
    struct Fire {
        int id;
        MapPlace place;
        CreatureId caster;
        int damage;
        Milliseconds ends;
    };

    void tick();
    void eachSecond();
    void think(Inhabitant&, Mind&);
    void followMaster(Inhabitant&, Mind&);
    void approach(Inhabitant&, MapCell);
    CreatureId masterOr(CreatureId fighter) const; // a pet's or hero's master; else the fighter itself
    void die(Inhabitant& victim, CreatureId killer);
    void reward(const Inhabitant& monster, Visitor&);
    void dismiss(CreatureId companion);
    template <class Record> void sendOnMap(int map, const Record&);

    Realm& realm;
    SampleWorld& world = realm.world;
    std::map<CreatureId, Mind> minds;
    std::vector<Fire> fires;
    int lastFire = 0;
    Milliseconds nextThought{}, nextSecond{};
};

}
