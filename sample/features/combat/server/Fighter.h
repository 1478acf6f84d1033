#pragma once

#include "game/combat/skills/records.h"
#include "server/Visitor.h"

namespace combat::server {

// A character's data for fights. Its life, magic and level are in `Visitor::self.looks`.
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
void tellAbility(Visitor&); // call it after a change of strength
void setBuff(Visitor&, int skill, bool on, int seconds = 0);
void setLevel(Visitor&, int level);         // also restores life and magic
stSkillLvl* heldSkill(Visitor&, int skill); // null if the character hasn't learnt it
void setSkill(Visitor&, int skill, int level, int exp);
void teachSkills(Visitor&, int levelBefore); // teaches the skills that his job gets after `levelBefore`, up to his level now
void winExperience(Visitor&, i64);
i64 experienceNeeded(int level);
inline constexpr i64 experienceOfExchange = 2'000;
bool payForExchange(Visitor&, i64 gold); // takes `experienceOfExchange` too; false: he can't pay, and keeps both
void offerRevival(Visitor&, std::string_view killer);

}
