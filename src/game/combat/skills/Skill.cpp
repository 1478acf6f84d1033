/*
 * Answers questions about one skill from its level, its experience and the magic table, and runs
 * its cooldown as a start time plus a length.
 */
#include "game/combat/skills/Skill.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/skillIds.h"

namespace combat {

void Skill::take(const stSkillLvl& told) {
    // Assigns only the part that the server sends; the cooldown fields lie outside it.
    static_cast<stSkillLvl&>(*this) = told;
    if (skillIds::isSummonSkill(skillid)) boContinuousCasting = false;
}

const stMagicBase* Skill::magicbase() const { return mydb_gamecfg::getme().magic.find(skillid, level == 0 ? 1 : level); }

const stMagicBase* Skill::nextMagicBase() const {
    // Guards `level + 1` against overflow.
    return level < std::numeric_limits<i32>::max() ? mydb_gamecfg::getme().magic.find(skillid, level + 1) : nullptr;
}

bool Skill::isCanExpUp() const {
    const stMagicBase* next = nextMagicBase();
    return next && dwexp < next->train;
}

bool Skill::isCharged() const {
    const stMagicBase* row = magicbase();
    return row && dwexp >= row->train;
}

void Skill::SetColdTime(Milliseconds length) {
    // With 3 s left, a call with 1 s changes nothing, and one with 5 s starts anew from now.
    if (length <= coldTimeLeft()) return;
    m_nStartTime = Clock::getme().now();
    m_nColdTime = length;
}

Milliseconds Skill::coldTimeLeft() const { return std::max(m_nStartTime + m_nColdTime - Clock::getme().now(), Milliseconds{}); }

}
