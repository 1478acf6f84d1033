/*
 * Keeps the mall's goods in two lists: the catalogue, requested whenever the game is entered, and
 * the time-limited goods, which are handed in separately. A new catalogue replaces the first list
 * and empties the second. The searches go through both lists and return copies, so a result
 * doesn't follow later changes.
 */
#include "game/shops/MallAllDatas.h"

#include "engine/network/MsgProc.h"
#include "game/items/effects.h"
#include "game/login/Session.h"
#include "game/script/orders.h"

#include <ranges>

namespace shops {

MallAllDatas::MallAllDatas() {
    scope.listen(Session::getme().progressChanged, [](Progress now) {
        if (now == PROG_GAME) ask(stMallGetAllItemEncoder{});
    });
    MsgProc::getme().on(scope, [this](const stMallGetAllItemRetDecoder& reply) { replace(reply); });
}

void MallAllDatas::replace(const stMallGetAllItemRetDecoder& reply) {
    catalogue.clear();
    for (const stMallItemBase& record : reply.items) {
        catalogue.push_back({record});
        items::logIfUnknown(catalogue.back().itemId());
    }
    // Empties the list and tells whether there was anything in it.
    const bool drops = !std::exchange(timeLimited, {}).empty();
    // `|=` keeps an earlier drop in mind: a second catalogue finds the list already empty, but the
    // goods are still awaited.
    hasDropped |= drops;
    changed();
    // Comes last, so that listeners find the new catalogue and `awaitsTimeLimited()` already true.
    if (drops) timeLimitedDropped();
}

std::optional<stMallItem> MallAllDatas::getItem(int itemId) const {
    for (const auto* goods : {&catalogue, &timeLimited})
        for (const stMallItem& item : *goods)
            if (item.itemId() == itemId) return item;
    return std::nullopt;
}

std::optional<stMallItem> MallAllDatas::getItemForIngots(int itemId) const {
    for (const auto* goods : {&catalogue, &timeLimited})
        for (const stMallItem& item : *goods)
            if (item.itemId() == itemId && item.costType() == CostType::ingots) return item;
    return getItem(itemId);
}

std::optional<stMallItem> MallAllDatas::getItemById(ShopType shop, int itemId) const {
    // Both the lists and their entries are searched backwards, so a time-limited entry wins over
    // one in the catalogue.
    for (const auto* goods : {&timeLimited, &catalogue})
        for (const stMallItem& item : *goods | std::views::reverse)
            if (item.type() == shop && item.itemId() == itemId) return item;
    return std::nullopt;
}

std::vector<stMallItem> MallAllDatas::getitemsBytype(ShopType shop) const {
    std::vector<stMallItem> listed;
    for (const auto* goods : {&catalogue, &timeLimited})
        for (const stMallItem& item : *goods)
            if (item.type() == shop && item.isShow()) listed.push_back(item);
    return listed;
}

void MallAllDatas::setTimeLimited(std::vector<stMallItem> goods) {
    timeLimited = std::move(goods);
    // Even an empty list counts as an answer and ends the waiting.
    hasDropped = false;
    changed();
}

bool MallAllDatas::updateLimitNum(int limitIndex, int purchaseNum) {
    // Only time-limited goods have such an index, so the catalogue isn't searched.
    const auto item = std::ranges::find(timeLimited, limitIndex, &stMallItem::limitIndex);
    if (item == timeLimited.end()) return false;
    item->purchaseNum = purchaseNum;
    changed();
    return true;
}

}
