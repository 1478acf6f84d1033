/*
 * Builds the rune cells that the dialog's pages share: the wheel, the lists of worn and carried
 * runes, and the essence picture. RuneLists has a single bag panel, which it puts into one of two
 * sheets, depending on the page. Each of these switches also sets `chooser`, which decides what a
 * tap does. fill() only puts runes into existing cells.
 */
#include "ui/equipment/runes/runeCells.h"

#include "engine/config/BdfManager.h"
#include "game/equipment/runes.h"
#include "game/items/ItemStore.h"
#include "ui/widgets/runeWedge.h"

namespace equipment {

namespace {
// The cell with index 5 is in the second column and row, at 12 + 101 = 113 and 12 + 102 = 114.
constexpr RowPlaces runeGrid{.at = {12, 12}, .columns = 4, .pitch = {101, 102}};
}

RuneWheel::RuneWheel(Q8Panel& holder, items::ContainerType type) {
    constexpr float wedgeBox = 128;
    for (int slot = 0; slot < runeSlots; ++slot) {
        // The entries count from 1, and each holds the x and y of a cell, split by a comma.
        const Fields<','> place{text("runeMsgPos", slot + 1)};
        // A deque leaves its earlier elements in place as it grows, so references to the cells
        // stay valid.
        itembox& cell = cells.emplace_back(holder, type, true);
        cell.setPosition(float(place.number(0)), float(place.number(1)));
        cell.setSize(wedgeBox, wedgeBox);
        clipToRuneWedge(cell, items::EQUIP_RUNE_UP + slot);
    }
}

RuneLists::RuneLists(Q8Dialog& dialog)
    : dialog(dialog), slots(slotPanel, dialog.get<Q8Panel>(RuneCell::pattern), runeGrid),
      bag(bagPanel, dialog.get<Q8Panel>(RuneCell::pattern), runeGrid) {
    constexpr int bagCells = 40;
    Q8TouchSheet& slotSheet = dialog.get<Q8TouchSheet>(199);
    slotSheet.setMoveEnable(false);
    slotSheet.addChild(slotPanel);
    for (int slot = 0; slot < runeSlots; ++slot) {
        RuneCell& cell = addCell(slots);
        cell.setBgImage(text("runeMsgequip", slot + 1), "1");
        cell.box.setType(items::TYPE_RUNE_BAGEQUIP);
    }
    bagPanel.setSize(404, 1020);
    showBagAlone();
    for (int i = 0; i < bagCells; ++i) addCell(bag).box.checkStrongState();
}

RuneCell& RuneLists::addCell(Rows<RuneCell>& list) {
    RuneCell& cell = list.add();
    // `chooser` is read at the time of the tap, so one handler serves whichever page is shown.
    cell.box.onTap([this, &cell] {
        if (chooser) chooser(cell.box.getStitem());
    });
    return cell;
}

void RuneLists::fill() {
    for (int position = items::EQUIP_RUNE_UP; RuneCell & cell : slots)
        cell.box.setitem(items::ItemStore::getme().getEquipByWearPos(position++));
    const Runes carried = carriedRunes();
    // Cells past the last carried rune are emptied, so no rune stays visible after it has left the
    // bag. With 3 runes, the cells from index 3 on get nullptr.
    for (std::size_t i = 0; i < bag.size(); ++i) bag[i].box.setitem(i < carried.size() ? carried[i] : nullptr);
}

void RuneLists::showBesideSlots(std::function<void(const items::stItem&)> choose) {
    area.show();
    dialog.get<Q8TouchSheet>(203).addChild(bagPanel);
    setChooser(std::move(choose));
}

void RuneLists::showBagAlone() {
    area.hide();
    dialog.get<Q8TouchSheet>(230).addChild(bagPanel);
    setChooser({});
}

void RuneLists::setChooser(std::function<void(const items::stItem&)> choose) {
    chooser = std::move(choose);
    for (const Rows<RuneCell>* list : {&slots, &bag})
        for (RuneCell& cell : *list) cell.box.isShowTip = !chooser;
}

EssenceIcon::EssenceIcon(Q8Label& amount) {
    constexpr int essenceItem = 20005;
    constexpr Point offset{-34, -5};
    icon.setHideEffect(true);
    icon.setNoTips(true);
    icon.setItemIdandCount(essenceItem);
    icon.setScale(0.5f);
    // A label at (200, 50) puts the picture at (166, 45). Both need the same host, because the
    // position is taken from the label.
    icon.setPosition(amount.position() + offset);
    if (Q8Component* host = amount.host()) host->addChild(icon);
}

}
