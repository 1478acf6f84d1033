/*
 * Offers rewards in exchange for points, and for some of them a material as well, with one
 * category to a tab. Turning to a tab redraws at once from the stored data and asks the server for
 * that category's list. Changes of the lists, the points or the bag trigger further redraws, since
 * each can alter what the player can afford. Each row confirms and sends its own exchange.
 */
#include "ui/shops/treasure/treasure2dialog.h"

#include "engine/component/Ink.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/items/ItemStore.h"
#include "game/script/orders.h"

namespace shops {

namespace {

constexpr int exchangeHelpText = 203, pointsUnitText = 207; // indices in the section "system"

std::string exchangePriceText(const ExchangeEntry& entry) {
    constexpr Ink pointsInk{0xFFCC00};
    const std::string points = pointsInk(toText(entry.jf) + text("system", pointsUnitText));
    // An entry with `needid` 0 costs points alone; otherwise the material's name comes first, in
    // its own colour.
    if (entry.needid == 0) return points;
    const items::stItem material{.dwBaseID = entry.needid};
    return Ink{material.getShowColor()}(material.showname()) + " + " + points;
}

}

treasureEqCell::treasureEqCell(const Q8Component& pattern) : Row(pattern) {
    cell.setPosition(10, 10);
    exchange.onTap([this] { askToExchange(); });
}

void treasureEqCell::setInfo(const ExchangeEntry& entry, int category) {
    m_page = category;
    cell.setItemIdandCount(entry.idid);
    // The name and colour are read back from the cell, so the cell must have received the new item
    // first.
    rewardName.setText(cell.getStitem().showname(), Colour{cell.getStitem().getShowColor()});
    get<Q8Label>(42).setText(exchangePriceText(entry));
    exchange.setVisible(entry.isAffordable(treasureData::getme().myjf));
    // Label 60 stands in for the button, so exactly one of the two is visible.
    get<Q8Label>(60).setVisible(!exchange.visible());
}

// Copies the offer, because the row may show another one when the player answers.
void treasureEqCell::askToExchange() {
    confirm("是否确认兑换" + rewardName.text(),
            [reward = cell.getStitem().dwBaseID, category = m_page] { orderMore("BZ_DuiHuanSys", reward, category); });
}

treasure2dialog::treasure2dialog() : Q8Dialog("treasure2dialog") {
    get<Q8Label>(22).wrap().setText(text("system", exchangeHelpText));
    get<Q8Button>(23).onTap([this] {
        openDialog("treasuredialog", {.page = "outside"});
        Close();
    });
    for (int index = 0; index < treasureData::categoryCount; ++index) tab.onSelect(index, [this] { turnedToCategory(); });

    redraw.on(data.exchangeListsChanged);
    redraw.on(data.myjf.changed);
    redraw.on(items::ItemStore::getme().changed);

    onCode(1, &treasure2dialog::onRecords);
    onCode(3, &treasure2dialog::onLists);
    onCode(4, &treasure2dialog::onPoints);
    onCode(5, &treasure2dialog::onListOutdated);
    turnedToCategory();
}

void treasure2dialog::landOnHint() {
    if (hints::IconTip::getme()["dh"].entries.empty()) return;
    if (const auto hinted = badges.firstHinted()) tab.setSelectIndex(get<Q8TabButton>(*hinted).tabidx);
    // This runs even if no badge points to a tab, so the current category is then requested again.
    turnedToCategory();
}

void treasure2dialog::turnedToCategory() {
    redraw.now();
    list.freshLocal();
    requestList(cur_showlst());
}

void treasure2dialog::requestList(int category) { ask(*this, "BZ_SendPlaneMsg", 0, 0, answerTo("3"), category); }

void treasure2dialog::showOffers() {
    get<Q8Label>(21).setText(toText(data.myjf.get()));
    const int category = cur_showlst();
    const std::vector<ExchangeEntry>& entries = data.exchangeList(category);
    // The capture copies the whole vector although `entries` is a reference, so rows filled later
    // don't depend on the stored list. The category is kept with it, because the player may have
    // changed tabs by then.
    offers.show(entries.size(), [entries, category](treasureEqCell& row, std::size_t i) { row.setInfo(entries[i], category); });
}

void treasure2dialog::onRecords(const Fields<','>& message) {
    const Fields<'+'> pairs{message[1]};
    std::vector<TreasureRecord> all;
    // Texts and numbers alternate, so "A+620+B+619" gives two records. A last field without a
    // partner is dropped.
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) all.push_back({pairs[i], pairs.number(i + 1)});
    records.show(all);
}

void treasure2dialog::onListOutdated(const Fields<','>& message) {
    const int category = message.number(1);
    // The category may be one that isn't shown at the moment. A number outside the valid range,
    // which starts at 1, sends no request.
    if (category >= 1 && category <= treasureData::categoryCount) requestList(category);
}

}
