#pragma once

// The skills whose requests or motions differ from those of the others.
namespace skillIds {

inline constexpr int SKILL_PLAIN = 1; // a hit without a skill
inline constexpr int SKILL_BASE = 1000, SKILL_PIERCE = 1001, SKILL_CHARGE = 1002, SKILL_SWEEP = 1003, SKILL_FIREBLOW = 1004,
                     SKILL_HEAVYBLOW = 1007;
inline constexpr int SKILL_BOLT = 2002, SKILL_FIREWALL = 2008;
inline constexpr int SKILL_TALISMAN = 3002, SKILL_HEAL = 3004, SKILL_SUMMONBEAST = 3005, SKILL_SUMMONSPIRIT = 3010;
inline constexpr int SKILL_JOINTBLOW1 = 5001, SKILL_JOINTBLOW3 = 5003;

inline constexpr int lastHitSkill = 1008, otherMotionlessSkill = 1005, otherFriendlySkill = 3003;

constexpr bool isHitSkill(int id) { return id >= SKILL_BASE && id <= lastHitSkill; }
constexpr bool isCoAttackSkill(int id) { return id >= SKILL_JOINTBLOW1 && id <= SKILL_JOINTBLOW3; }
constexpr bool castsWithoutMotion(int id) { return id == SKILL_FIREBLOW || id == otherMotionlessSkill; }
constexpr bool isFriendlySkill(int id) { return id == SKILL_HEAL || id == otherFriendlySkill; }
constexpr bool aimsAhead(int id) {
    return id == SKILL_PLAIN || id == SKILL_HEAL || id == SKILL_SUMMONBEAST || id == SKILL_SUMMONSPIRIT;
}

}
