#pragma once

#include "game/combat/skills/Skill.h"
#include "game/creatures/roleModels.h"

#include <map>
#include <optional>
#include <set>

namespace combat {

struct HeldSkills {
    std::map<int, Skill> held;
    bool isListed = false; // since the login; the list may have been empty
};

// The skills of the player and his hero. Keep a skill's id, not a pointer: a new list from the server replaces all skills.
class Skills : Told<HeldSkills>, public One<Skills, Lifetime::role> {
public:
    static void listenToServer();
    Skills();

    const Skill* find(int id) const; // null if it isn't held; a held skill may have level 0
    const std::map<int, Skill>& all() const { return held; }

    static constexpr int everySkill = 0;
    Signal<int /*skill, or everySkill*/> changed;
    // Not emitted for the skills in the server's first list, nor for those in the first one after a change of server.
    Signal<int /*skill*/, std::optional<int> /*the ring row requested for it*/> learnt;
    Signal<int /*skill*/, int /*level*/> risen; // not when a skill leaves level 0
    Signal<> cooling;

private:
    void replaceAll(const std::vector<stSkillLvl>&);
    void addMagic(const stSkillLvl&);
    void alterMagic(const stSkillLvl&);
    void learn(const stSkillLvl&);
    void startCooldowns(const AvatarMagicCold&);
    void takeSwitches(const stSkillSetCmd&);

    std::set<int> known;  // listed at first, or already reported by `learnt`
    bool hasList = false; // a skill that the next list adds is new
    Timer listing;        // until an empty list counts too
    Scope scope;
};

}
