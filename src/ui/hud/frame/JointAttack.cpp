/*
 * Shows how far the joint attack is charged and casts it at a tap. `refresh` reads the skill's
 * real charge whenever the skill, the hero's job or the hero's death changes, then starts a timer.
 * Each tick of `charge` moves the drawn value towards the charge expected next, so the gauge
 * doesn't jump. Glow and guides depend on this drawn value, not on the server's.
 */
#include "ui/hud/frame/JointAttack.h"

#include "engine/config/skillRows.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/skills/SkillUtils.h"
#include "game/combat/skills/Skills.h"
#include "game/guide/guideManager.h"
#include "game/hud/skillTap.h"
#include "game/map/gamemap.h"
#include "game/map/mapIds.h"
#include "game/quests/Quests.h"

#include <numbers>

namespace hud {

JointAttack::JointAttack(Q8Dialog& frame) : HudPage(frame) {
    gauge.touchable = false;
    get<Q8Panel>(479).addChild(gauge);
    button.onTap([this] {
        if (const combat::Skill* skill = combat::SkillUtils::getCoAttackSkill()) tapSkill(skill->skillid, button.centreOnStage());
    });

    listen(combat::Skills::getme().changed, [this](int skill) {
        if (skill == combat::Skills::everySkill || skillIds::isCoAttackSkill(skill)) refresh();
    });
    listen(player.currentHeroJob.changed, [this](int) { refresh(); });
    // The signal carries the old value, and a refresh without a real change would restart the
    // gauge from the last known charge.
    listen(player.currentHeroDead.changed, [this](bool before) {
        if (before != player.currentHeroDead) refresh();
    });
    listen(combat::AutoPlay::getme().switchedByHand, [this] {
        if (gamemap::getme().m_nMapID == mapIds::firstHero) after(2s, [this] { guideIfFull(); });
    });
    listen(hud.jointAttackGained, [this](int heroJob) { flyIn(heroJob); });
    refresh();
}

void JointAttack::refresh() {
    constexpr i64 usualStep = 10'000; // what the server usually adds to the charge at a time
    const combat::Skill* skill = combat::SkillUtils::getCoAttackSkill();
    if (player.currentHeroJob > 0) setPicture(button, "skillIcon_500" + toText(player.currentHeroJob.get()));
    button.touchable = skill != nullptr;
    cover.setVisible(!skill);
    // Stops the old timer before the early return below, which would otherwise leave it ticking
    // with nothing to charge.
    charging.stop();

    const stMagicBase* row = skill && !player.currentHeroDead ? skill->magicbase() : nullptr;
    // A dead hero or a missing skill makes this 0, which hides the gauge and makes `isFull` false.
    needed = row ? i64{row->train} * 100 : 0;
    gauge.setVisible(needed > 0);
    if (needed <= 0) return glow.stop();

    const i64 step = usualStep + player.ability.get().nRestoreAnger;
    drawn = i64{skill->dwexp} * 100;
    goal = drawn + step;
    // The usual step of 10,000 gives 120 a tick, so 84 calls of `charge` cover it, the first of
    // them made at once below.
    perTick = step * 60 / 5000;
    charging = every(100ms, [this] { charge(); });
    charge();
}

void JointAttack::charge() {
    drawn += perTick;
    // A step too small for a whole unit per tick would never arrive, so it jumps to the goal at
    // once.
    if (drawn >= std::min(goal, needed) || perTick <= 0) {
        drawn = goal;
        charging.stop();
    }
    // A full circle is a full charge, so half the charge gives pi. The goal may lie beyond
    // `needed`, hence the clamp.
    gauge.setColdingData(2 * std::numbers::pi_v<float> * std::clamp(float(drawn) / float(needed), 0.f, 1.f));
    if (!isFull()) return glow.stop();
    if (!glow.running()) glow.start();
    if (player.hitTarget()) askForGuides();
}

void JointAttack::flyIn(int heroJob) {
    flying.touchable = false;
    // Added again at each flight to lie on top of the frame; the picture goes from the middle of
    // the stage to the button and then fades.
    frame.addChild(flying);
    flying.setBgImage("main_skillC_500" + toText(heroJob), "1", true);
    flight.startAt(Point{stageWidth(), stageHeight()} * 0.5f);
    flight.flyTo(button.toGlobal({}), 500ms, [this] { flight.fadeAway(); });
}

void JointAttack::askForGuides() const {
    // Both ends belong to the range: quest 737 calls for guide 32 and 738 for guide 33.
    constexpr struct { int firstQuest, lastQuest, guide; } guides[] = {{734, 737, 32}, {738, 745, 33}};
    const int quest = quests::Quests::getme().MainquestID();
    for (const auto& [first, last, guide] : guides)
        if (quest >= first && quest <= last) guide::guideManager::getme().SetStudyByID(guide);
}

void JointAttack::guideIfFull() const {
    constexpr int firstJointAttackGuide = 31;
    if (isFull()) guide::guideManager::getme().SetStudyByIDFromSever(firstJointAttackGuide);
}

}
