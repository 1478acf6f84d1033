#pragma once

#include "engine/config/skillRows.h"

#include <optional>

namespace character {

enum class SkillType { job, specialRing, wing };

std::vector<int> skillsOfType(SkillType); // the player's, in the order of the list
std::string skillPicture(int skill, SkillType = SkillType::job);

// How far the player has come with a skill, and what raises it further.
struct SkillStanding {
    static constexpr int highestLevel = 9;
    static SkillStanding of(int skill); // from the store and the table

    int level = 0;
    std::optional<int> exp;               // none: the player hasn't learnt the skill
    const stMagicBase* current = nullptr; // the row of its level, or of level 1 if there is none
    const stMagicBase* next = nullptr;    // the next level's row, or at the highest level its own; null if the table lacks it

    bool hasFullExp() const { return next && exp && *exp >= next->train; }
    bool isInReach(int playerLevel) const { return next && playerLevel >= next->trainlvl; }
    bool isCanUpgrade(int playerLevel) const { return hasFullExp() && isInReach(playerLevel); }

    int item() const;                    // the one that gives experience, or with full experience the upgrade's book; 0: none
    bool hasEnoughItems(int held) const; // always false at the highest level

    enum class Step { none, upgrade, useItem, refuseLevel, offerMall, lackItem };
    Step stepOfButton(int playerLevel, int itemsHeld, bool isSold) const;
};

}
