#pragma once

#include "game/combat/skills/Skill.h"
#include "game/creatures/roleModels.h"

#include <map>
#include <optional>
#include <set>

namespace combat {

struct HeldSkills {
    std::map<int, Skill> held;
};

// The skills of the player and its hero. Remember one by its id: a new list from the server replaces them all.
class Skills : Told<HeldSkills>, public One<Skills, Lifetime::role> {
public:
    static void listenToServer();
    Skills();

    const Skill* find(int id) const; // null when it isn't held; a skill of level 0 is held
    const std::map<int, Skill>& all() const { return held; }

    static constexpr int everySkill = 0;
    Signal<int /*skill, or everySkill*/> changed;
    // Not emitted for a login's list. Skills learnt while the connection was lost are emitted when the player is back on the map.
    Signal<int /*skill*/, std::optional<int> /*the ring row requested for it*/> learnt;
    Signal<int /*skill*/, int /*level*/> risen; // not from 0 to 1
    Signal<> cooling;                           // cooldowns have begun

private:
    void replaceAll(const std::vector<stSkillLvl>&);
    void addMagic(const stSkillLvl&);
    void alterMagic(const stSkillLvl&);
    void learn(const stSkillLvl&);
    void startCooldowns(const AvatarMagicCold&);
    void takeSwitches(const stSkillSetCmd&);

    std::set<int> known; // the player's skills: listed at a login, or learnt later
    Scope scope;
};

}
