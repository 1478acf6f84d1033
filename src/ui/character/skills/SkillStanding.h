#pragma once

#include "engine/config/skillRows.h"

#include <optional>

namespace character {

enum class SkillType { job, specialRing, wing };

std::vector<int> skillsOfType(SkillType); // all ids, also of skills that the player hasn't learnt
std::string skillPicture(int skill, SkillType = SkillType::job);

// The player's progress in a skill, and what its next level needs.
struct SkillStanding {
    static constexpr int highestLevel = 9;
    static SkillStanding of(int skill);

    int level = 0;
    std::optional<int> exp;               // none: the player hasn't learnt the skill
    const stMagicBase* current = nullptr; // the row of `level`; if there is none, of level 1
    const stMagicBase* next = nullptr;    // the next level's row; at the highest level, the current one; null if it is missing

    bool hasFullExp() const { return next && exp && *exp >= next->train; }
    bool isInReach(int playerLevel) const { return next && playerLevel >= next->trainlvl; }
    bool isCanUpgrade(int playerLevel) const { return hasFullExp() && isInReach(playerLevel); }

    int item() const;                    // the item that the skill needs next; 0: none
    bool hasEnoughItems(int held) const; // always false at the highest level

    enum class Step { none, upgrade, useItem, refuseLevel, offerMall, lackItem };
    Step stepOfButton(int playerLevel, int itemsHeld, bool isSold) const;
};

}
