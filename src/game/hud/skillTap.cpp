/*
 * Turns a tap on a skill's button into a cast that is tried again in each frame. `tapSkill` finds
 * the skill in `tapRules` and hands `PlayerController` a closure that owns a `SkillTap`. The
 * closure calls the rule's function until it returns true, time runs out or the player leaves the
 * map. These functions choose the target and cast through `castAt`, or through `castWithin` if the
 * player may have to walk closer first. What must survive between frames, such as the deadline and
 * whether there was a target, is kept in the `SkillTap`.
 */
#include "game/hud/skillTap.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/AutoPass.h"
#include "game/combat/autoplay/targeting.h"
#include "game/combat/skills/SkillUtils.h"
#include "game/combat/skills/Skills.h"
#include "game/combat/skills/autoCasting.h"
#include "game/creatures/PlayerController.h"
#include "game/map/gamemap.h"
#include "game/script/Questions.h"
#include "game/script/notice.h"
#include "game/settings/UserSettings.h"

namespace hud {

using namespace skillIds;
using combat::Way;

namespace {

// A skill that the player doesn't hold reports no wait, so it isn't turned away for its cold time.
Milliseconds coldTimeLeft(int skill) {
    const combat::Skill* held = combat::Skills::getme().find(skill);
    return held ? held->coldTimeLeft() : 0ms;
}

// A tap on a skill's button. Until `ends`, the client tries in each frame to cast the skill.
struct SkillTap {
    int skill;
    Point slot;
    Milliseconds ends = Clock::getme().now() + combat::tapWaits;
    int nearest = std::numeric_limits<int>::max(); // the least distance to the target until now, in cells
    bool hadTarget = false;
    MainPlayer& player = MainPlayer::getme();

    // Returns true so that a rule can show the reason and end the tap in one expression.
    bool refuse(const std::string& why) const {
        setServerGlobalStringMsg(why, NoticePlace::usual, slot);
        return true;
    }
    // Before the tap has had a target, the chosen foe is taken as it is. Afterwards it is kept
    // only while the player still fights it; otherwise a new target is looked up.
    const BaseCreature* foe() const {
        const BaseCreature* chosen = combat::chosenFoe(Way::skill);
        const bool isStillFought = chosen && chosen == player.hitTarget();
        return hadTarget && !isStillFought ? combat::AutoAttack(Way::skill) : chosen;
    }
    // True ends the tap, false asks for another frame. If there was a target and it is gone, the
    // tap ends without a cast; if there never was one, the skill is cast without a target.
    bool castAt(const BaseCreature* target) {
        if (!target && hadTarget) return true;
        hadTarget = target != nullptr;
        // The cold time is tested first, so no motion is attempted before the skill is ready.
        if (coldTimeLeft(skill) > 0ms || !PlayerActions::getme().SetMotionState(enumCreature::STATE_MAGIC, skill, target))
            return false;
        combat::AutoPass::getme().noteOwnOrder();
        return true;
    }
    bool castWithin(int range, const BaseCreature& target) {
        if (player.newCell().stepsTo(target.newCell()) <= range) return castAt(&target);
        // Recorded while still out of range, so that losing the target on the way ends the tap.
        hadTarget = true;
        // While the player steers, the client doesn't walk for him and the deadline isn't
        // extended.
        if (PlayerController::getme().isSteered()) return false;
        const int left = combat::AutoPass::getme().closeInOn(target);
        // Only a new least distance extends the deadline. With 5, 4, 4, 3 cells left, the third
        // frame gains no time, so a player who is stuck runs out of it.
        if (left > 0 && left < nearest) {
            nearest = left;
            ends = Clock::getme().now() + combat::tapWaits;
        }
        // 0 ends the tap here; any other result lets the next frame try again.
        return left == 0;
    }
};

// One function for each kind of skill. It returns false to be called again in the next frame.

bool shoot(SkillTap& tap) {
    if (const BaseCreature* target = combat::AutoAttack(Way::skill))
        return tap.castWithin(combat::SkillUtils::getMagicRange(tap.skill), *target);
    // Without a target the tap always ends. The notice appears only if there was no target before
    // and the map isn't a cross-server one.
    return tap.hadTarget || gamemap::getme().BoKuafuMap() || tap.refuse("您周围无可攻击目标");
}

// Runs anew in each frame, so the hero's death or a lost charge also stops a tap that is already
// under way.
bool strikeJointly(SkillTap& tap) {
    constexpr int notCharged = 3;
    const combat::Skill* held = combat::Skills::getme().find(tap.skill);
    if (tap.player.currentHeroDead) return tap.refuse("英雄死亡，无法释放合击技能");
    if (held && held->isCharged()) return shoot(tap);
    notice(text("coAttackMsg", notCharged));
    return true;
}

bool heal(SkillTap& tap) {
    constexpr int isUnhurt = 172;
    const auto isHurt = [](const BaseCreature& other) { return other.health().m_nHp < other.health().m_nMaxHp; };
    const BaseCreature* patient = tap.player.selected();
    // The selected creature is healed only if that is allowed and it is hurt; otherwise the player
    // heals himself. The notice thus appears only when he is unhurt too.
    if (!patient || !combat::mayHeal(*patient) || !isHurt(*patient)) patient = &tap.player;
    if (isHurt(*patient)) return tap.castWithin(combat::SkillUtils::getMagicRange(tap.skill), *patient);
    notice(text("system", isUnhurt));
    return true;
}

bool charge(SkillTap& tap) { return tap.castAt(tap.foe()); }

bool thunder(SkillTap& tap) {
    constexpr int range = 2;
    const BaseCreature* target = combat::AutoAttack(Way::skill);
    // Without a target the tap ends at once and silently.
    return !target || tap.castWithin(range, *target);
}

bool layFire(SkillTap& tap) {
    const BaseCreature* target = tap.foe();
    // A foe that is merely chosen, neither fought nor a monster, isn't walked to; the skill is
    // then cast without a target.
    const bool isMeant = target && (target == tap.player.hitTarget() || target->isMonster() || target->isMonsterPlayer());
    return isMeant ? tap.castWithin(combat::SkillUtils::getMagicRange(tap.skill), *target) : tap.castAt(nullptr);
}

bool burst(SkillTap& tap) { return tap.castAt(nullptr); }

bool befriend(SkillTap& tap) {
    const BaseCreature* target = tap.player.selected(); // a hunt leaves a friend selected
    if (!target || (target != &tap.player && !combat::mayHeal(*target))) target = combat::chosenFoe(Way::skill);
    if (!target) target = combat::AutoAttack(Way::skill);
    // Falls back to the player himself, so `castAt` never gets null here and never ends the tap
    // for a lost target.
    return tap.castAt(target ? target : &tap.player);
}

struct TapRule {
    int skill;
    bool (*act)(SkillTap&);
};
// A skill that isn't listed can't be cast by a tap; `tapSkill` only switches its automatic
// casting.
constexpr TapRule tapRules[] = {{SKILL_JOINTBLOW1, strikeJointly},
                                {SKILL_JOINTBLOW2, strikeJointly},
                                {SKILL_JOINTBLOW3, strikeJointly},
                                {SKILL_BOLT, shoot},
                                {SKILL_TALISMAN, shoot},
                                {SKILL_HEAL, heal},
                                {SKILL_CHARGE, charge},
                                {SKILL_THUNDER, thunder},
                                {SKILL_FIREWALL, layFire},
                                {SKILL_REPULSE, burst},
                                {SKILL_FORCEWAVE, burst},
                                {otherFriendlySkill, befriend}};

}

void tapSkill(int skill, Point slot) {
    const auto rule = std::ranges::find(tapRules, skill, &TapRule::skill);
    if (rule == std::end(tapRules)) {
        if (UserSettings::hasAutoSwitch(skill)) combat::switchMagic(skill, !UserSettings::getme().isAutoSkill(skill));
        return;
    }
    // A longer cold time would outlast the tap's deadline, so such a tap is dropped at once.
    if (coldTimeLeft(skill) > combat::tapWaits) return;
    if (isCoAttackSkill(skill)) slot.x -= 70; // its button is at the edge of the stage
    // The deadline starts here, when the `SkillTap` is built. The lambda is mutable because the
    // rules change this copy from frame to frame.
    PlayerController::getme().obey(PlayerController::Wish::skill, [act = rule->act, tap = SkillTap{skill, slot},
                                                                   visit = ThisMap::getme().lifeline()]() mutable {
        return visit.expired() || Clock::getme().now() > tap.ends || act(tap); // on another map it is dropped
    });
}

}
