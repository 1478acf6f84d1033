#pragma once

#include "engine/config/skillRows.h"
#include "engine/runtime/Clock.h"
#include "game/combat/skills/records.h"

namespace combat {

// A skill of the player or his hero, with its cooldown.
struct Skill : stSkillLvl {
    void take(const stSkillLvl&); // keeps the running cooldown

    // Null when the table has no such row.
    const stMagicBase* magicbase() const; // the row of level 1 while the skill is at level 0
    const stMagicBase* nextMagicBase() const;

    bool isCanExpUp() const; // it has a next level, and lacks experience for it
    bool isCharged() const;  // a joint attack's gauge is full

    void SetColdTime(Milliseconds); // never shortens a running cooldown
    bool isColdIng() const { return coldTimeLeft() > 0ms; }
    Milliseconds coldTimeLeft() const;
    Milliseconds m_nStartTime{}, m_nColdTime{};
};

}
