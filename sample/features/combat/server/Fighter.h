#pragma once

#include "game/combat/skills/records.h"
#include "server/Visitor.h"

namespace combat::server {

// A role's data for fights. Its life, magic and level are in `SampleRole::looks`.
struct Fighter {
    explicit Fighter(const SampleRole&);

    std::vector<stSkillLvl> skills;
    std::map<int, stShortCuts> slots;    // by `btRow`
    std::map<int, Milliseconds> readyAt; // by skill
    std::set<int> buffs;
    i64 experience = 0;
    i8 pkMode = enumCreature::PKMODEL_PEACEMODE;
    int deaths = 0;
    std::string killer; // who killed the player last

    // Multiplies the experience from kills.
    struct Boost {
        int buff = 0, times = 1;
        Milliseconds ends{};
    } boost;
};

void installFighters(Realm&);
void installTraining(Realm&);

Visitor* visitorOf(Realm&, CreatureId); // null if no client plays this creature
int attackOf(Visitor&);
void tellAbility(Visitor&); // call it after a change of strength; answer files call it with the word `strength`
void setBuff(Visitor&, int skill, bool on, int seconds = 0);
void setLevel(Visitor&, int level);         // also restores life and magic
stSkillLvl* heldSkill(Visitor&, int skill); // null if the role hasn't learnt it
void setSkill(Visitor&, int skill, int level, int exp);
void teachSkills(Visitor&, int levelBefore); // the job's skills for the levels after that one, up to the present level
void winExperience(Visitor&, i64);
i64 experienceNeeded(int level);
inline constexpr i64 experienceOfExchange = 2'000;
bool payForExchange(Visitor&, i64 gold); // takes `experienceOfExchange` too; false: one is short, nothing is taken
void offerRevival(Visitor&, std::string_view killer);

}
