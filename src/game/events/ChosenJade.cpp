/*
 * Remembers one full jade as the subject of the next offer and works out the terms from its kind
 * and today's uses. Two signals replace it, the use of a jade and a bag update that leaves an item
 * full. A request for today's count relies on that memory and searches the bag only when it is
 * empty.
 */
#include "game/events/ChosenJade.h"

#include "game/items/ItemStore.h"
#include "game/items/ItemUse.h"
#include "game/script/orders.h"

namespace events {

namespace {
// The ids run on from 398, so the last one is 401.
enum JadeItem { experienceJade = 398, forceJade, greatForceJade, greatestForceJade };
}

ChosenJade::ChosenJade() {
    scope.listen(items::ItemUse::getme().jadeChosen, [this](const items::stItem& jade) { SetSelectY(jade); });
    scope.listen(items::ItemStore::getme().bagNews, [this](const items::stItem& item, items::BagNews news) {
        if (news == items::BagNews::updated && item.isFull()) SetSelectY(item);
    });
}

void ChosenJade::askForTodaysCount(const Scope& asker) {
    const items::ItemContainer& bag = items::ItemStore::getme().bag();
    const auto full = std::ranges::find_if(bag, &items::stItem::isFull);
    if (!chosen && full != bag.end()) chosen = *full; // for example one that was already full at the login
    // Without a full jade no request goes out.
    if (chosen) ask(asker, chosen->dwBaseID == forceJade ? "SendNGYTodayCount" : "SendExpYuTodayCount");
}

JadeTerms JadeTerms::of(int baseId, int usesToday) {
    constexpr int pricedUses = 4; // later uses have the last text, but another cost for its second option
    constexpr std::string_view experience = "经验", force = "内功经验";
    const std::string_view secondCost = usesToday >= pricedUses ? "100元宝" : "";
    switch (baseId) {
    // 0 to 3 uses give the texts 101 to 104. A fifth use still gets 104, now with the replaced
    // cost.
    case experienceJade: return {101 + std::clamp(usesToday, 0, pricedUses - 1), experience, secondCost};
    case forceJade: return {usesToday == 0 ? 201 : 202, force, secondCost};
    case greatForceJade: return {301, force, secondCost};
    case greatestForceJade: return {401, force, secondCost};
    default: return {101, experience, secondCost};
    }
}

}
