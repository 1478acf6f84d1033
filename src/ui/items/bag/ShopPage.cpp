#include "ui/items/bag/ShopPage.h"

#include "game/items/BagState.h"
#include "game/items/purse.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace items {

shoppanel::shoppanel(const Q8Component& pattern) : Row(pattern) {
    cell.setPosition(15, 15);
    get<Q8Button>(30).onTap([this] { buy(); });
}

void shoppanel::setItemID(int baseId) {
    cell.setItemIdandCount(baseId);
    const stItemBase* row = getItemBase(baseId);
    logIfUnknown(baseId);
    get<Q8Label>(29).setText(row ? row->showname : "");
    get<Q8Label>(32).setText(row ? toText(row->price) : "");
}

void shoppanel::buy() {
    enum { lacksGold = 1, stillLacksGold };
    const stItem& good = cell.getStitem();
    if (isGoldSatisfy(good.row().price) || Answers::getme().awaitsResult())
        orderMore("SuiShengShangDian_BuyItem", good.dwBaseID, 1);
    else notice(text("bagMsg", refusals.repeats() ? stillLacksGold : lacksGold), get<Q8Button>(30));
}

ShopPage::ShopPage(Q8Dialog& frame) : Page(frame, {.name = "shop"}) {
    onCode(1, &ShopPage::takeGoods);
    fill();
}

void ShopPage::requestGoods() { askFor("bag", "SuiShengShangDian"); }

void ShopPage::takeGoods(const std::string& baseIds) {
    if (std::exchange(BagState::getme().shopItems, baseIds) != baseIds) fill();
}

void ShopPage::fill() {
    const std::string& baseIds = BagState::getme().shopItems;
    if (baseIds.empty()) return;
    rows.clear();
    for (const std::string& id : Fields<','>{baseIds})
        if (!id.empty()) rows.add().setItemID(leadingInt(id));
}

}
