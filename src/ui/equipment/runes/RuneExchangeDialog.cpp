/*
 * Trades a voucher for a rune. onWish() stores the voucher and empties the rows, a message with
 * code 1 fills them through list(), and a row's button leads through ask() to the order. A message
 * with code 2 closes the dialog.
 */
#include "ui/equipment/runes/RuneExchangeDialog.h"

#include "engine/component/Ink.h"
#include "game/items/ItemStore.h"
#include "game/script/orders.h"

namespace equipment {

RuneExchangeDialog::RuneExchangeDialog() : Q8Dialog("fuwenduihuan") {
    onBack([this] { Close(); });
    get<Q8Button>(70).onTap([this] { Close(); });
    onCode(1, &RuneExchangeDialog::list);
    onCode(2, [this] { Close(); });
}

void RuneExchangeDialog::onWish(const Wish& wish) {
    voucher = {leadingU64(wish.argument)};
    const items::stItem* item = items::ItemStore::getme().bag().find(voucher);
    get<Q8Label>(98).setText(item ? item->showname() : "");
    rows.restart(); // the old rows are for another voucher
}

void RuneExchangeDialog::list(const Json& offers) {
    rows.clear();
    for (const Json& offer : offers.list()) {
        const stItemBase* rune = items::getItemBase(offer.number("id"));
        // Checked before rows.add(), so that an unknown id leaves no blank row.
        if (!rune) continue;
        OfferRow& row = rows.add();
        row.cell.setItemIdandCount(rune->id);
        row.get<Q8Label>(101).setText(rune->showname, Colour{rune->namecolor});
        row.get<Q8Button>(102).onTap([this, rune] { ask(*rune); });
    }
}

void RuneExchangeDialog::ask(const stItemBase& rune) {
    // The voucher and the rune id are copied, so a later onWish() cannot change what an open
    // question trades.
    const auto exchange = [paid = voucher, wanted = rune.id] { order("exchangeRune", paid.text(), wanted); };
    alertdialogmanager::setAlertDialog(
        *this,
        {.content = "您是否要兑换符文" + rune.showname, .oneBtnName = "兑换", .oneBtnFun = exchange, .twoBtnName = "取消"});
}

}
