#include "ui/widgets/OwnOffers.h"

#include "engine/component/Q8ListBox.h"
#include "game/shops/Market.h"

OwnOffers::OwnOffers(Q8Dialog& dialog, Ids ids)
    : ids(ids), profit(dialog.get<Q8Label>(ids.profit)), rows(dialog.get<Q8ListBox>(ids.list), dialog.get<Q8Panel>(ids.row)) {
    shops::Market& market = shops::Market::getme();
    dialog.listen(market.ownOffers.changed, [this](const auto&) { list(); });
    dialog.listen(market.profit.changed, [this](u32) { showProfit(); });
    list();
    showProfit();
}

void OwnOffers::list() {
    using shops::MarketOffer;
    rows.show(shops::Market::getme().ownOffers.get(), &MarketOffer::index, [this](OfferRow& row, const MarketOffer& offer) {
        row.get<Q8Panel>(ids.cell).addChild(row.cell);
        row.cell.setitem(offer.item);
        row.get<Q8Label>(ids.name).setText(offer.item.showname());
        row.get<Q8Label>(ids.price).setText(toText(offer.price));
        row.get<Q8Button>(ids.takeBack).setOnTap([index = offer.index] { shops::Market::takeBack(index); });
    });
}

void OwnOffers::showProfit() { profit.setText(toText(shops::Market::getme().profit.get())); }
