/*
 * Presents the level gift and claims it at a tap, on going back or after five seconds, all through
 * `claim`.
 */
#include "ui/events/hall/DengJiLiBao.h"

#include "game/items/BetterEquipHint.h"
#include "game/script/orders.h"

namespace events {

DengJiLiBao::DengJiLiBao() : Q8Dialog("dengjilibao") {
    onBack([this] { claim(); });
    get<Q8Button>(5).onTap([this] { claim(); });
    onCode(1, &DengJiLiBao::present);
}

void DengJiLiBao::present(const Json& gift) {
    title.setText(toText(gift.number("lv")) + "级大礼包");
    gifts.show(items::readRewards(gift["item"]));
    show();
    // A repeated message renews the gift but doesn't postpone the claim: one that comes after 3
    // seconds leaves 2.
    if (!selfClaim.running()) selfClaim = after(5s, [this] { claim(); });
}

void DengJiLiBao::claim() {
    // If this yields false, the dialog stays open and no hint is awaited.
    if (!orderAtEnd(ThisRole::getme(), "LevelGiftGet")) return;
    items::BetterEquipHint::getme().awaitLevelGift();
    hide();
}

void DengJiLiBao::offerItems(const Json& ids) {
    std::vector<Id64> received;
    for (const Json& id : ids.sequence()) received.push_back({leadingU64(id.text())});
    items::BetterEquipHint::getme().setLevelGift(std::move(received));
}

}
