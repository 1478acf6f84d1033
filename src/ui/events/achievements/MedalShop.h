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
    Drawer drawer{
        get<Q8Panel>(11), get<Q8Panel>(133), {.open = {0, 140}, .closed = {0, 637}, .opening = opening, .closing = 0ms}};
    std::deque<QuickOffer> offers;
};

}
