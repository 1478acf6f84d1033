#pragma once

#include "engine/component/Q8Dialog.h"
#include "game/script/Ordered.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/itembox.h"

namespace equipment {

// The wash page's drawer, which sells materials.
class RuneOffers {
public:
    explicit RuneOffers(Q8Dialog&);

    void take(const Json& byNumber);
    void setPageShown(bool); // call it when the wash page is shown or hidden

private:
    struct Offer {
        int number;
        int panel, name, currency, price, buy, count; // control ids
        itembox cell;
        Ordered<int> left; // bargains
    };
    void buy(Offer&);
    void draw();
    void draw(Offer&, const Json& terms);
    int bargainsOf(const Offer&) const;

    Q8Dialog& dialog;
    Q8Panel& panel = dialog.get<Q8Panel>(297);
    Drawer drawer{dialog.get<Q8Panel>(187), panel, {.open = {0, 250}, .closed = {0, 640}}};
    Offer offers[2]{{1, 300, 302, 303, 304, 305, 306, itembox{dialog.get<Q8Panel>(301)}},
                    {2, 307, 309, 310, 311, 312, 313, itembox{dialog.get<Q8Panel>(308)}}};
    Json told;
};

}
