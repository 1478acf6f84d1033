/*
 * Shows the worn runes on a wheel, with their fight power, suit summary, joint attack levels and a
 * popup of totals. A change in the item store or in the skills goes through `redraw` to draw(),
 * which reads the stores again. Two further buttons close the dialog and open another one.
 */
#include "ui/equipment/runes/RuneEquipPage.h"

#include "game/combat/skills/Skills.h"
#include "game/equipment/runes.h"
#include "game/hud/gates.h"
#include "game/items/ItemStore.h"

namespace equipment {

RuneEquipPage::RuneEquipPage(Q8Dialog& frame, RuneLists& lists) : Page(frame, {.name = "equip"}), lists(lists) {
    Q8Panel& hub = get<Q8Panel>(286);
    hub.touchable = false;
    if (Q8Component* host = hub.host()) host->addChild(hub); // in front of the runes
    for (JointAttack& attack : jointAttacks) attack.level.setText("");

    totalsPopup.hide();
    get<Q8Button>(257).onTap([this] {
        totalsPopup.setVisible(!totalsPopup.visible());
        // The visibility must be switched first, because showTotals() returns at once while the
        // popup is hidden.
        showTotals();
    });
    get<Q8LabelButton>(164).onTap([this] { leaveFor("treasuredialog", {.page = "outside"}); });
    get<Q8LabelButton>(163).onTap([this] { leaveFor("BossJiZhan", {.page = "wild"}); });

    redraw.on(items::ItemStore::getme().changed);
    redraw.on(combat::Skills::getme().changed);
}

void RuneEquipPage::onShow() {
    lists.showBesideSlots();
    redraw.now();
}

void RuneEquipPage::draw() {
    // Skipping is harmless, because onShow() draws again.
    if (!isShown()) return;
    for (int slot = 0; slot < runeSlots; ++slot)
        wheel[slot].setitem(items::ItemStore::getme().getEquipByWearPos(items::EQUIP_RUNE_UP + slot));
    const Runes worn = wornRunes();
    power.setNumber(runeFightPower(worn));
    summary.setVisible(!worn.empty());
    summary.setText(runeSuitSummary(worn));
    showJointAttacks();
    showTotals();
}

// All three joint attacks show the level of the first one.
void RuneEquipPage::showJointAttacks() {
    const combat::Skill* first = combat::Skills::getme().find(jointAttacks[0].skill);
    // Without the first skill, the icons and levels stay as they are, blank levels included.
    if (!first) return;
    for (JointAttack& attack : jointAttacks) {
        attack.icon.setMagicId(attack.skill);
        attack.icon.setMagicLvl(first->level);
        attack.level.formatText(int{first->level});
    }
}

void RuneEquipPage::showTotals() {
    if (!totalsPopup.visible()) return;
    totals.setText(runeTotals(wornRunes()));
    // The text must be set before it is measured. A text 100 high gives a label of 110 and a popup
    // of 150.
    totals.setHeight(totals.gettextBounds().height + 10);
    totalsPopup.setHeight(totals.height() + 40);
}

void RuneEquipPage::leaveFor(std::string_view dialog, const Wish& wish) {
    frame.Close();
    hud::openOrAlert(dialog, wish);
}

}
