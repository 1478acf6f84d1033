/*
 * Fills the three rows of the exchange drawer and sends the orders of their buttons. takeTable()
 * supplies the terms, show() looks them up for the given piece and for the stone, and fill()
 * writes each row. A row without terms has a disabled button, so the table should arrive before
 * show(). A tap leads through ask(), which sends the order after the player has confirmed.
 */
#include "ui/equipment/forge/LegendExchange.h"

#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/script/formats.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace equipment {

LegendExchange::Row::Row(Q8Dialog& forge, int id)
    : panel(forge.get<Q8Panel>(id)), cell(forge.get<Q8Panel>(id + 1)), name(forge.get<Q8Label>(id + 2)),
      cost(forge.get<Q8Label>(id + 3)), button(forge.get<Q8Button>(id + 4)) {}

LegendExchange::LegendExchange(Q8Dialog& forge)
    : panel(forge.get<Q8Panel>(325)), drawer(forge.get<Q8Panel>(415), panel, {.closed = {5, 625}}), piece(forge, 328),
      refund(forge, 531), stone(forge, 536) {
    forge.get<Q8Button>(326).onTap([this] { drawer.toggle(); });
    piece.button.onTap([this] { buyPiece(); });
    refund.button.onTap([this] { ask(refund, pieceId, backToMaterial); });
    stone.button.onTap([this] { ask(stone, items::CHENS_DRILL_ITEM_ID, forMaterial); });
}

// A row without "getcnt" yields one item, and one without "reverse" gives nothing back. A later
// table overwrites equal ids and keeps the others.
void LegendExchange::takeTable(const Json& rows) {
    for (const auto& [itemId, row] : rows.members())
        table[leadingInt(itemId)] = {row.number("itemid"), row.number("consume"), row.number("getcnt", 1),
                                     row.number("reverse", 0)};
}

const LegendExchange::Terms* LegendExchange::termsOf(int itemId) const {
    const auto found = table.find(itemId);
    return found == table.end() ? nullptr : &found->second;
}

void LegendExchange::show(int firstPieceId, bool offersPiece) {
    pieceId = firstPieceId;
    panel.show();
    arrange(offersPiece);
    if (const Terms* terms = termsOf(pieceId)) {
        // The two rows read the same terms in opposite directions. With `consume` 10, `getcnt` 1
        // and `reverse` 4, the first sells one piece for 10 material and the second gives 4
        // material for one piece.
        fill(piece, {pieceId, 1}, Lot{terms->material, terms->consume});
        fill(refund, {terms->material, terms->reverse}, Lot{pieceId, terms->getcnt});
    } else {
        fill(piece, {pieceId, 1}, {});
        fill(refund, {}, {});
    }
    if (const Terms* terms = termsOf(items::CHENS_DRILL_ITEM_ID))
        fill(stone, {items::CHENS_DRILL_ITEM_ID, terms->getcnt}, Lot{terms->material, terms->consume});
    else fill(stone, {}, {});
    for (Row* sold : {&piece, &stone}) sold->name.setTextColor(Colour{sold->cell.getStitem().row().namecolor});
}

// Without `paid` the cost is blank and the button disabled. With it, a shortage turns the cost red
// but leaves the button enabled: 3 held of 10 needed is red, exactly 10 is not.
void LegendExchange::fill(Row& row, Lot received, std::optional<Lot> paid) {
    constexpr Ink enough{0xD8CE9A};
    const items::stItem gain{.dwBaseID = received.itemId, .dwCount = received.count};
    row.cell.setitem(gain.ItemBase() ? &gain : nullptr);
    row.name.setText(gain.showname());
    row.button.setEnabled(paid.has_value());
    if (!paid) return row.cost.setText("");
    const bool isShort = items::ItemStore::getme().getItemCount(paid->itemId) < paid->count;
    row.cost.setText(items::stItem{.dwBaseID = paid->itemId}.showname() + '*' + toText(paid->count),
                     isShort ? RED_COLOR : enough);
}

void LegendExchange::arrange(bool tall) {
    struct Form {
        float height, top, refundRow, stoneRow;
    };
    // Without the first row the other two move up by 110, and the drawer opens lower to keep its
    // bottom edge nearly in place: 245 + 380 = 625 against 355 + 273 = 628.
    constexpr Form tallForm{380, 245, 163, 273}, shortForm{273, 355, 53, 163};
    // `isTall` starts empty and equals neither value, so the first call does arrange the rows.
    if (std::exchange(isTall, tall) == tall) return;
    const Form& form = tall ? tallForm : shortForm;
    panel.setHeight(form.height);
    piece.panel.setVisible(tall);
    refund.panel.setY(form.refundRow);
    stone.panel.setY(form.stoneRow);
    drawer.setOpenPlace({5, form.top});
}

// For the other two rows, only the server checks the cost.
void LegendExchange::buyPiece() {
    constexpr int lacksMaterial = 8;
    const Terms* terms = termsOf(pieceId);
    if (terms && items::ItemStore::getme().getItemCount(terms->material) < terms->consume && !Answers::getme().awaitsResult())
        notice(text("chensEquipMsg", lacksMaterial), piece.button);
    else ask(piece, pieceId, forMaterial);
}

// The table is keyed by the bought item, so a refund also passes the piece's id, and `kind` gives
// the direction. The lambda copies both, so a later show() cannot change what the player confirms.
void LegendExchange::ask(const Row& row, int itemId, Kind kind) {
    if (!termsOf(itemId)) return;
    row.button.confirm(formatText("是否消耗%s,兑换%s", row.cost.text(), row.name.text()),
                       [itemId, kind] { orderMore("exchangeLegendEquip", itemId, int(kind)); });
}

}
