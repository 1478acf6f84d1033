#include "game/hud/skillTap.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/targeting.h"
#include "game/combat/skills/SkillUtils.h"
#include "game/combat/skills/Skills.h"
#include "game/combat/skills/autoCasting.h"
#include "game/creatures/PlayerActions.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"
#include "game/settings/UserSettings.h"

namespace hud {

using namespace skillIds;

namespace {

struct SkillTap {
    int skill;
    Point slot;
    MainPlayer& player = MainPlayer::getme();

    void refuse(const std::string& why) const { setServerGlobalStringMsg(why, NoticePlace::usual, slot); }
    void castAt(const BaseCreature* target) const {
        PlayerActions::getme().SetMotionState(enumCreature::STATE_MAGIC, skill, target);
    }
    BaseCreature* findTarget() const {
        combat::AutoAttack();
        return player.hitTarget();
    }
    void approach(const BaseCreature& target) const { PlayerActions::getme().walkto(target.cell()); }
};

void shoot(const SkillTap& tap) {
    if (const BaseCreature* target = tap.findTarget()) {
        tap.player.face(target->newCell());
        tap.castAt(target);
    } else if (!gamemap::getme().BoKuafuMap()) {
        tap.refuse("您周围无可攻击目标");
    }
}

void strikeJointly(const SkillTap& tapped) {
    constexpr int notCharged = 3;
    const SkillTap tap{tapped.skill, tapped.slot - Point{70, 0}}; // its button is at the edge of the stage
    const combat::Skill* held = combat::Skills::getme().find(tap.skill);
    if (tap.player.currentHeroDead) tap.refuse("英雄死亡，无法释放合击技能");
    else if (!held || !held->isCharged()) notice(text("coAttackMsg", notCharged));
    else shoot(tap);
}

void heal(const SkillTap& tap) {
    constexpr int isUnhurt = 172;
    const BaseCreature* target = tap.findTarget();
    if (!target) target = &tap.player;
    if (target->health().m_nHp >= target->health().m_nMaxHp) notice(text("system", isUnhurt));
    else tap.castAt(target);
}

void charge(const SkillTap& tap) {
    const combat::Skill* held = combat::Skills::getme().find(tap.skill);
    if (held && held->isColdIng()) return;
    const BaseCreature* selected = tap.player.selected();
    if (selected) tap.player.face(selected->cell());
    tap.castAt(selected ? selected : tap.player.hitTarget());
}

void thunder(const SkillTap& tap) {
    constexpr int range = 2;
    const BaseCreature* target = tap.findTarget();
    if (tap.player.MagicTargetIsInRange(target, range)) tap.castAt(target);
    else if (target) tap.approach(*target);
}

void layFire(const SkillTap& tap) {
    const BaseCreature *target = tap.player.hitTarget(), *selected = tap.player.selected();
    if (!target && selected && (selected->isMonster() || selected->isMonsterPlayer())) target = selected;
    if (!target) return tap.castAt(nullptr);
    if (!tap.player.MagicTargetIsInRange(target, combat::SkillUtils::getMagicRange(tap.skill))) return tap.approach(*target);
    tap.player.face(target->newCell());
    tap.castAt(target);
}

void burst(const SkillTap& tap) { tap.castAt(nullptr); }

void befriend(const SkillTap& tap) {
    const BaseCreature* target = tap.findTarget();
    tap.castAt(target ? target : &tap.player);
}

struct TapRule {
    int skill;
    void (*act)(const SkillTap&);
};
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
    if (rule != std::end(tapRules)) rule->act({skill, slot});
    else if (UserSettings::hasAutoSwitch(skill)) combat::switchMagic(skill, !UserSettings::getme().isAutoSkill(skill));
}

}
