/*
 * Runs the drawer in which materials are exchanged for feathers. Tapping its button asks the
 * server for the costs, and the reply comes back through SetWingExchange, which stores them by
 * feather and redraws the offers. Until a cost is known, its exchange button stays disabled.
 */
#include "ui/character/wings/FeatherExchange.h"

#include "game/items/ItemStore.h"
#include "game/script/orders.h"

namespace character {

FeatherExchange::FeatherExchange(Q8Dialog& frame) : frame(frame) {
    frame.get<Q8Panel>(406).addChild(panel); // in front of the tab's other controls
    panel.hide();
    frame.get<Q8Button>(850).onTap([this] {
        // The question goes out on every tap, also on the one that closes the drawer.
        ask(this->frame, "ExChangeFeatherPanel");
        drawer.toggle();
    });
    for (const Offer& offer : offers) {
        // A deque does not move its elements when it grows at the end, so earlier cells stay where
        // they are.
        cells.emplace_back(frame.get<Q8Panel>(offer.cell)).setItemIdandCount(offer.feather);
        Q8Button& button = frame.get<Q8Button>(offer.button);
        button.setEnabled(false);
        button.onTap([feather = offer.feather] { orderMore("ExChangeFeather", feather); });
        for (const int unknownYet : {offer.needed, offer.owned})
            if (Q8Label* label = frame.find<Q8Label>(unknownYet)) label->setText("");
    }
}

void FeatherExchange::SetWingExchange(const Json& byFeather) {
    // Feathers without an offer are ignored, and a known cost that the reply leaves out is kept.
    for (const auto& [feather, cost] : byFeather.members())
        for (const Offer& offer : offers)
            if (offer.feather == leadingInt(feather)) costs[offer.feather] = {cost.number("needid"), cost.number("neednum")};
    showCosts();
}

void FeatherExchange::showCosts() {
    for (const Offer& offer : offers)
        if (const auto cost = costs.find(offer.feather); cost != costs.end()) showCost(offer, cost->second);
}

void FeatherExchange::showCost(const Offer& offer, Cost cost) {
    constexpr Colour met{0x66FF00}, notMet{0xFF0000};
    const int owned = items::ItemStore::getme().getItemCount(cost.material);
    // Enabled even if the bag holds too little; only the colour tells. Owning 5 of 5 needed counts
    // as met.
    frame.get<Q8Button>(offer.button).setEnabled(true);
    if (Q8Label* label = frame.find<Q8Label>(offer.owned)) label->formatText(owned);
    frame.get<Q8Label>(offer.needed).formatText(cost.needed);
    frame.get<Q8Label>(offer.needed).setTextColor(owned < cost.needed ? notMet : met);
    if (const stItemBase* row = items::getItemBase(offer.feather))
        frame.get<Q8Label>(offer.name).setTextColor(Colour{row->namecolor});
}

}
