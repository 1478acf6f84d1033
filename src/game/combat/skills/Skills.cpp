/*
 * Holds the skills that the server has listed and tells listeners about changes. `replaceAll`
 * takes whole lists, and `alterMagic` takes single skills and passes new ones to `learn`, which
 * also asks for a ring row. `known` and `hasList` separate skills the player already had from
 * those he has just gained: until `hasList` is set, listed skills count as known. At `stageReady`,
 * held skills that aren't known are learnt.
 */
#include "game/combat/skills/Skills.h"

#include "engine/network/MsgProc.h"
#include "engine/runtime/log.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/combat/skills/SkillUtils.h"
#include "game/combat/skills/autoCasting.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/creatures/SkillRanges.h"
#include "game/creatures/roleModels.h"
#include "game/login/records.h"
#include "game/map/gamemap.h"

namespace combat {

namespace {

bool belongsOnTheRing(int skill) {
    using namespace SkillUtils;
    return isJobSkill(skill) && skill != SKILL_BASE_SWORD && !isCoAttackSkill(skill);
}

std::optional<int> rangeIfHeld(int skill) {
    // `getMagicRange` would give its usual range for a skill that isn't held, so that case is
    // sorted out first.
    if (!SkillUtils::isMasteredMagic(skill)) return {};
    return SkillUtils::getMagicRange(skill);
}

}

void Skills::listenToServer() {
    MsgProc& messages = MsgProc::getme();
    messages.on([](const AvatarAllSkillsDecoder& m) { getme().replaceAll(m.skills); });
    messages.on([](const AvatarSkillAddDecoder& m) { getme().alterMagic(m.skilllvl); });
    messages.on([](const AvatarMagicCold& m) { getme().startCooldowns(m); });
    messages.on([](const stSkillSetCmd& m) { getme().takeSwitches(m); });
    // The next list then counts as skills the player already had, not as newly learnt ones.
    messages.on([](const stChangeGameSvrCmd&) { getme().hasList = false; });
    SkillRanges::getme().of = rangeIfHeld;
}

Skills::Skills() {
    onRelogin(scope, [this] { changed(everySkill); });
    scope.listen(MsgProc_Cret::getme().stageReady, [this] { // the server has sent the ring's rows by now
        // Goes through a copy, because `learn` writes to `held` and its signals may run other code
        // that does.
        for (const auto& [id, skill] : std::map{held}) {
            if (known.contains(id)) QuickSlots::getme().addAgain(id);
            else learn(skill);
        }
        // A newcomer's list is empty, and some servers send it only when the map is ready. Ten seconds later, it has arrived.
        listing.stop();
        // From then on even an empty list counts as complete, so a newcomer's first skill is
        // learnt rather than taken as known.
        listing = scope.after(10s, [this] { hasList = hasList || (isListed && gamemap::getme().boisready); });
    });
}

const Skill* Skills::find(int id) const {
    const auto found = held.find(id);
    return found == held.end() ? nullptr : &found->second;
}

void Skills::replaceAll(const std::vector<stSkillLvl>& told) {
    // This drops the running cooldowns too, but `known` is kept.
    held.clear();
    for (const stSkillLvl& skill : told) {
        addMagic(skill);
        if (!hasList) known.insert(skill.skillid);
    }
    isListed = true;
    // Set after the loop, so that every skill of the first list becomes known. An empty list
    // doesn't set it.
    hasList = hasList || !told.empty();
    changed(everySkill);
}

void Skills::addMagic(const stSkillLvl& told) {
    Skill& skill = held[told.skillid];
    skill.take(told);
    if (told.skillid != 0 && !skill.magicbase())
        logOnce("combat", "skill " + toText(told.skillid), "has no row for its level in mydb_magic_tbl.txt");
}

void Skills::alterMagic(const stSkillLvl& told) {
    const Skill* known = find(told.skillid);
    if (!known) return learn(told);
    // Worked out before `addMagic`, which overwrites the entry that `known` points to. Going from
    // level 0 to 1 isn't a rise; from 1 to 2 is.
    const bool rises = known->level > 0 && told.level > known->level;
    addMagic(told);
    changed(told.skillid);
    if (rises) risen(told.skillid, told.level);
}

void Skills::learn(const stSkillLvl& told) {
    const int id = told.skillid;
    addMagic(told);
    // Without this, the next `stageReady` would learn the skill again.
    known.insert(id);
    const std::optional<int> row = belongsOnTheRing(id) ? QuickSlots::getme().add(id) : std::nullopt;
    skillMatered(id);
    changed(id);
    learnt(id, row);
}

void Skills::startCooldowns(const AvatarMagicCold& m) {
    if (!find(m.dwMagicId)) return;
    // The cast skill gets its own time and the others the shared one. A skill with 3 s left keeps
    // them if the shared time is 1 s.
    for (auto& [id, skill] : held) skill.SetColdTime(Milliseconds{id == m.dwMagicId ? m.dwSelfTick : m.dwPublicTick});
    cooling();
}

void Skills::takeSwitches(const stSkillSetCmd& m) {
    const Skill* known = find(m.dwMagicId);
    if (!known) return;
    // The message carries only switches, so level and experience come from a copy. `addMagic` then
    // applies the rule for summoning skills again.
    stSkillLvl switched = *known;
    switched.boLocked = m.boLocked;
    switched.boContinuousCasting = m.boContinuousCasting;
    switched.isopen = false;
    addMagic(switched);
    changed(m.dwMagicId);
}

}
