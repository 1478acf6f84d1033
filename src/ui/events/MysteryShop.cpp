/*
 * Runs a shop whose wares arrive as message 8 and are bought by slot number. The constructor binds
 * the controls of each slot; `fill` then shows the wares and restarts both countdowns. A purchase
 * passes two guards: `refreshing`, which covers a refresh that the player ordered, and `isOnSale`,
 * which `newWares` clears around the server's own change.
 */
#include "ui/events/MysteryShop.h"

#include "game/items/effects.h"
#include "ui/events/claimLooks.h"

namespace events {

namespace {

ClaimLook mysteryLook() {
    return {.claimable = {.skin = "buyBtn2", .colour = COLOR_CAN}, .claimed = {.skin = "buyBtn1", .colour = COLOR_CANT}};
}

}

MysteryShop::MysteryShop(Q8Dialog& frame, const Controls& controls)
    : Page(frame), refresh(get<Q8Button>(controls.refresh)),
      timeLeft(get<Q8Label>(controls.timeLeft), {.format = TimerFormat::FORMAT_DHMS_NON_COLON}),
      newWares{*this, get<Q8Label>(controls.nextWares), "ShenMi_Open", [this](bool now) { isOnSale = now; }},
      refreshing(refresh) {
    for (const Slot& slot : controls.slots) {
        // Slots count from 1: `wares` is still empty for the first one. `fill` looks up the wares
        // in "tab" by the same numbers, so both must follow the order of `controls.slots`.
        const int number = int(wares.size()) + 1;
        wares.emplace_back(frame, slot).buy.onTap([this, number] {
            // The order names only the slot, so it must not be sent while the slot may hold another ware.
            if (!refreshing.isUnderWay() && isOnSale) order("_ShenMi_Buy", number, 1);
        });
    }
    refresh.onTap([this] { refreshing.order("ShenMi_ShuaXin"); });
    onCode(8, &MysteryShop::fill);
}

MysteryShop::Ware::Ware(Q8Dialog& frame, const Slot& slot)
    : name(frame.get<Q8Label>(slot.name)), price(frame.get<Q8Label>(slot.price)), cell(frame.get<Q8Panel>(slot.cell)),
      buy(frame.get<Q8Button>(slot.buy), mysteryLook()) {
    frame.get<Q8Button>(slot.buy).hide(); // hidden until the slot has a ware
}

// A slot that the data leaves out keeps its ware.
void MysteryShop::fill(const Json& data) {
    // Each message 8 ends the wait for a refresh, even one that `newWares` asked for.
    refreshing.answered();
    timeLeft.start(data.number("shengyu", 0));
    newWares.countDown(data.number("shuaxin", 0));
    const Json goods = data["tab"];
    int number = 0;
    for (Ware& ware : wares)
        if (const std::string key = toText(++number); goods.has(key)) ware.show(goods[key]);
}

void MysteryShop::Ware::show(const Json& ware) {
    const items::Reward item = items::readReward(ware);
    cell.setReward(item);
    name.setText(std::string{items::getItemName(item.id)});
    price.setText(ware.text("need", ""));
    buy.show(readings::forSaleAtZero(ware.number("flag", 0)));
}

}
