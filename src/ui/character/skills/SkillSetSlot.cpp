/*
 * Shows one quick-cast slot and passes its changes to `QuickSlots`. The setters draw the new
 * content at once if the request went out, and `showStored` draws the stored content again, which
 * undoes a change that was refused.
 */
#include "ui/character/skills/SkillSetSlot.h"

#include "engine/component/Q8Label.h"
#include "ui/character/skills/SkillStanding.h"
#include "ui/widgets/itembox.h"

namespace character {

using combat::QuickSlots;
using combat::Slot;

SkillSetSlot::SkillSetSlot(const Q8Component& pattern) : Row(pattern) {
    get<Q8Panel>(274).addChild(icon);
    addChild(get<Q8Panel>(604)); // the number stays in front of the icon
    setHighlight(false);
}

// Rows count from 0 but the label from 1: row 4 shows "5".
void SkillSetSlot::setRow(int ringRow) {
    row = ringRow;
    get<Q8Label>(605).setText(toText(row + 1));
}

void SkillSetSlot::showStored() { setInfo(QuickSlots::getme().at(row)); }

void SkillSetSlot::setInfo(Slot content) {
    held = content.kind == Slot::empty ? Slot{held.kind, 0} : content;
    setBgImage(content.kind == Slot::skill ? skillPicture(content.id) : "skill_ssk", "1");
    icon.setTexture(content.kind == Slot::item ? itemIcon({.dwBaseID = content.id}) : nullptr);
}

bool SkillSetSlot::setAddshort(Slot content) {
    const bool isAsked = QuickSlots::getme().set(row, content);
    if (isAsked) setInfo(content);
    return isAsked;
}

bool SkillSetSlot::setDelshort() {
    // `held` must go into the request before `setInfo` replaces it.
    const bool isAsked = QuickSlots::getme().clear(row, held);
    if (isAsked) setInfo({});
    return isAsked;
}

}
