/*
 * Shows one item with its price and count, and hands it to the purchase that the buy button
 * triggers. The mall variants look up the entry first and pass its price to show(), which fills
 * the controls; each step that fails returns false.
 */
#include "ui/widgets/QuickOffer.h"

#include "engine/component/Ink.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"

QuickOffer::QuickOffer(Q8Dialog& dialog, Controls controls)
    : dialog(dialog), ids(controls), cell(dialog.get<Q8Panel>(controls.cell)) {
    dialog.get<Q8Button>(ids.buy).onTap([this] { purchase.buy(); });
}

bool QuickOffer::showFromMall(int itemId, std::optional<int> count) {
    const std::optional<shops::stMallItem> entry = shops::MallAllDatas::getme().getItem(itemId);
    if (!entry || !show(itemId, entry->price(), count.value_or(entry->count()))) return false;
    const std::string_view icon = shops::picturesOf(entry->costType()).quickBuy;
    if (ids.currency != 0 && !icon.empty()) dialog.get<Q8Panel>(ids.currency).setBgImage(std::string{icon}, "1");
    // Comes after show(), which has offered the bare item id; the last offer is thus the mall
    // entry itself. showForIngots() leaves the offer by id in place. A `count` changes only the
    // cell, not the offer.
    purchase.offer(*entry);
    return true;
}

bool QuickOffer::showForIngots(int itemId, std::optional<int> count) {
    const std::optional<shops::stMallItem> entry = shops::MallAllDatas::getme().getItemForIngots(itemId);
    return entry && show(itemId, entry->price(), count.value_or(entry->count()));
}

bool QuickOffer::show(int itemId, i64 price, int count) {
    const stItemBase* row = items::getItemBase(itemId);
    if (!row) return false;
    cell.setItemIdandCount(itemId, count);
    dialog.get<Q8Label>(ids.name).setText(ids.plainName ? row->showname : Ink{row->namecolor}(row->showname));
    dialog.get<Q8Label>(ids.price).setText(toText(price));
    purchase.offer(itemId);
    return true;
}
