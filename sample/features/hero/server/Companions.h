#pragma once

#include "game/hero/jobs.h"
#include "game/items/effects.h"
#include "server/Visitor.h"

namespace hero::server {

// A role's heroes: companions who fight beside it, one at a time. All have the same level and experience.
struct Companions {
    explicit Companions(SampleRole&);

    enum State { locked, ready, active };
    struct Hero {
        State state = locked;
        std::optional<Milliseconds> readyAt; // when a locked one becomes ready
    };
    Hero& of(int job) { return heroes.at(std::size_t(indexOfJob(job))); }
    i64 experienceNeeded() const { return i64{500} * level; }

    std::array<Hero, jobCount> heroes;
    int job = 0; // the active hero's; 0: the role has none
    int level = 0, rebirths = 0;
    i64 experience = 0;
    Milliseconds switchableAt{};
};

inline Companions& companionsOf(Visitor& visitor) { return visitor.role.state<Companions>(); }
int sexOf(int job);
int firstPositionOf(int job);
stARpgAbility abilityOf(Visitor&, int job); // from its levels, its equipment and its growth
int powerOf(const stARpgAbility&, int job);

// Sends the active hero, and in the same record the player's own rebirths and rank. Other features call it when these change.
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
