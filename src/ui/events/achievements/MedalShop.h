/*
 * Declares the drawer of wares, which works by itself once constructed.
 */
#pragma once

#include "engine/component/Page.h"
#include "ui/widgets/Drawer.h"
#include "ui/widgets/QuickOffer.h"

#include <deque>

namespace events {

// The medal page's drawer, which sells three of the mall's items.
class MedalShop final : public Page {
public:
    explicit MedalShop(Q8Dialog&);

private:
    void showOffers();
    void showRows(bool shown);
    void refreshMoney();

    static constexpr Milliseconds opening{250};
    Q8Panel& panel = get<Q8Panel>(133);
    // It slides up from 637 to 140 but closes without delay.
    Drawer drawer{
        get<Q8Panel>(11), panel, {.open = {panel.x(), 140}, .closed = {panel.x(), 637}, .opening = opening, .closing = 0ms}};
    // A deque leaves its existing elements in place when another is added at the end.
    std::deque<QuickOffer> offers;
};

}
