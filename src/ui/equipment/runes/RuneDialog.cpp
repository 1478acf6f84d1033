/*
 * Sends its request at each showing, fills the rune lists then and after changes in the item
 * store, and can land on the first tab with a hint.
 */
#include "ui/equipment/runes/RuneDialog.h"

#include "game/items/ItemStore.h"
#include "game/script/orders.h"

namespace equipment {

RuneDialog::RuneDialog() : Q8Dialog("rune") {
    onCode(1, &RuneDialog::takeEssence);
    refill.on(items::ItemStore::getme().changed);
}

void RuneDialog::onShow() {
    ask(*this, "openActiveRunePanel");
    refill.now();
}

void RuneDialog::landOnHint() {
    if (const auto hinted = badges.firstHinted()) tab.press(get<Q8TabButton>(*hinted));
}

}
