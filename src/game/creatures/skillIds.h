/*
 * Names skill numbers and sorts them into groups with compile-time tests. The groups may overlap,
 * and some are ranges, so a new number inside a range joins its group without an edit here. A
 * number that fits no group gets false from every test.
 */
#pragma once

namespace skillIds {

inline constexpr int SKILL_PLAIN = 1; // a hit without a skill; the main player's is `SKILL_BASE`
inline constexpr int SKILL_BASE = 1000, SKILL_PIERCE = 1001, SKILL_CHARGE = 1002, SKILL_SWEEP = 1003, SKILL_FIREBLOW = 1004,
                     SKILL_BASE_SWORD = 1006, SKILL_HEAVYBLOW = 1007;
inline constexpr int SKILL_BOLT = 2002, SKILL_REPULSE = 2003, SKILL_SHIELD = 2004, SKILL_ICEBURST = 2005, SKILL_FIRERAIN = 2006,
                     SKILL_THUNDER = 2007, SKILL_FIREWALL = 2008;
inline constexpr int SKILL_POISON = 3001, SKILL_TALISMAN = 3002, SKILL_HEAL = 3004, SKILL_SUMMONBEAST = 3005,
                     SKILL_FORCEWAVE = 3009, SKILL_SUMMONSPIRIT = 3010;
inline constexpr int SKILL_JOINTBLOW1 = 5001, SKILL_JOINTBLOW2 = 5002, SKILL_JOINTBLOW3 = 5003; // one for each job of the hero
inline constexpr int LEVEL_UP = 10000, HERO_LEVEL_UP = 10001;                                   // level-up effects, not skills

inline constexpr int SPIRIT_DRESS_ID = 60001, DOG_DRESS_ID = 60002; // the looks of the summoned spirit and beast

inline constexpr int lastHitSkill = 1008, otherMotionlessSkill = 1005, otherFriendlySkill = 3003;

// The range 1000 to 1008 also takes in 1005 and 1008, which have no `SKILL_` name.
constexpr bool isHitSkill(int id) { return id >= SKILL_BASE && id <= lastHitSkill; }
constexpr bool isCoAttackSkill(int id) { return id >= SKILL_JOINTBLOW1 && id <= SKILL_JOINTBLOW3; }
// Accepts 1001 to 1004 and 1007. `SKILL_BASE`, 1005 and `SKILL_BASE_SWORD` are hit skills too, but
// give false here.
constexpr bool isWARRIORSkill(int id) { return (id >= SKILL_PIERCE && id <= SKILL_FIREBLOW) || id == SKILL_HEAVYBLOW; }
constexpr bool isGroupSkill(int id) {
    return id == SKILL_SWEEP || id == SKILL_ICEBURST || id == SKILL_FIRERAIN || id == SKILL_FIREWALL;
}
constexpr bool isSummonSkill(int id) { return id == SKILL_SUMMONBEAST || id == SKILL_SUMMONSPIRIT; }
constexpr bool isCastContinuously(int id) { return id == SKILL_FIREBLOW || id == SKILL_HEAVYBLOW || id == SKILL_SHIELD; }
constexpr bool castsWithoutMotion(int id) { return id == SKILL_FIREBLOW || id == otherMotionlessSkill; }
constexpr bool isFriendlySkill(int id) { return id == SKILL_HEAL || id == otherFriendlySkill; }
// Takes `SKILL_PLAIN` but not `SKILL_BASE`, so the main player's own plain hit gives false.
constexpr bool aimsAhead(int id) { return id == SKILL_PLAIN || id == SKILL_HEAL || isSummonSkill(id); }

}
