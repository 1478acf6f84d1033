#pragma once

#include "engine/component/Page.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Redraw.h"
#include "engine/component/Rows.h"
#include "game/equipment/treasures.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// The treasure dialog's drawer: the shield's exchanges, or the shop of the seal and the dragon soul.
class TreasureDrawer final : public Page {
public:
    explicit TreasureDrawer(Q8Dialog&);

    void turnTo(const Treasure&); // closes the drawer
    void open() { drawer.open(); }
    void showExchanges(int count); // as a badge on its handle

private:
    struct OfferRow : Row {
        using Row::Row;
        void showItem(int baseId);

        itembox cell{get<Q8Panel>(56)};
        Q8Label& cost = get<Q8Label>(58);
        Q8Button& action = get<Q8Button>(60);
    };

    Q8Panel& placeWindow();
    void fill();
    void takeOffers(const Json&);
    void buy(const stItemBase&);
    void setItemInfo();
    static void showExchange(OfferRow&, const Json&);

    Q8Panel& panel = get<Q8Panel>(53);
    Q8Button& handle = get<Q8Button>(52);
    Q8Panel& shop = get<Q8Panel>(54);
    Q8TouchSheet& exchangeSheet = get<Q8TouchSheet>(121);
    Q8Panel window; // clips `panel` while it slides, and nothing else
    Drawer drawer{placeWindow(), panel, {.open = {34, 182}, .closed = {34, 630}}};
    Q8Panel& pattern = get<Q8Panel>(55);
    const RowPlaces places{.pitch = {0, 112}};
    Rows<OfferRow> offers{shop, pattern, places};
    Rows<OfferRow> exchanges{exchangeSheet, pattern, places};
    Redraw recolour{*this, [this] {
                        if (!exchanges.empty()) setItemInfo();
                    }};
    const Treasure* treasure = &Treasure::of(Treasure::shield);
};

}
