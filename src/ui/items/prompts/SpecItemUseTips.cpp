/*
 * Handles the prompt that offers to use an item. The server's record comes in through
 * takeRecord(), which ignores it, shows the offer, or uses the items without asking. The player's
 * choices go back through save(), either on a tap or when the game leaves the foreground or the
 * dialog closes. The item shown in `cell` is the one that the buttons, the saving and the check
 * for a short supply refer to.
 */
#include "ui/items/prompts/SpecItemUseTips.h"

#include "engine/component/doubleTap.h"
#include "engine/runtime/Window.h"
#include "game/items/requests.h"
#include "game/script/orders.h"

namespace items {

SpecItemUseTips::SpecItemUseTips() : Q8Dialog("tishi4") {
    onBack([this] { saveAndHide(); });
    automaticFrom.setRestrict("0-9");
    forbid.onTap([this] { autoUse.isShowItemUse = !forbid.selected(); });
    for (Q8CheckBox* box : {&forbid, &automatic})
        box->onTap([this, box] {
            if (!box->selected()) save(); // the server may have been told of the tick
        });
    get<Q8Button>(14).onTap([this] { saveAndHide(); });
    useButton.onTap([this] {
        save();
        // If the use isn't accepted, for instance without a connection, the prompt stays, so that
        // he can try again.
        if (autoUse.accept(cell.getStitem().dwBaseID)) hide();
    });
    listen(autoUse.ranShort, [this](int baseId) {
        // Another item running short doesn't concern the offer on the screen.
        if (baseId == cell.getStitem().dwBaseID) hide();
    });
    listen(Window::getme().deactivated, [this] { saveTicks(); }); // a phone may end the game in the background
    onCode(1, &SpecItemUseTips::takeRecord);
    onCode(2, [] {});
}

void SpecItemUseTips::takeRecord(const Json& data) {
    const auto record = AutoUse::Record::read(data);
    switch (AutoUse::stepFor(record)) {
    case AutoUse::Step::nothing: return;
    case AutoUse::Step::offer: return offer(record);
    case AutoUse::Step::useAll: requestLoopUse(record.item, ItemStore::getme().getItemCount(record.item)); return;
    }
}

void SpecItemUseTips::offer(const AutoUse::Record& record) {
    const bool canBeAutomatic = AutoUse::canBeAutomatic(record.item);
    automatic.setVisible(canBeAutomatic);
    automaticCaption.setVisible(canBeAutomatic);
    countPanel.setVisible(canBeAutomatic);
    if (record.automaticFrom > 0) automaticFrom.setText(toText(record.automaticFrom));
    forbid.setSelected(false);
    automatic.setSelected(false);

    // This compares with the item shown so far, so it must come before `cell` gets the new one.
    if (cell.getStitem().dwBaseID != record.item) dropTapsUntilRest(useButton); // he may be about to use more of the last item
    cell.setItemIdandCount(record.item, ItemStore::getme().getItemCount(record.item));
    itemName.setText(cell.getStitem().showname(), Colour{cell.getStitem().getShowColor()});
    // An offer that is already on the screen just gets new contents. It isn't reported to the
    // server as another showing.
    if (visible()) return;
    show();
    ask(*this, "SET_AUTO_USE_ITEM_CNT", record.item);
}

// Without a connection, `ask` sends the settings later.
void SpecItemUseTips::save() {
    // With 812 typed and the automatic box ticked, the request for item 501 reads
    // (501,SpecItemUseTips,2,0,812,1,0).
    ask("SET_AUTO_USE_ITEM", cell.getStitem().dwBaseID, DialogName(), 2, int{forbid.selected()}, automaticFrom.text(),
        int{automatic.selected()}, 0);
}

// The order matters: onHide() clears the ticks, so saving afterwards would send both as 0.
void SpecItemUseTips::saveAndHide() {
    save();
    hide();
}

// Clears the ticks, so that the hidden window can't save them.
void SpecItemUseTips::onHide() {
    forbid.setSelected(false);
    automatic.setSelected(false);
}

// With no tick there is nothing left to save here, because removing one saves at once.
void SpecItemUseTips::saveTicks() {
    if (forbid.selected() || automatic.selected()) save();
}

}
