/*
 * Shows the hero's skills in fixed slots and sends the player's taps on their switches. A switch
 * can be used only when its skill is learnt and the server has told its state, and these two facts
 * arrive separately. `refreshMagics` assigns the skills, `awaitSwitches` forgets the told states,
 * and `showSwitches` takes them from the answer, looking them up by the skills assigned before.
 */
#include "ui/hero/meridians/HeroSkills.h"

#include "engine/config/BdfManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/skills/Skills.h"
#include "game/hero/jobs.h"
#include "game/items/Wearer.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace hero {

namespace {

constexpr int switchedOn = 0, switchedOff = 1; // the server's values

}

HeroSkills::HeroSkills(Q8Dialog& dialog)
    : slots{{{dialog, 497, 0}, {dialog, 503, 639}, {dialog, 509, 641}, {dialog, 515, 643}}} {}

void HeroSkills::refreshMagics() {
    const int job = items::currentHeroJob();
    if (!isHeroJob(job)) return;
    const Fields<','> listed{text("heroMsg", job)};
    // The shorter of list and slots sets the limit, so slots beyond a short list keep what they
    // showed.
    for (std::size_t i = 0; i < std::min(listed.size(), slots.size()); ++i) slots[i].show(listed.number(i));
}

// The server's answer would undo taps on the switches.
void HeroSkills::awaitSwitches() {
    for (Slot& slot : slots) slot.isTold = slot.inUse.touchable = false;
}

void HeroSkills::showSwitches(const Json& bySkill) {
    for (Slot& slot : slots) {
        // A skill that the answer doesn't mention counts as switched off.
        slot.inUse.setSelected(bySkill.number(toText(slot.skill), switchedOff) == switchedOn);
        slot.isTold = true;
        slot.inUse.touchable = slot.isLearnt;
    }
}

HeroSkills::Slot::Slot(Q8Dialog& dialog, int nameId, int lockTextId)
    : icon(dialog.get<Q8Panel>(nameId - 1)), name(dialog.get<Q8Label>(nameId)), level(dialog.get<Q8Label>(nameId + 1)),
      inUse(dialog.get<Q8CheckBox>(nameId + 2)), condition(dialog.get<Q8Label>(nameId + 3)),
      lockText(lockTextId != 0 ? &dialog.get<Q8Label>(lockTextId) : nullptr) {
    if (Q8Component* host = level.host()) host->addChild(level); // to the front, because the icon may cover it
    level.touchable = false;
    level.formatText(0);
    inUse.touchable = false;
    // The handler keeps the slot's address, so a slot must stay where it was built.
    inUse.onTap([this] {
        const int wanted = inUse.selected() ? switchedOn : switchedOff;
        // If the order isn't sent, the tick goes back to what it was before the tap.
        if (!order("setHeroSkillSwitch", skill, wanted)) inUse.setSelected(wanted != switchedOn);
    });
}

void HeroSkills::Slot::show(int skillId) {
    constexpr Colour learntColour{0xF0EDD0};
    skill = skillId;
    const combat::Skill* learnt = combat::Skills::getme().find(skill);
    const auto& table = mydb_gamecfg::getme().magic;
    const stMagicBase* row = table.find(skill, learnt ? learnt->level : 0);
    // A skill that isn't learnt may have no row for level 0, and its first level then supplies the
    // name and the condition.
    if (!row && !learnt) row = table.find(skill, 1);

    if (learnt) icon.setMagic(learnt);
    else icon.setMagicId(skill);
    name.setTextColor(learnt ? learntColour : Colour{GRAY_COLOR});
    level.formatText(learnt ? int(learnt->level) : 0);
    isLearnt = learnt != nullptr;
    inUse.touchable = isLearnt && isTold;
    if (lockText) lockText->host()->setVisible(!learnt);
    if (!row) return;
    name.setText(row->magicName);
    condition.setText(row->activecondition);
    if (lockText) lockText->setText(row->activecondition);
}

}
