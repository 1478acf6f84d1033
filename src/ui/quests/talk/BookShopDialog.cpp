#include "ui/quests/talk/BookShopDialog.h"

#include "engine/component/Q8Tab.h"
#include "game/creatures/MainPlayer.h"
#include "game/items/ItemStore.h"
#include "game/script/orders.h"
#include "ui/widgets/itemshowpanel.h"

namespace quests {

namespace {

constexpr struct { int button, number; } bookTabs[] = {{2, 1}, {3, 2}, {4, 3}};

}

BookCell::BookCell(const Q8Component& pattern) : Row(pattern) {
    get<Q8Panel>(12).addChild(name);
    name.setSize(200, 59);
    name.setY(-10);
    name.setFontsize(22);
    name.onTap([this](const Triggered& touch) {
        itemshowpanel::getme().showitempanel({.dwBaseID = book, .dwCount = 1}, items::TYPE_SHOW, touch.at);
    });
}

void BookCell::fill(const Json& offer) {
    book = offer.number("id");
    name.setText(items::stItem{.dwBaseID = book}.showname());
    get<Q8Label>(9).setText(Fields<'='>{offer.text("name")}[0] + "  =");

    cost = offer.number("num");
    materials.clear();
    for (const Json& id : offer["itemtab"].sequence()) materials.push_back(id.number());
    checkExchange();
}

void BookCell::checkExchange() {
    constexpr Colour enough{0x66FF00}, tooFew{0xFF3300};
    i64 owned = 0;
    for (const int id : materials) owned += items::ItemStore::getme().getItemCount(id);
    name.setTextColor(owned >= cost ? enough : tooFew);
}

BookShopDialog::BookShopDialog() : Q8Dialog("shudian") {
    for (const auto& each : bookTabs)
        get<Q8TabButton>(each.button).onTap([this, &each] {
            selectTab(each.number);
            offers.ask(*this, "BookShopOpen", tab);
        });
    selectTab(1);
    recolour.on(items::ItemStore::getme().changed);
    onCode(1, &BookShopDialog::fill);
}

void BookShopDialog::selectTab(int number) {
    if (std::exchange(tab, number) != number) rows.restart(); // else a tap could exchange the previous tab's book
    for (const auto& each : bookTabs) get<Q8TabButton>(each.button).setSelected(each.number == tab);
}

void BookShopDialog::fill(const Json& data) {
    constexpr int opensAtLevel = 75;
    if (MainPlayer::getme().level() < opensAtLevel) return Close();
    showInPlace();
    if (!offers.answered()) return; // the player has selected another tab in the meantime

    rows.clear();
    for (int index = 0; const Json& offer : data.sequence()) {
        BookCell& row = rows.add();
        row.fill(offer);
        row.get<Q8Button>(10).onTap([from = tab, index = ++index] { orderMore("SkillBookChange", from, index); });
    }
}

void BookShopDialog::checkBookExchange() {
    for (BookCell& row : rows) row.checkExchange();
}

}
