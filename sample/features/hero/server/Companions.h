#pragma once

#include "game/hero/jobs.h"
#include "game/items/effects.h"
#include "server/Visitor.h"

namespace hero::server {

// A player's heroes: companions who fight beside him, one at a time. All have the same level and experience.
struct Companions {
    explicit Companions(SampleRole&);

    // The player can choose only an `active` hero to fight.
    enum State { locked, ready, active };
    struct Hero {
        State state = locked;
        std::optional<Milliseconds> readyAt; // when a `locked` hero becomes `ready`
    };
    Hero& of(int job) { return heroes.at(std::size_t(indexOfJob(job))); }
    i64 experienceNeeded() const { return i64{500} * level; }

    std::array<Hero, jobCount> heroes;
    int job = 0; // of the hero who fights now; 0: none
    int level = 0, rebirths = 0;
    i64 experience = 0;
    Milliseconds switchableAt{};
};

inline Companions& companionsOf(Visitor& visitor) { return visitor.role.state<Companions>(); }
int sexOf(int job);
int firstPositionOf(int job);
stARpgAbility abilityOf(Visitor&, int job); // from the hero's levels, equipment and growth
int powerOf(const stARpgAbility&, int job);

// Sends the hero who fights now, and the player's rebirths and game master status. Call it when any of these changes.
void tellSummary(Visitor&);
void tellAbility(Visitor&, int job);
void winExperience(Visitor&, i64);

void addImprint(Visitor&, int job, items::Properties&);
void addMeridians(Visitor&, int job, items::Properties&);
void addTalents(Visitor&, int job, items::Properties&);

void installFollowers(Realm&);
void installGrowth(Realm&);
void installWing(Realm&);
void installMeridians(Realm&);
void installTalents(Realm&);

}
