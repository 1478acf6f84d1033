/*
 * Lets the player put skills and items into the ring of quick-cast slots. The first opening builds
 * the skill cells, item cells and slots, and later ones reuse them. A tap on a cell goes to
 * choose(), which marks the cell and highlights the slots that can take it, and a tap on a
 * highlighted slot goes to place(). The slots send the change, and the signals of QuickSlots make
 * them show the stored state again.
 */
#include "ui/character/skills/QuickSlotPage.h"

#include "engine/component/Q8Label.h"
#include "engine/config/BdfManager.h"
#include "game/combat/skills/Skills.h"
#include "game/creatures/skillIds.h"
#include "game/items/ItemStore.h"
#include "ui/character/skills/SkillStanding.h"

#include <cmath>
#include <numbers>

namespace character {

using combat::QuickSlots;
using combat::Slot;

namespace {

// Four columns, filled row by row: place 5 is column 1 of row 1, at (112, 108).
Point placeInItemList(std::size_t place) {
    constexpr std::size_t columns = 4;
    return {float(20 + place % columns * 92), float(20 + place / columns * 88)};
}

// Relative to the circle's centre.
Point placeOnSlotCircle(int row) {
    constexpr float radius = 196, SLOT_ANGLE = 45, SLOT_OFFSET = 22.5f;
    // Row 0 lies at 67.5 degrees, about (-181, 75), to the left of the centre and below it. Each
    // further row is 45 degrees on, so eight would fill the circle.
    const float angle = (float(row + 1) * SLOT_ANGLE + SLOT_OFFSET) * std::numbers::pi_v<float> / 180;
    return {-radius * std::sin(angle), radius * std::cos(angle)};
}

}

QuickSlotPage::QuickSlotPage(Q8Dialog& frame) : Page(frame, {.name = "quickslots"}) {
    view.hide();
    showList(false);
    get<Q8Button>(147).onTap([this] { setQuickP(); });
    get<Q8Button>(182).onTap([this] { showView(false); });
    get<Q8Button>(606).onTap([this] { showList(false); });
    get<Q8Button>(607).onTap([this] { showList(true); });
    get<Q8Button>(355).onTap([this] { clearAll(); });
    get<Q8Button>(355).setDebounce(2s);
}

void QuickSlotPage::setQuickP() {
    // The slots are built last, so an empty list means that nothing has been built yet.
    if (slots.empty()) {
        buildSkillCells();
        buildItemCells();
        buildSlots();
    }
    // A repeated wish must not clear a choice the player has already made in the open view.
    if (view.visible()) return;
    showView(true);
    for (SkillSetSlot& slot : slots) slot.showStored();
    choose({}, {});
}

void QuickSlotPage::showView(bool shown) {
    view.setVisible(shown);
    get<Q8Panel>(133).setVisible(!shown);
}

void QuickSlotPage::buildSkillCells() {
    for (const int skill : skillsOfType(SkillType::job)) {
        if (skillIds::isCoAttackSkill(skill) || skill == skillIds::SKILL_BASE_SWORD) continue;
        skill_itemCell& cell = skillCells.add();
        cell.offer = {Slot::skill, skill};
        cell.setBgImage(skillPicture(skill), "1");
        if (const stMagicBase* row = SkillStanding::of(skill).current) cell.get<Q8Label>(696).setText(row->magicName);
        cell.onTap([this, &cell] {
            // A second tap on the chosen skill does nothing, so an item chosen after it stays
            // chosen.
            if (cell.offer != chosenSkill) choose(cell.offer, {});
        });
    }
    redrawSkills.on(combat::Skills::getme().changed);
    redrawSkills.now();
}

void QuickSlotPage::buildItemCells() {
    for (const int item : textNumbers("skill_item", 0, '@')) {
        item_itemcell& cell = itemCells.add();
        cell.offer = {Slot::item, item};
        cell.box.setNoTips(true);
        cell.addChild(cell.selection); // in front of the box
        cell.onTap([this, &cell] { choose(chosenSkill, cell.offer); });
    }
    for (std::size_t place = 0; place < emptyFrames.size(); ++place) {
        itemList.addChild(emptyFrames[place]);
        emptyFrames[place].setBgImage("hero_item", "1", true);
        // Frames use the same grid as the items, so each free place shows an empty frame.
        emptyFrames[place].setPosition(placeInItemList(place));
    }
    redrawItems.on(items::ItemStore::getme().changed);
    redrawItems.now();
}

void QuickSlotPage::buildSlots() {
    Q8Panel& circle = get<Q8Panel>(271);
    circle.addChildAt(backdrop, 0);
    backdropPicture.show(backdrop, AssetManager::getme().loadPicture("assets/icon/picture/pic_skillselectbg.jpg"),
                         "pic_skillselectbg");

    const Point centre = circle.position() + Point{circle.width() / 2 + 5, circle.width() / 2 - 65};
    for (int row = 0; row < QuickSlots::rows; ++row) {
        SkillSetSlot& slot = slots.add();
        slot.setRow(row);
        // The computed point is the slot's centre, so its radius is taken off to get the corner.
        slot.setPosition(centre + placeOnSlotCircle(row) - slot.radius());
        slot.onTap([this, &slot] { place(slot); });
    }
    QuickSlots& ring = QuickSlots::getme();
    // A refused change is redrawn just like an accepted one, so the slot goes back to what is
    // stored. The signal's number indexes the slots, which were therefore added in row order.
    for (Signal<int>* answered : {&ring.changed, &ring.refused})
        listen(*answered, [this](int row) { slots[std::size_t(row)].showStored(); });
}

void QuickSlotPage::showList(bool ofItems) {
    skillList.setVisible(!ofItems);
    itemList.setVisible(ofItems);
    get<Q8Button>(606).setSelected(!ofItems);
    get<Q8Button>(607).setSelected(ofItems);
}

void QuickSlotPage::freshSkills() {
    // Cells of unlearned skills are kept but hidden, so learning one needs only a redraw.
    for (skill_itemCell& cell : skillCells) cell.setVisible(SkillStanding::of(cell.offer.id).level > 0);
}

void QuickSlotPage::freshItem() {
    // Counts the items the player owns, so that they close up without gaps. With three owned, they
    // take places 0 to 2 and the frames from 3 on are shown.
    std::size_t listed = 0;
    for (item_itemcell& cell : itemCells) {
        const int count = items::ItemStore::getme().getItemCount(cell.offer.id);
        cell.setVisible(count > 0);
        if (count > 0) {
            cell.box.setItemIdandCount(cell.offer.id, count);
            cell.setPosition(placeInItemList(listed++));
        } else if (cell.offer == chosenItem) {
            // The last one of the chosen item is gone, so it must not be placed any more. The
            // chosen skill stays.
            choose(chosenSkill, {});
        }
    }
    for (std::size_t place = 0; place < emptyFrames.size(); ++place) emptyFrames[place].setVisible(place >= listed);
}

void QuickSlotPage::choose(Slot skill, Slot item) {
    chosenSkill = skill;
    chosenItem = item;
    for (skill_itemCell& cell : skillCells) cell.selection.setVisible(cell.offer == skill);
    for (item_itemcell& cell : itemCells) cell.selection.setVisible(cell.offer == item);
    const bool hasChoice = skill.kind != Slot::empty || item.kind != Slot::empty;
    // Slots that already hold the choice stay dark, and place() ignores dark slots, so this also
    // decides where a tap has an effect.
    for (SkillSetSlot& slot : slots) slot.setHighlight(hasChoice && !slot.holds(skill) && !slot.holds(item));
}

void QuickSlotPage::place(SkillSetSlot& target) {
    // A skill and an item can be chosen at once, and the list in view decides which of them is
    // placed.
    const Slot chosen = itemList.visible() ? chosenItem : chosenSkill;
    if (!target.isHighlighted() || chosen.kind == Slot::empty) return;
    // The choice is first taken out of the slot that holds it, so that it does not end up in two.
    // If that fails, nothing is added. The choice is cleared only once the target accepts it, so a
    // failed attempt can be repeated.
    for (SkillSetSlot& slot : slots)
        if (slot.holds(chosen) && !slot.setDelshort()) return;
    if (target.setAddshort(chosen)) choose({}, {});
}

void QuickSlotPage::clearAll() {
    // Stops at the first slot that cannot be cleared. The later ones are then left alone and the
    // highlights are not renewed.
    if (std::ranges::all_of(slots, &SkillSetSlot::setDelshort))
        choose(chosenSkill, chosenItem); // the slot that held the chosen skill or item is now highlighted too
}

}
